#pragma once

#include "engine/render/Sprite.h"
#include "engine/ui/Graphic.h"

namespace engine {

// How an image fills its rectangle: stretched, with its borders kept, or only in part. Radial
// starts at the top.
enum class ImageKind { Plain, Sliced, FromLeft, FromRight, FromBottom, FromTop, Radial };

// A picture on a canvas. Without a sprite it is a plain rectangle.
class Image : public Graphic {
public:
    void Describe(Fields& fields) override;

    const std::shared_ptr<Sprite>& GetSprite() const { return m_sprite; }
    void SetSprite(std::shared_ptr<Sprite> sprite);
    ImageKind GetKind() const { return m_kind; }
    void SetKind(ImageKind kind);
    // How much of a partly filled image shows, 0 to 1.
    float GetFillAmount() const { return m_fillAmount; }
    void SetFillAmount(float amount);
    // Which way round a radial one fills.
    bool IsClockwise() const { return m_clockwise; }
    void SetClockwise(bool clockwise);
    // Shows the whole sprite undistorted, in the middle of the rectangle.
    void SetPreserveAspect(bool preserve);

    glm::vec2 GetNativeSize() const override;

protected:
    void Fill(CanvasBatch& mesh, const Rect& rect, float pixelsPerUnit) override;

private:
    struct Patch;

    void FillSliced(CanvasBatch& mesh, const Patch& whole);
    void FillRadial(CanvasBatch& mesh, const Patch& whole);
    void AddPatch(CanvasBatch& mesh, const Patch& patch);
    // Units of the canvas for a pixel of the sprite.
    float UnitsPerPixel() const { return 100 / m_sprite->GetPixelsPerUnit(); }

    std::shared_ptr<Sprite> m_sprite;
    ImageKind m_kind = ImageKind::Plain;
    float m_fillAmount = 1;
    bool m_clockwise = true;
    bool m_preserveAspect = false;
};

// A texture on a canvas, as it is.
class RawImage : public Graphic {
public:
    void Describe(Fields& fields) override;

    const std::shared_ptr<Texture>& GetTexture() const { return m_texture; }
    void SetTexture(std::shared_ptr<Texture> texture);

    glm::vec2 GetNativeSize() const override;

protected:
    void Fill(CanvasBatch& mesh, const Rect& rect, float pixelsPerUnit) override;

private:
    std::shared_ptr<Texture> m_texture;
};

}  // namespace engine
