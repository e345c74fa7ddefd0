#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/object/Handler.h"
#include "engine/object/SceneObject.h"
#include "engine/render/Material.h"
#include "painting/FenuMakeupBrush.h"
#include "painting/FenuMakeupPattern.h"

namespace game {

// What becomes of a pixel under the brush, given how much the paint mask and the brush count there,
// the brush's mix colour and the pattern's colour.
using PaintPixelDelegate =
    std::function<Color32(Color32 pixel, std::uint8_t maskAlpha, std::uint8_t brushAlpha,
                          Color32 mixColor, Color32 patternColor)>;

// The base of both painters: paints strokes into a texture of a material, which gets a copy of its
// own to be painted on. A stroke is a row of taps of the brush, close together; the point after a
// jump of a quarter of the texture is a single tap.
class PaintKit {
public:
    virtual ~PaintKit() = default;

    // One more point of the stroke, by texture coordinates. Without saving, it shows only after a
    // later call that saves. Ends the stroke when something is missing.
    void Paint(float u, float v, bool save = true);
    void PaintEnd() { mIsPainting = false; }
    // Moves the stroke on to a point without painting there; what is given runs meanwhile.
    void PaintProcessNew(float u, float v, const Handler<>& before, const Handler<>& after);
    virtual bool CanPaint() const;
    // The end of the texture, and with it of all painting.
    void CleanTexture();
    const std::shared_ptr<Texture>& TargetTexture() const { return mTargetTexture; }

    Ref<SceneObject> Target;
    std::shared_ptr<Material> TargetMaterial;
    std::shared_ptr<FenuMakeupBrush> CurrentBrush;
    std::shared_ptr<FenuMakeupPattern> CurrentPattern;
    std::shared_ptr<FenuMakeupMask> CurrentPaintMask;
    PaintPixelDelegate PaintPixelFunc;

    // Less opaque by the brush.
    static Color32 ErasePixel(Color32 pixel, std::uint8_t maskAlpha, std::uint8_t brushAlpha);
    // The pattern's colour, shifted towards the mix colour.
    static Color32 Mix(Color32 patternColor, Color32 mixColor);

protected:
    // Each gives whether there is something to paint on; errors bear the kit's name.
    bool Init(SceneObject* object, const std::string& property, const char* kitName);
    bool Init(const std::shared_ptr<Material>& material, const std::string& property,
              const char* kitName);
    bool InitTexture(const char* kitName);
    void InitTexture(int width, int height, const Color& color);

    // Paints one pixel, by its number.
    virtual void PaintTarget(std::size_t pixel, std::uint8_t maskAlpha, std::uint8_t brushAlpha,
                             Color32 patternColor) = 0;

    std::string mTargetMaterialProperty;
    std::shared_ptr<Texture> mTargetTexture;

private:
    void PaintTap(const glm::vec2& corner);

    bool mIsPainting = false;
    glm::vec2 mLastPaintPos{0};
};

}  // namespace game
