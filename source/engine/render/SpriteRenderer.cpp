/*
 * Draws a sprite as one quad in its object's plane, with the pivot at the object's origin.
 * GetBounds and Fill work out the same corners from size and pivot, so a change to one must be
 * made in the other. Without a sprite the bounds are empty and nothing is drawn.
 */
#include "engine/render/SpriteRenderer.h"

#include <utility>

#include "engine/object/Transform.h"

namespace engine {

void SpriteRenderer::Describe(Fields& fields) {
    BatchRenderer::Describe(fields);
    fields("sprite", m_sprite);
    fields("color", m_color);
    fields("flipX", m_flipX);
    fields("flipY", m_flipY);
}

Bounds SpriteRenderer::GetBounds() const {
    Bounds bounds;
    if (!m_sprite) return bounds;
    const glm::vec2 size = m_sprite->GetSize();
    // A size of 2 x 1 with its pivot in the middle goes from (-1, -0.5) to (1, 0.5).
    bounds.Add(glm::vec3(-size * m_sprite->GetPivot(), 0));
    bounds.Add(glm::vec3(size * (1.0f - m_sprite->GetPivot()), 0));
    return bounds.Moved(GetTransform().LocalToWorld());
}

void SpriteRenderer::Fill(CanvasBatch& batch, const Camera&) {
    if (!m_sprite) return;
    const glm::vec2 size = m_sprite->GetSize();
    const glm::vec2 low = -size * m_sprite->GetPivot(), high = low + size;
    const Rect part = m_sprite->GetTextureRect();
    glm::vec2 from = part.Min(), to = part.Max();
    // Only texture coordinates are swapped; the corners stay, so flipping doesn't alter the
    // bounds.
    if (m_flipX) std::swap(from.x, to.x);
    if (m_flipY) std::swap(from.y, to.y);
    const glm::mat4& matrix = GetTransform().LocalToWorld();
    const Color32 color(m_color);
    const auto corner = [&](float x, float y, float u, float v) {
        return BatchVertex{glm::vec3(matrix * glm::vec4(x, y, 0, 1)), {u, v}, color};
    };
    batch.AddQuad(m_sprite->GetTexture(), GetSharedMaterial(), std::nullopt,
                  {corner(low.x, low.y, from.x, from.y), corner(low.x, high.y, from.x, to.y),
                   corner(high.x, high.y, to.x, to.y), corner(high.x, low.y, to.x, from.y)});
}

}  // namespace engine
