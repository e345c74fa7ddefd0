#pragma once

#include <string>
#include <variant>

#include "core/Namespace.h"
#include "engine/render/MeshRenderer.h"

namespace game {

enum class FNShaderType { Transparent_Non = 0, Transparent_Half = 1, Transparent_All = 2 };

class FNShader {
public:
    // On the material that the renderer shares with others: all of them change.
    static void Set(const Ref<MeshRenderer>& renderer, FNShaderType type);
};

// A value for one property of a material: a number, a colour, or a texture by its name.
class FNShaderValue {
public:
    enum class ValueType { FLOAT = 0, COLOR = 1, TEXTURE = 2 };

    FNShaderValue(std::string key, float value) : m_key(std::move(key)), m_value(value) {}
    FNShaderValue(std::string key, const Color& value) : m_key(std::move(key)), m_value(value) {}
    FNShaderValue(std::string key, std::string textureName)
        : m_key(std::move(key)), m_value(std::move(textureName)) {}

    ValueType Type() const { return static_cast<ValueType>(m_value.index()); }
    // A texture that is missing changes nothing.
    void SetMat(Material& material) const;

private:
    std::string m_key;
    std::variant<float, Color, std::string> m_value;
};

}  // namespace game
