#pragma once

#include <string>

#include "core/Namespace.h"
#include "engine/object/Fields.h"

namespace game {

// What a catalogue item carries beyond its members: the JSON text in its first property.
struct GeniricPropertyDataExtension {
    GeniricPropertyDataExtension() = default;
    // Raises JsonTextError for a text that doesn't fit; an empty one leaves everything empty.
    explicit GeniricPropertyDataExtension(const std::string& json);

    void Describe(Fields& fields);

    std::string person;
    int version = 0;
    std::string basicType;
    std::string colorType;
    std::string tag;
    std::string scene;
    int lockDefault = 0;
};

}  // namespace game
