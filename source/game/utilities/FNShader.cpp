/*
 * Swaps the shader of a shared material, and writes a stored number, colour or texture into one
 * property of a material.
 */
#include "game/utilities/FNShader.h"

#include "engine/render/Texture.h"
#include "engine/resource/Resources.h"

namespace game {

void FNShader::Set(const Ref<MeshRenderer>& renderer, FNShaderType type) {
    // The order follows the numbers of FNShaderType, which serve as the index.
    static const char* const names[] = {"CUSTOM/Toon/Transparent",
                                        "CUSTOM/Toon/Transparent (Queue Deferred)",
                                        "CUSTOM/Toon/Transparent_Cutout"};
    const auto index = static_cast<std::size_t>(type);
    const auto material = renderer ? renderer->GetSharedMaterial() : nullptr;
    // A number outside the enum, even a negative one, ends here, since the cast makes it a large
    // index.
    if (!material || index >= std::size(names)) return;
    if (auto shader = Shader::Find(names[index])) material->SetShader(std::move(shader));
}

void FNShaderValue::SetMat(Material& material) const {
    if (const auto* number = std::get_if<float>(&m_value)) material.SetFloat(m_key, *number);
    if (const auto* color = std::get_if<Color>(&m_value)) material.SetColor(m_key, *color);
    const auto* name = std::get_if<std::string>(&m_value);
    // The texture is looked up at each call; the value keeps just its name.
    if (const auto texture = name ? Resources::Load<Texture>(*name) : nullptr)
        material.SetTexture(m_key, texture);
}

}  // namespace game
