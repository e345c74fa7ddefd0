#pragma once

#include <concepts>
#include <string>
#include <vector>

#include "core/Namespace.h"
#include "engine/object/Fields.h"

namespace game {

enum class PropertyType { Bool, Float, Image, Int, Prefab, String };

// A value that a row or document carries without having a member for it.
struct GenericPropertyData {
    std::string id;
    PropertyType type = PropertyType::Bool;
    std::string value;

    void Describe(Fields& fields);
    std::string ToString() const;
};

// Reads and writes such values in their list, by id. Reading one that is missing adds it. The list
// is stored when its owner is.
class GenericPropertyListExtensions {
public:
    using List = std::vector<GenericPropertyData>;

    // The place of the entry; the type and text are those of a new one.
    static int GetIndexOrCreate(List& properties, const std::string& id, PropertyType pType,
                                const std::string& defaultVal);
    static bool GetBoolProperty(List& properties, const std::string& id);
    // These two raise DataError when the text is no number.
    static float GetIntProperty(List& properties, const std::string& id);
    static float GetFloatProperty(List& properties, const std::string& id);
    static std::string GetStringProperty(List& properties, const std::string& id);
    static std::string GetImageProperty(List& properties, const std::string& id);
    static void SetProperty(List& properties, const std::string& id,
                            std::same_as<bool> auto value) {
        SetProperty(properties, id, PropertyType::Bool, value ? "true" : "false");
    }
    static void SetProperty(List& properties, const std::string& id, PropertyType pType,
                            const std::string& value);
};

}  // namespace game
