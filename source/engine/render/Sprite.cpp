/*
 * Ties a rectangle of pixels to its texture and converts it to texture coordinates; the texture
 * must not be null.
 */
#include "engine/render/Sprite.h"

namespace engine {

Sprite::Sprite(std::shared_ptr<Texture> texture)
    : Sprite(texture, Rect{0, 0, static_cast<float>(texture->GetWidth()),
                           static_cast<float>(texture->GetHeight())}) {}

Sprite::Sprite(std::shared_ptr<Texture> texture, const Rect& rect, const glm::vec2& pivot)
    : m_texture(std::move(texture)), m_rect(rect), m_pivot(pivot) {}

// In a texture 256 wide, x = 64 becomes 0.25.
Rect Sprite::GetTextureRect() const {
    const float width = static_cast<float>(m_texture->GetWidth());
    const float height = static_cast<float>(m_texture->GetHeight());
    return {m_rect.x / width, m_rect.y / height, m_rect.width / width, m_rect.height / height};
}

}  // namespace engine
