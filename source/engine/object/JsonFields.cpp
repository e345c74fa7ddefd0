#include "engine/object/JsonFields.h"

#include <utility>

namespace engine {

Setting ToSetting(const Json& json, std::string name, std::uint32_t up) {
    Setting setting{std::move(name), {}, up};
    switch (json.type()) {
        case Json::value_t::boolean:
            setting.value = json.get<bool>();
            break;
        case Json::value_t::number_integer:
            setting.value = json.get<std::int64_t>();
            break;
        case Json::value_t::number_unsigned:
            if (const auto number = json.get<std::uint64_t>(); std::in_range<std::int64_t>(number))
                setting.value = static_cast<std::int64_t>(number);
            else
                setting.value = static_cast<double>(number);
            break;
        case Json::value_t::number_float:
            setting.value = json.get<double>();
            break;
        case Json::value_t::string:
            setting.value = json.get<std::string>();
            break;
        case Json::value_t::array: {
            Setting::List list;
            for (const Json& item : json) list.items.push_back(ToSetting(item, {}, up));
            setting.value = std::move(list);
            break;
        }
        case Json::value_t::object: {
            Setting::Group group;
            for (auto it = json.begin(); it != json.end(); ++it)
                group.fields.push_back(ToSetting(it.value(), it.key(), up));
            setting.value = std::move(group);
            break;
        }
        default:
            break;
    }
    return setting;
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
