#pragma once

#include <optional>
#include <string>

#include "engine/object/JsonFields.h"
#include "engine/render/Shader.h"

// Only for .cpp files: the JSON library is heavy.
namespace engine {

class Material;

// A property's value in a file: a number, "#RRGGBB", a list of up to four numbers, or another text.
std::optional<PropertyValue> ReadProperty(const Json& json);

// Puts the settings of a file over a material: {"shader", "queue", "_Color", "_MainTex", ...}. For
// short, "color" is "_Color" and "texture" "_MainTex", a path; "shade" is the colour in the shade.
void ReadMaterial(const Json& json, Material& material, const std::string& from);

}  // namespace engine
