/*
 * Two counterparts that go through a value's Describe function: one fills the value from a
 * Setting, the other makes a Setting from it. Writing keeps colours, rotations, references and
 * resources as they are, and reading accepts them in that form as well as in the form that a file
 * gives. A subclass of the reader decides how a setting leads to an object and where problems go.
 * Both hold bare pointers into the settings, so these must stay in place while Describe runs.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/object/Fields.h"
#include "engine/object/Setting.h"

namespace engine {

// Reads described values from settings.
class SettingReader : public Fields {
public:
    // With a check, whatever doesn't fit and whatever nobody asked for is reported.
    template <class T>
    void Read(T& value, const Setting& settings, bool check) {
        // Everything from an earlier Read is dropped, so one reader can serve many values in turn.
        m_here = &settings;
        m_above.clear();
        m_read.clear();
        m_checks = check;
        value.Describe(*this);
        // Covers the top group, with the cursor back where it began. CloseObject does the same for
        // an object that is closed below it.
        if (check) ReportUnread();
    }

    bool IsReading() const override { return true; }
    void Value(bool& value) override;
    void Value(std::int64_t& value) override;
    void Value(double& value) override;
    void Value(float& value) override;
    void Value(std::string& value) override;
    void Value(Color& value) override;
    void Value(glm::quat& value) override;
    using Fields::Value;
    void Fail(std::string_view problem) override;

protected:
    // What the setting leads to; none when nothing fits.
    virtual Object* Find(const Setting& setting, bool (*fits)(Object& object)) = 0;
    // The field is a path of names and list indices joined by dots, and is empty for the
    // component's settings as a whole.
    virtual void Report(const std::string& field, std::string_view problem) = 0;
    // For what is given but nobody asked for.
    virtual void ReportUnread();

    bool Open(std::string_view name) override;
    void Close() override;
    void OpenObject() override;
    void CloseObject() override;
    std::size_t OpenList(std::size_t size) override;
    void OpenItem(std::size_t index) override;
    void CloseItem() override { Close(); }
    void CloseList() override {}
    std::vector<std::string> Names() override;
    // Index 0 is std::monostate, so that must stay the first alternative of Setting::Value.
    bool IsNull() override { return m_here->value.index() == 0; }
    void SetNull() override {}
    bool Numbers(float* values, std::size_t count) override;
    void Reference(Ref<Object>& object, const std::type_info& type,
                   bool (*fits)(Object& object)) override;
    void ResourcePath(std::shared_ptr<Resource>& resource, const std::type_info& type) override;

private:
    void Enter(const Setting& setting);

    const Setting* m_here = nullptr;
    std::vector<const Setting*> m_above;
    // Filled by Open and searched by ReportUnread; the pointers are only compared.
    std::vector<const Setting*> m_read;  // while checking
    bool m_checks = false;
};

// Takes described values as settings, for copies.
class SettingWriter : public Fields {
public:
    template <class T>
    Setting Write(const T& value) {
        // The top is a group from the start, because Open adds its fields to one without making
        // it.
        Setting settings{{}, Setting::Group()};
        m_here = &settings;
        // Describe reads and writes through one function, so it isn't const; writing changes
        // nothing.
        const_cast<T&>(value).Describe(*this);
        return settings;
    }

    bool IsReading() const override { return false; }
    void Value(bool& value) override { m_here->value = value; }
    void Value(std::int64_t& value) override { m_here->value = value; }
    void Value(double& value) override { m_here->value = value; }
    // A Setting has no float. A double holds each float exactly, so reading it back gives the same
    // number.
    void Value(float& value) override { m_here->value = static_cast<double>(value); }
    void Value(std::string& value) override { m_here->value = value; }
    void Value(Color& value) override { m_here->value = value.Vector(); }
    void Value(glm::quat& value) override {
        // The order x, y, z, w is the one that SettingReader expects.
        m_here->value = glm::vec4(value.x, value.y, value.z, value.w);
    }
    using Fields::Value;
    void Fail(std::string_view) override {}

protected:
    bool Open(std::string_view name) override;
    void Close() override;
    void OpenObject() override { m_here->value = Setting::Group(); }
    void CloseObject() override {}
    std::size_t OpenList(std::size_t size) override;
    void OpenItem(std::size_t index) override;
    void CloseItem() override { Close(); }
    void CloseList() override {}
    std::vector<std::string> Names() override { return {}; }
    bool IsNull() override { return false; }
    void SetNull() override { m_here->value = std::monostate(); }
    void Reference(Ref<Object>& object, const std::type_info&, bool (*)(Object&)) override {
        // The reference itself is stored, not a path, so nothing has to be searched by name to
        // know the object.
        m_here->value = object;
    }
    void ResourcePath(std::shared_ptr<Resource>& resource, const std::type_info&) override {
        m_here->value = resource;
    }

private:
    Setting* m_here = nullptr;
    std::vector<Setting*> m_above;
};

}  // namespace engine
