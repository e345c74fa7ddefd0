/*
 * Carries described values out of and into trees of Setting. Both classes walk with a cursor,
 * m_here, and a stack of the settings above it: opening a field or an item goes one level down and
 * Close comes back up, so the two must stay in balance. When a setting doesn't fit a plain value,
 * the reader leaves that value as it was and calls Fail, which speaks up only during a check. The
 * writer makes the settings as it goes.
 */
#include "engine/object/SettingFields.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/object/Types.h"
#include "engine/resource/Resources.h"

namespace engine {
namespace {

constexpr std::string_view Comment = "note";

}  // namespace

void SettingReader::Fail(std::string_view problem) {
    if (!m_checks) return;
    // The path from the component down to here.
    std::string path;
    // The stack starts with the component's own settings, which have no part in the path, and
    // m_here comes last as it isn't on the stack. With the stack [top, points] and the cursor on
    // the third item of the list, the path is "points.2".
    for (std::size_t i = 1; i <= m_above.size(); ++i) {
        const Setting& setting = i < m_above.size() ? *m_above[i] : *m_here;
        if (i > 1) path += '.';
        // An item is known by its place, which is its distance from the start of the list's
        // memory.
        if (const auto* list = std::get_if<Setting::List>(&m_above[i - 1]->value))
            path += std::to_string(&setting - list->items.data());
        else
            path += setting.name;
    }
    Report(path, problem);
}

void SettingReader::ReportUnread() {
    const auto* group = std::get_if<Setting::Group>(&m_here->value);
    if (!group) return;
    for (const Setting& field : group->fields) {
        // Fields are compared by address, not by name. Find returns the first of two fields with
        // one name, so the second counts as unread and is reported.
        if (field.name == Comment || std::count(m_read.begin(), m_read.end(), &field)) continue;
        Enter(field);
        Fail("there is no such field");
        Close();
    }
}

void SettingReader::Enter(const Setting& setting) {
    m_above.push_back(m_here);
    m_here = &setting;
}

bool SettingReader::Open(std::string_view name) {
    const Setting* field = m_here->Find(name);
    // The cursor hasn't moved here, so no Close may follow a false. A setting that isn't a group
    // ends here too.
    if (!field) return false;
    if (m_checks) m_read.push_back(field);
    Enter(*field);
    return true;
}

void SettingReader::Close() {
    m_here = m_above.back();
    m_above.pop_back();
}

void SettingReader::OpenObject() {
    if (!std::holds_alternative<Setting::Group>(m_here->value)) Fail("an object is expected");
}

void SettingReader::CloseObject() {
    if (m_checks) ReportUnread();
}

std::size_t SettingReader::OpenList(std::size_t) {
    if (const auto* list = std::get_if<Setting::List>(&m_here->value)) return list->items.size();
    Fail("a list is expected");
    return NoList;
}

void SettingReader::OpenItem(std::size_t index) {
    // Needs a size from OpenList first: std::get throws when this is no list, and the index isn't
    // checked.
    Enter(std::get<Setting::List>(m_here->value).items[index]);
}

std::vector<std::string> SettingReader::Names() {
    std::vector<std::string> names;
    if (const auto* group = std::get_if<Setting::Group>(&m_here->value))
        for (const Setting& field : group->fields) names.push_back(field.name);
    return names;
}

void SettingReader::Value(bool& value) {
    if (const auto* given = std::get_if<bool>(&m_here->value))
        value = *given;
    else
        Fail("true or false is expected");
}

void SettingReader::Value(std::int64_t& value) {
    if (const auto* given = std::get_if<std::int64_t>(&m_here->value))
        value = *given;
    else
        Fail("a whole number is expected");
}

void SettingReader::Value(double& value) {
    if (const auto* given = std::get_if<double>(&m_here->value))
        value = *given;
    else if (const auto* whole = std::get_if<std::int64_t>(&m_here->value))
        value = static_cast<double>(*whole);
    else
        Fail("a number is expected");
}

void SettingReader::Value(float& value) {
    double wide = value;
    // Going through double lets whole numbers fit as well. It starts from the present value, so a
    // setting that doesn't fit leaves the float unchanged.
    SettingReader::Value(wide);
    value = static_cast<float>(wide);
}

void SettingReader::Value(std::string& value) {
    if (const auto* given = std::get_if<std::string>(&m_here->value))
        value = *given;
    else
        Fail("a text is expected");
}

void SettingReader::Value(Color& value) {
    if (const auto* copied = std::get_if<glm::vec4>(&m_here->value))
        value = Color(*copied);
    else
        Fields::Value(value);
}

void SettingReader::Value(glm::quat& value) {
    // The vector holds x, y, z, w, but this constructor takes w first.
    if (const auto* copied = std::get_if<glm::vec4>(&m_here->value))
        value = glm::quat(copied->w, copied->x, copied->y, copied->z);
    else
        Fields::Value(value);
}

bool SettingReader::Numbers(float* values, std::size_t count) {
    const auto* list = std::get_if<Setting::List>(&m_here->value);
    // The slow way also says what is wrong.
    if (!list || list->items.size() != count) return Fields::Numbers(values, count);
    for (const Setting& item : list->items) {
        if (const auto* number = std::get_if<double>(&item.value))
            *values++ = static_cast<float>(*number);
        else if (const auto* whole = std::get_if<std::int64_t>(&item.value))
            *values++ = static_cast<float>(*whole);
        else
            return Fields::Numbers(values - (&item - list->items.data()), count);
    }
    return true;
}

void SettingReader::Reference(Ref<Object>& object, const std::type_info& type,
                              bool (*fits)(Object& object)) {
    // Cleared first, so a path that leads nowhere gives none and not the former object.
    object = nullptr;
    if (IsNull()) return;
    object = Find(*m_here, fits);
    if (object || !m_checks) return;
    const auto* path = std::get_if<std::string>(&m_here->value);
    Fail(fmt::format("{} leads to no {}", path ? '"' + *path + '"' : "this", ShortName(type)));
}

void SettingReader::ResourcePath(std::shared_ptr<Resource>& resource, const std::type_info& type) {
    if (const auto* copied = std::get_if<std::shared_ptr<Resource>>(&m_here->value)) {
        resource = *copied;
        return;
    }
    resource = nullptr;
    if (IsNull()) return;
    const auto* path = std::get_if<std::string>(&m_here->value);
    if (!path) return Fail("the path of a resource is expected");
    if (path->empty()) return;
    resource = Resources::Load(*path, type);
    if (!resource) Fail(fmt::format("there is no {} \"{}\"", ShortName(type), *path));
}

bool SettingWriter::Open(std::string_view name) {
    auto& fields = std::get<Setting::Group>(m_here->value).fields;
    m_above.push_back(m_here);
    // Adding a field may move its siblings in memory. The stack stays valid because it holds only
    // the settings above, which lie outside this vector. std::get throws unless OpenObject, or
    // Write for the top, has made this a group.
    m_here = &fields.emplace_back(Setting{std::string(name), {}});
    return true;
}

void SettingWriter::Close() {
    m_here = m_above.back();
    m_above.pop_back();
}

std::size_t SettingWriter::OpenList(std::size_t size) {
    m_here->value = Setting::List();
    return size;
}

void SettingWriter::OpenItem(std::size_t) {
    auto& items = std::get<Setting::List>(m_here->value).items;
    m_above.push_back(m_here);
    m_here = &items.emplace_back();
}

}  // namespace engine
