#pragma once

#include <memory>

#include <glm/vec2.hpp>
#include <glm/vec4.hpp>

#include "engine/object/Rect.h"
#include "engine/render/Texture.h"

namespace engine {

// A picture as the interface and levels show it: a part of a texture. Every PNG and JPEG file is
// one; "X.sprite.json" beside it gives its border and pixelsPerUnit.
class Sprite : public Resource {
public:
    // All of the texture, with its pivot in the middle.
    explicit Sprite(std::shared_ptr<Texture> texture);
    Sprite(std::shared_ptr<Texture> texture, const Rect& rect,
           const glm::vec2& pivot = {0.5f, 0.5f});

    const std::shared_ptr<Texture>& GetTexture() const { return m_texture; }
    // In pixels of the texture, from its lower left corner.
    const Rect& GetRect() const { return m_rect; }
    // The same in texture coordinates.
    Rect GetTextureRect() const;
    const glm::vec2& GetPivot() const { return m_pivot; }
    // How wide the edges are that keep their size when the sprite is stretched: left, bottom,
    // right, top, in pixels.
    const glm::vec4& GetBorder() const { return m_border; }
    void SetBorder(const glm::vec4& border) { m_border = border; }
    // How many pixels make one unit of a level.
    float GetPixelsPerUnit() const { return m_pixelsPerUnit; }
    void SetPixelsPerUnit(float pixels) { m_pixelsPerUnit = pixels; }
    // In units of a level.
    glm::vec2 GetSize() const { return m_rect.Size() / m_pixelsPerUnit; }

private:
    std::shared_ptr<Texture> m_texture;
    Rect m_rect;
    glm::vec2 m_pivot{0.5f};
    glm::vec4 m_border{0};
    float m_pixelsPerUnit = 100;
};

}  // namespace engine
