/*
 * Checks brushes, paint kits and texture helpers by the exact pixels and numbers they leave
 * behind. The canvas tests share Easel, which starts an engine and gives a kit an opaque blue
 * canvas, a square brush, a one-pixel pattern and a mask. A test then paints at a place given as a
 * fraction of the canvas and reads the material's texture back, one pixel through At or a count
 * through Painted.
 */
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "painting/FNPaintOneKit.h"
#include "painting/FenuMakeupBrushInfo.h"
#include "painting/FenuMakeupPaintInfo.h"
#include "painting/FenuMakeupPaintKit.h"
#include "painting/FenuTextureTool.h"
#include "support/Folders.h"

using namespace game;

namespace {

constexpr Color32 Red(200, 0, 0, 255);

std::shared_ptr<FenuMakeupBrush> Brush(int size, std::uint8_t alpha) {
    return std::make_shared<FenuMakeupBrush>(
        std::vector<std::uint8_t>(static_cast<std::size_t>(size * size), alpha), size);
}

EngineOptions OwnContent() {
    EngineOptions options;
    options.contentFolders = {projectFolder + "/content/*"};
    return options;
}

// A painter on a plain texture of 40 x 40 pixels.
template <class Kit>
struct Easel {
    // Members are built in this order: the engine runs before the first texture is made, and the
    // kit takes a material that already exists.
    Engine engine{OwnContent()};
    std::shared_ptr<Material> material = std::make_shared<Material>("Background");
    Kit kit{material, "", 40, 40, Color(0, 0, 1, 1)};

    Easel(int size, std::uint8_t alpha) {
        kit.CurrentBrush = Brush(size, alpha);
        kit.CurrentPattern = std::make_shared<FenuMakeupPattern>(
            std::make_shared<Texture>(1, 1, Red), FillMode::BrushArea);
        kit.CurrentPaintMask = std::make_shared<FenuMakeupMask>();
    }
    Color32 At(int x, int y) const {
        return material->GetTexture()->GetPixels()[static_cast<std::size_t>(y * 40 + x)];
    }
    // Counts the pixels that are no longer the starting blue; paint of exactly that colour would
    // go uncounted.
    std::size_t Painted() const {
        const auto& pixels = material->GetTexture()->GetPixels();
        return pixels.size() - static_cast<std::size_t>(std::count(pixels.begin(), pixels.end(),
                                                                   Color32(0, 0, 255, 255)));
    }
};

}  // namespace

TEST(Brush, KeepsItsSpacingWithinItsSize) {
    FenuMakeupBrush brush(std::make_shared<Texture>(64, 32));
    EXPECT_EQ(brush.Size(), glm::vec2(64, 32));
    EXPECT_EQ(brush.PointMaxSpacing(), glm::vec2(32, 16));
    EXPECT_EQ(brush.MixColor, Color32(127, 127, 127));
    brush.SetSize({0.5f, 200});
    EXPECT_EQ(brush.Size(), glm::vec2(1, 200));
    brush.SetPointMaxSpacing(glm::vec2(300));
    EXPECT_EQ(brush.PointMaxSpacing(), glm::vec2(1, 200));
    // The spacing stays between an eighth of the size and the whole of it: 10 is cut to 1 on the
    // first side and raised to 200 / 8 = 25 on the second.
    brush.SetPointMaxSpacing(glm::vec2(10));
    EXPECT_EQ(brush.PointMaxSpacing(), glm::vec2(1, 25));
}

TEST(PaintKit, StampsItsShapeWhereItLies) {
    // At 0.5 the 4 x 4 stamp covers pixels 18 to 21. In the corner half of it is cut off each way,
    // which leaves 2 x 2; at the right edge 2 of its 4 columns remain.
    const struct {
        const char* about;
        glm::vec2 place;
        std::size_t painted;
    } cases[] = {
        {"inside", {0.5f, 0.5f}, 16},
        {"over the lower left corner", {0, 0}, 4},
        {"over the right edge", {1, 0.5f}, 8},
        {"outside", {1.5f, 0.5f}, 0},
    };
    for (const auto& one : cases) {
        Easel<FenuMakeupPaintKit> easel(4, 255);
        easel.kit.SetCurrentCanvasLayer(1);
        easel.kit.Paint(one.place.x, one.place.y);
        EXPECT_EQ(easel.Painted(), one.painted) << one.about;
    }
    // Texel for texel, the first and the last row included.
    Easel<FenuMakeupPaintKit> easel(2, 0);
    easel.kit.CurrentBrush =
        std::make_shared<FenuMakeupBrush>(std::vector<std::uint8_t>{255, 0, 0, 255}, 2);
    easel.kit.SetCurrentCanvasLayer(1);
    easel.kit.Paint(0.5f, 0.5f);
    EXPECT_EQ(easel.Painted(), 2u);
    EXPECT_NE(easel.At(19, 19), Color32(0, 0, 255));
    EXPECT_NE(easel.At(20, 20), Color32(0, 0, 255));
}

TEST(PaintKit, DrawsAStrokeButNoJump) {
    Easel<FenuMakeupPaintKit> easel(2, 255);
    easel.kit.SetCurrentCanvasLayer(1);
    easel.kit.Paint(0.25f, 0.5f);
    // From pixel 10 to 18 the gap is filled in; with the brush's own width the stroke covers 9 to
    // 18.
    easel.kit.Paint(0.45f, 0.5f);
    EXPECT_EQ(easel.Painted(), 20u) << "10 pixels long, 2 high";
    // A step of 12 pixels is not joined, so only one 2 x 2 stamp is added.
    easel.kit.Paint(0.45f, 0.8f);
    EXPECT_EQ(easel.Painted(), 24u) << "a single tap at the new point";
    easel.kit.CurrentBrush = nullptr;
    easel.kit.Paint(0.5f, 0.8f);
    EXPECT_EQ(easel.Painted(), 24u);
}

TEST(PaintKit, ComposesItsLayersOverThePicture) {
    Easel<FenuMakeupPaintKit> easel(2, 200);
    FenuMakeupPaintKit& kit = easel.kit;
    const auto paint = [&](int layer, Color32 color) {
        kit.SetCurrentCanvasLayer(layer);
        kit.CurrentPattern = std::make_shared<FenuMakeupPattern>(
            std::make_shared<Texture>(1, 1, color), FillMode::BrushArea);
        kit.PaintEnd();
        kit.Paint(0.5f, 0.5f);
    };
    // Painted out of order, since the layer's number decides which one lies on top.
    paint(7, {255, 0, 0, 255});
    paint(3, {0, 255, 0, 255});
    paint(5, {0, 0, 0, 255});
    // 200 of the highest, 55 of the one below, nothing else.
    EXPECT_EQ(easel.At(20, 20), Color32(200, 0, 0, 255));
    kit.SetCurrentCanvasLayer(5);
    // With the black of layer 5 gone, the green of layer 3 is next below and gets the 55.
    kit.ResetCurrentLayer();
    EXPECT_EQ(easel.At(20, 20), Color32(200, 55, 0, 255));

    kit.SetCurrentCanvasLayer(7);
    // Erasing with the same 200 removes the red here, so green becomes the highest and the blue
    // canvas gets the 55.
    kit.IsEraseMode = true;
    kit.Paint(0.5f, 0.5f);
    EXPECT_EQ(easel.At(20, 20), Color32(0, 200, 55, 255));
    kit.Reset();
    EXPECT_EQ(easel.Painted(), 0u);
}

TEST(PaintOneKit, OnlyGrowsMoreOpaque) {
    Easel<FNPaintOneKit> easel(2, 40);
    easel.kit.Paint(0.5f, 0.5f);
    EXPECT_EQ(easel.At(20, 20).a, 255);
    EXPECT_GT(easel.At(20, 20).r, 190);

    // This kit puts its own transparent canvas into the same material, so easel.At now reads what
    // clear has painted.
    FNPaintOneKit clear(easel.material, "", 40, 40, Color(0, 0, 0, 0));
    clear.CurrentBrush = easel.kit.CurrentBrush;
    clear.CurrentPattern = easel.kit.CurrentPattern;
    clear.CurrentPaintMask = easel.kit.CurrentPaintMask;
    clear.Paint(0.5f, 0.5f);
    clear.Paint(0.5f, 0.5f);
    EXPECT_EQ(easel.At(20, 20).a, 40) << "not the sum";
}

TEST(PaintInfo, CountsWhatIsPainted) {
    // One object goes through all the steps, so their order matters. Indexes -1 and 4 lie outside
    // the 4 pixels and change nothing. 30 stops at the maximum of 20, 400 at 255 although 500 is
    // allowed, and 20 - 90 at 0.
    FenuMakeupPaintInfo paint(1, nullptr, std::vector<Color32>(4));
    const struct {
        int index, delta, max, alpha;
        bool isPainted;
    } steps[] = {{-1, 9, 255, 0, false},   {4, 9, 255, 0, false},  {2, 30, 20, 20, true},
                 {3, 400, 500, 255, true}, {2, -90, 255, 0, true}, {3, -255, 255, 0, false}};
    for (const auto& step : steps) {
        EXPECT_EQ(paint.UpdatePaintAlpha(step.index, step.delta, step.max), step.alpha);
        EXPECT_EQ(paint.IsPainted(), step.isPainted) << step.index << " " << step.delta;
    }
}

TEST(BrushInfo, TapsCloserWithALargeBrush) {
    // The size is half the shape, rounded up, so 17 gives 9. The spacing is an eighth of the size,
    // but at least 1: 9 / 8 = 1.125.
    const struct {
        int shape;
        float size, spacing;
    } cases[] = {{1, 1, 1}, {16, 8, 1}, {17, 9, 1.125f}, {64, 32, 4}};
    for (const auto& one : cases) {
        const FenuMakeupBrushInfo brush(std::make_shared<Texture>(one.shape, 2), nullptr,
                                        PatternFillMode::Point);
        EXPECT_EQ(brush.BrushSize(), one.size) << one.shape;
        EXPECT_EQ(brush.BrushMaxPointSpacing(), one.spacing) << one.shape;
    }
}

TEST(TextureTool, DyesWhatItMadeInTheFormatsThatItKnows) {
    EXPECT_FALSE(FenuTextureTool::CreateColor32Texture(1, 1, true, TextureFormat::RGB24, Red));
    EXPECT_FALSE(
        FenuTextureTool::CreateColorTexture(1, 1, true, TextureFormat::RGBA32, Color::White));
    const auto texture =
        FenuTextureTool::CreateColor32Texture(2, 2, true, TextureFormat::ARGB32, Red);
    // 200 x 0.5 x 2 is 200 again, so the red comes out unchanged.
    FenuTextureTool::BlendTextureColor(*texture, Color(0.5f, 1, 1, 1), FenuColorBlend::Multiply, 2);
    EXPECT_EQ(texture->GetPixels()[3], Red);
}
