/*
 * Keeps loose values as text in a list and converts them on reading. The getters and SetProperty
 * all go through GetIndexOrCreate, so even a read can lengthen the caller's list, and the first
 * access decides a new entry's type. The type of an entry that is already there is neither checked
 * nor changed.
 */
#include "data/models/GenericPropertyData.h"

#include <fmt/format.h>

#include "core/document/DataElement.h"
#include "core/utilities/EnumerableExtensions.h"

namespace game {

void GenericPropertyData::Describe(Fields& fields) {
    fields("id", id);
    // The enumerators have no explicit numbers, so their order is part of the stored form: Int is
    // 3, and one inserted before it would shift that.
    fields("type", AsNumber(type));
    fields("value", value);
}

std::string GenericPropertyData::ToString() const {
    return fmt::format("[GenericPropertyData: Id={}, Type={}, Value={}]", id, EnumText(type),
                       value);
}

int GenericPropertyListExtensions::GetIndexOrCreate(List& properties, const std::string& id,
                                                    PropertyType pType,
                                                    const std::string& defaultVal) {
    const int index =
        EnumerableExtensions::FirstIndex(properties, [&](const auto& one) { return one.id == id; });
    if (index >= 0) return index;
    properties.push_back({id, pType, defaultVal});
    // With two entries and a new id, the list grows to three and the result is 2.
    return static_cast<int>(properties.size()) - 1;
}

// Only the exact text "true" counts, so the "False" of a new entry reads as false.
bool GenericPropertyListExtensions::GetBoolProperty(List& properties, const std::string& id) {
    return properties[GetIndexOrCreate(properties, id, PropertyType::Bool, "False")].value ==
           "true";
}

float GenericPropertyListExtensions::GetIntProperty(List& properties, const std::string& id) {
    // The "0" lets an entry that was added just now be read as a number.
    const int index = GetIndexOrCreate(properties, id, PropertyType::Int, "0");
    return DataElement(properties[index].value).ToFloat();
}

float GenericPropertyListExtensions::GetFloatProperty(List& properties, const std::string& id) {
    const int index = GetIndexOrCreate(properties, id, PropertyType::Float, "0");
    return DataElement(properties[index].value).ToFloat();
}

std::string GenericPropertyListExtensions::GetStringProperty(List& properties,
                                                             const std::string& id) {
    return properties[GetIndexOrCreate(properties, id, PropertyType::String, "")].value;
}

std::string GenericPropertyListExtensions::GetImageProperty(List& properties,
                                                            const std::string& id) {
    return GetStringProperty(properties, id);
}

void GenericPropertyListExtensions::SetProperty(List& properties, const std::string& id,
                                                PropertyType pType, const std::string& value) {
    properties[GetIndexOrCreate(properties, id, pType, value)].value = value;
}

}  // namespace game
