/*
 * A visitor for Component::Describe that picks a single number out of all described fields. Get
 * and Set each build one for a single call; Open lets only the wanted name through, and the two
 * numeric Value overloads do the copying, in the direction that m_isWriting gives. Other kinds of
 * values are left as they are.
 */
#pragma once

#include <string>

#include "engine/object/Component.h"

namespace engine {

// Reads or writes one number that a component describes, by its name.
class NumberField : public Fields {
public:
    // 0 when the component has no such number.
    static float Get(Component& component, const std::string& name);
    // Does nothing, and reports nothing, when no number has that name.
    static void Set(Component& component, const std::string& name, float number);

    bool IsReading() const override { return m_isWriting; }
    void Value(bool&) override {}
    void Value(std::int64_t& value) override;
    void Value(double& value) override;
    void Value(std::string&) override {}
    using Fields::Value;
    void Fail(std::string_view) override {}

protected:
    bool Open(std::string_view name) override { return name == m_name; }
    void Close() override {}
    void OpenObject() override {}
    void CloseObject() override {}
    // Answers with the list's own size, so no change of length is asked for.
    std::size_t OpenList(std::size_t size) override { return size; }
    void OpenItem(std::size_t) override {}
    void CloseItem() override {}
    void CloseList() override {}
    std::vector<std::string> Names() override { return {}; }
    bool IsNull() override { return false; }
    void SetNull() override {}
    void Reference(Ref<Object>&, const std::type_info&, bool (*)(Object&)) override {}
    void ResourcePath(std::shared_ptr<Resource>&, const std::type_info&) override {}

private:
    NumberField(const std::string& name, double number, bool isWriting)
        : m_name(name), m_number(number), m_isWriting(isWriting) {}

    // Only a reference: the caller's string must outlive the field, which holds within Get and
    // Set.
    const std::string& m_name;
    double m_number;
    // The component reads what is written here.
    bool m_isWriting;
};

}  // namespace engine
