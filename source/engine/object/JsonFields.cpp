#include "engine/object/JsonFields.h"

#include <fmt/format.h>

#include "engine/object/Types.h"
#include "engine/resource/Resources.h"

namespace engine {

JsonReader::JsonReader(const Json& document, Reporter reporter, Resolver resolver)
    : m_reporter(std::move(reporter)), m_resolver(std::move(resolver)) {
    m_values.push_back(&document);
    m_objects.push_back({&document});
}

std::string JsonReader::FieldPath() const {
    return fmt::format("{}", fmt::join(m_path, "."));
}

void JsonReader::Fail(std::string_view problem) {
    m_reporter(FieldPath(), problem);
}

bool JsonReader::Open(std::string_view name) {
    Level& level = m_objects.back();
    if (!level.object->is_object()) return false;
    std::size_t index = 0;
    for (auto it = level.object->begin(); it != level.object->end(); ++it, ++index) {
        if (it.key() != name) continue;
        if (index < 64) level.read |= std::uint64_t{1} << index;
        m_values.push_back(&it.value());
        m_path.emplace_back(name);
        return true;
    }
    return false;
}

void JsonReader::Close() {
    m_values.pop_back();
    m_path.pop_back();
}

void JsonReader::ReportUnread() {
    const Level& level = m_objects.back();
    if (m_allowUnknown || !level.object->is_object()) return;
    std::size_t index = 0;
    for (auto it = level.object->begin(); it != level.object->end() && index < 64; ++it, ++index) {
        if (level.read >> index & 1) continue;
        if (m_objects.size() == 1 &&
            std::find(m_known.begin(), m_known.end(), it.key()) != m_known.end())
            continue;
        m_path.push_back(it.key());
        Fail("there is no such field");
        m_path.pop_back();
    }
}

void JsonReader::OpenObject() {
    if (!Here().is_object()) Fail("an object is expected");
    m_objects.push_back({&Here()});
}

void JsonReader::CloseObject() {
    ReportUnread();
    m_objects.pop_back();
}

std::size_t JsonReader::OpenList(std::size_t) {
    if (Here().is_array()) return Here().size();
    Fail("a list is expected");
    return NoList;
}

void JsonReader::OpenItem(std::size_t index) {
    m_values.push_back(&Here()[index]);
    m_path.push_back(std::to_string(index));
}

void JsonReader::CloseItem() {
    Close();
}

std::vector<std::string> JsonReader::Names() {
    std::vector<std::string> names;
    const Json& object = *m_objects.back().object;
    if (object.is_object())
        for (auto it = object.begin(); it != object.end(); ++it) names.push_back(it.key());
    return names;
}

void JsonReader::Value(bool& value) {
    if (Here().is_boolean())
        value = Here().get<bool>();
    else
        Fail("true or false is expected");
}

void JsonReader::Value(std::int64_t& value) {
    const bool tooLarge =
        Here().is_number_unsigned() && !std::in_range<std::int64_t>(Here().get<std::uint64_t>());
    if (Here().is_number_integer() && !tooLarge)
        value = Here().get<std::int64_t>();
    else
        Fail("a whole number is expected");
}

void JsonReader::Value(double& value) {
    if (Here().is_number())
        value = Here().get<double>();
    else
        Fail("a number is expected");
}

void JsonReader::Value(std::string& value) {
    if (Here().is_string())
        value = Here().get_ref<const std::string&>();
    else
        Fail("a text is expected");
}

void JsonReader::Reference(Ref<Object>& object, const std::type_info& type,
                           bool (*fits)(Object& object)) {
    object = nullptr;
    if (Here().is_null()) return;
    if (m_resolver) object = m_resolver(Here(), fits);
    if (!object) Fail(fmt::format("{} leads to no {}", Here().dump(), ShortName(type)));
}

void JsonReader::ResourcePath(std::shared_ptr<Resource>& resource, const std::type_info& type) {
    resource = nullptr;
    std::string path;
    if (Here().is_null()) return;
    Value(path);
    if (path.empty()) return;
    resource = Resources::Load(path, type);
    if (!resource) Fail(fmt::format("there is no {} \"{}\"", ShortName(type), path));
}

bool JsonWriter::Open(std::string_view name) {
    m_values.push_back(&(*m_values.back())[std::string(name)]);
    return true;
}

std::size_t JsonWriter::OpenList(std::size_t size) {
    *m_values.back() = Json::array();
    return size;
}

void JsonWriter::OpenItem(std::size_t) {
    m_values.back()->push_back(nullptr);
    m_values.push_back(&m_values.back()->back());
}

void JsonWriter::Reference(Ref<Object>& object, const std::type_info&, bool (*)(Object&)) {
    *m_values.back() = object && m_namer ? m_namer(object) : Json();
}

void JsonWriter::ResourcePath(std::shared_ptr<Resource>& resource, const std::type_info&) {
    *m_values.back() = resource ? Json(resource->GetPath()) : Json();
}

}  // namespace engine
