/*
 * Holds a sprite with its colour and flips, and supplies bounds and a quad to the batch that draws
 * it.
 */
#pragma once

#include <memory>

#include "engine/render/Renderer.h"
#include "engine/render/Sprite.h"

namespace engine {

// Shows a picture in a level, in its object's X and Y.
class SpriteRenderer : public BatchRenderer {
public:
    void Describe(Fields& fields) override;

    const std::shared_ptr<Sprite>& GetSprite() const { return m_sprite; }
    void SetSprite(std::shared_ptr<Sprite> sprite) { m_sprite = std::move(sprite); }

    Color GetColor() const override { return m_color; }
    void SetColor(const Color& color) override { m_color = color; }

    Bounds GetBounds() const override;
    void Fill(CanvasBatch& batch, const Camera& camera) override;

private:
    // May be null: then there is nothing to draw and the bounds are empty.
    std::shared_ptr<Sprite> m_sprite;
    Color m_color;
    bool m_flipX = false, m_flipY = false;
};

}  // namespace engine
