#pragma once

#include <nlohmann/json.hpp>

#include <functional>
#include <string>
#include <vector>

#include "engine/object/Fields.h"

// Only for .cpp files: the JSON library is heavy.
namespace engine {

using Json = nlohmann::ordered_json;

// Reads described values from a JSON document.
class JsonReader : public Fields {
public:
    // What a reference's text leads to; none when nothing fits.
    using Resolver = std::function<Object*(const Json& value, bool (*fits)(Object& object))>;
    using Reporter = std::function<void(const std::string& field, std::string_view problem)>;

    // Problems go to the reporter, each with the path of its field.
    JsonReader(const Json& document, Reporter reporter, Resolver resolver = nullptr);

    template <class T>
    void Read(T& value) {
        value.Describe(*this);
        ReportUnread();
    }
    // Names that Describe may not ask for, beside the given ones, are reported as unknown.
    void SetKnown(std::vector<std::string_view> names) { m_known = std::move(names); }
    // For documents that others write: names that nobody asks for are passed over.
    void AllowUnknown() { m_allowUnknown = true; }
    void ReportUnread();

    bool IsReading() const override { return true; }
    void Value(bool& value) override;
    void Value(std::int64_t& value) override;
    void Value(double& value) override;
    void Value(std::string& value) override;
    using Fields::Value;
    void Fail(std::string_view problem) override;

protected:
    bool Open(std::string_view name) override;
    void Close() override;
    void OpenObject() override;
    void CloseObject() override;
    std::size_t OpenList(std::size_t size) override;
    void OpenItem(std::size_t index) override;
    void CloseItem() override;
    void CloseList() override {}
    std::vector<std::string> Names() override;
    bool IsNull() override { return Here().is_null(); }
    void SetNull() override {}
    void Reference(Ref<Object>& object, const std::type_info& type,
                   bool (*fits)(Object& object)) override;
    void ResourcePath(std::shared_ptr<Resource>& resource, const std::type_info& type) override;

private:
    // The object being read and which of its names have been asked for.
    struct Level {
        const Json* object;
        std::uint64_t read = 0;
    };
    const Json& Here() const { return *m_values.back(); }
    std::string FieldPath() const;

    std::vector<const Json*> m_values;
    std::vector<Level> m_objects;
    std::vector<std::string> m_path;
    std::vector<std::string_view> m_known;
    bool m_allowUnknown = false;
    Reporter m_reporter;
    Resolver m_resolver;
};

// Writes described values to a JSON document.
class JsonWriter : public Fields {
public:
    // Without it, references are written as empty.
    using Namer = std::function<Json(const Ref<Object>& object)>;

    explicit JsonWriter(Namer namer = nullptr) : m_namer(std::move(namer)) {
        m_values.push_back(&m_document);
        m_document = Json::object();
    }

    template <class T>
    Json Write(const T& value) {
        // Describe reads and writes through one function, so it isn't const; writing changes
        // nothing.
        const_cast<T&>(value).Describe(*this);
        return std::move(m_document);
    }

    bool IsReading() const override { return false; }
    void Value(bool& value) override { *m_values.back() = value; }
    void Value(std::int64_t& value) override { *m_values.back() = value; }
    void Value(double& value) override { *m_values.back() = value; }
    void Value(std::string& value) override { *m_values.back() = value; }
    using Fields::Value;
    void Fail(std::string_view) override {}

protected:
    bool Open(std::string_view name) override;
    void Close() override { m_values.pop_back(); }
    void OpenObject() override { *m_values.back() = Json::object(); }
    void CloseObject() override {}
    std::size_t OpenList(std::size_t size) override;
    void OpenItem(std::size_t index) override;
    void CloseItem() override { m_values.pop_back(); }
    void CloseList() override {}
    std::vector<std::string> Names() override { return {}; }
    bool IsNull() override { return false; }
    void SetNull() override { *m_values.back() = nullptr; }
    void Reference(Ref<Object>& object, const std::type_info& type,
                   bool (*fits)(Object& object)) override;
    void ResourcePath(std::shared_ptr<Resource>& resource, const std::type_info& type) override;

private:
    Json m_document;
    std::vector<Json*> m_values;
    Namer m_namer;
};

}  // namespace engine
