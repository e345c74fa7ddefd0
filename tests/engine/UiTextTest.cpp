/*
 * Checks how text is split into lines and coloured, how it shrinks to fit and lands on whole
 * pixels, and what mesh an image builds for its kinds of filling. The line tests make their
 * TextLines directly and join the result into one string with a bar after a line; the others go
 * through components on a Stage and look at sizes and vertices. Widths for line breaks are mostly
 * multiples of measured letters, so they follow the font in use.
 */
#include <gtest/gtest.h>

#include "engine/device/Application.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/Utf8.h"
#include "support/Stage.h"

using namespace engine;

namespace {

// A line's begin and end count letters, not bytes, and end isn't part of the line.
std::string Joined(const TextLines& lines, std::optional<float> width) {
    std::string text;
    for (const TextLines::Line& line : lines.Break(width)) {
        std::u32string letters;
        for (std::size_t i = line.begin; i < line.end; ++i) letters += lines.Letters()[i].code;
        text += ToUtf8(letters) + "|";
    }
    return text;
}

}  // namespace

TEST(TextLines, BreakWhereReadersExpectIt) {
    Stage stage;
    const Font& font = *Font::Default();
    const float m = font.GetAdvance('m'), blank = font.GetAdvance(' ');
    const float cjk = font.For(U'日').GetAdvance(U'日');
    // Blanks at the end of a line don't count towards its width, but stay with it. A full stop
    // mustn't begin a line: with room for three letters 。 would start the last one, so す goes down
    // with it. A letter wider than the line still gets one, and a closing line break opens an
    // empty line.
    const struct {
        const char* text;
        std::optional<float> width;
        const char* lines;
    } cases[] = {
        {"", std::nullopt, "|"},
        {"mm mm", std::nullopt, "mm mm|"},
        {"a\n\nb\n", std::nullopt, "a||b||"},
        {"mm mm mm", 4 * m + blank, "mm mm |mm|"},
        {"mm  mm", 2 * m, "mm  |mm|"},
        {"mmmmm", 2 * m, "mm|mm|m|"},
        {"mm-mm", 3.5f * m, "mm-|mm|"},
        {"日本語を話す。", 3.5f * cjk, "日本語|を話|す。|"},
        {"日本語。を", 3.5f * cjk, "日本|語。を|"},
        {"m", 0.1f, "m|"},
    };
    for (const auto& one : cases)
        EXPECT_EQ(Joined(TextLines(one.text, font, false), one.width), one.lines) << one.text;
}

TEST(TextLines, ColourTags) {
    Stage stage;
    // A closing tag returns to the colour around it, so c in the second case is still coloured,
    // which makes three. An unfinished tag, or one with a name for its colour, stays as text.
    const struct {
        const char* text;
        const char* shown;
        int colored;
    } cases[] = {
        {"a<color=#FF0000>bc</color>d", "abcd|", 2},
        {"<color=#FF0000>a<color=#00FF00>b</color>c</color>d", "abcd|", 3},
        {"a < b > c", "a < b > c|", 0},
        {"<color=red>a</color>", "<color=red>a</color>|", 0},
        {"<color=#FF0000>a", "a|", 1},
        {"a<color=#FF0000", "a<color=#FF0000|", 0},
    };
    for (const auto& one : cases) {
        const TextLines lines(one.text, *Font::Default(), true);
        EXPECT_EQ(Joined(lines, std::nullopt), one.shown);
        EXPECT_EQ(std::count_if(lines.Letters().begin(), lines.Letters().end(),
                                [](const auto& letter) { return letter.color.has_value(); }),
                  one.colored)
            << one.text;
    }
}

TEST(Text, FitsItsRectangleAndThePixels) {
    Stage stage;
    SceneObject& object = stage.Add("text", {0.3f, 0.4f, 200, 60});
    auto& text = object.AddComponent<Text>();
    text.SetText("Wedding Day");
    text.SetFontSize(80);
    EXPECT_FLOAT_EQ(text.GetShownSize(), 80);
    text.SetSmallestSize(10);
    const float size = text.GetShownSize();
    EXPECT_LT(size, 60);
    EXPECT_GT(size, 20);
    // The size found has to fit, and one more must not, so it is the largest to within 1.
    text.SetFontSize(size);
    EXPECT_LE(text.GetNeededSize(200).x, 200);
    EXPECT_LE(text.GetNeededSize(200).y, 60);
    text.SetFontSize(size + 1);
    text.SetSmallestSize(0);
    const glm::vec2 larger = text.GetNeededSize(200);
    EXPECT_TRUE(larger.x > 200 || larger.y > 60);

    // Whatever the screen, the corners of letters lie on whole pixels.
    const Ref<Canvas> canvas = stage.Canvas().GetComponent<Canvas>();
    for (const int height : {768, 540, 1080}) {
        Application::SetScreen(height * 4 / 3, height, 0);
        const auto& vertices = canvas->GetBatch()->Vertices();
        ASSERT_FALSE(vertices.empty());
        for (const BatchVertex& vertex : vertices) {
            // From world units to pixels: the picture is 40/3 by 10 around the middle, so adding
            // half of it puts zero into the corner. At 540 a unit is 54 pixels, and the middle
            // comes out at 360, 270.
            const glm::vec2 pixel = (glm::vec2(vertex.position) + glm::vec2(20.0f / 3, 5)) *
                                    (static_cast<float>(height) / 10);
            EXPECT_NEAR(glm::distance(pixel, glm::round(pixel)), 0, 0.01);
        }
    }
}

TEST(Image, FillsByKind) {
    Stage stage;
    SceneObject& object = stage.Add("image", {0, 0, 100, 40});
    auto& image = object.AddComponent<Image>();
    auto texture = std::make_shared<Texture>(20, 20);
    auto sprite = std::make_shared<Sprite>(texture);
    sprite->SetBorder({5, 6, 7, 8});
    image.SetSprite(sprite);
    EXPECT_EQ(image.GetNativeSize(), glm::vec2(20, 20));

    // How much of the rectangle is covered, and how much of the picture is used.
    const auto area = [](const CanvasBatch& mesh, auto place) {
        float sum = 0;
        for (std::size_t i = 0; i < mesh.Corners().size(); i += 3) {
            const glm::vec2 a = place(mesh.Vertices()[mesh.Corners()[i]]);
            const glm::vec2 b = place(mesh.Vertices()[mesh.Corners()[i + 1]]) - a;
            const glm::vec2 c = place(mesh.Vertices()[mesh.Corners()[i + 2]]) - a;
            sum += std::abs(b.x * c.y - b.y * c.x) / 2;
        }
        return sum;
    };
    // Kept in shape, the square picture gets 40 by 40 of the 100 by 40. Nine parts make 18
    // triangles. The full circle is a fan from the middle that starts at the top, and the four
    // corners cut it into 5.
    const struct {
        ImageKind kind;
        float amount;
        bool preserve;
        float covered, used;
        std::size_t triangles;
    } cases[] = {
        {ImageKind::Plain, 1, false, 4000, 1, 2},
        {ImageKind::Plain, 1, true, 1600, 1, 2},
        {ImageKind::Sliced, 1, false, 4000, 1, 18},
        {ImageKind::FromLeft, 0.3f, false, 1200, 0.3f, 2},
        {ImageKind::FromTop, 0, false, 0, 0, 0},
        {ImageKind::Radial, 0.25f, false, 1000, 0.25f, 2},
        {ImageKind::Radial, 1, false, 4000, 1, 5},
        {ImageKind::Radial, 0, false, 0, 0, 0},
    };
    for (const auto& one : cases) {
        image.SetKind(one.kind);
        image.SetFillAmount(one.amount);
        image.SetPreserveAspect(one.preserve);
        const CanvasBatch& mesh = image.GetMesh(1);
        EXPECT_NEAR(area(mesh, [](const BatchVertex& v) { return glm::vec2(v.position); }),
                    one.covered, 0.1);
        EXPECT_NEAR(area(mesh, [](const BatchVertex& v) { return v.uv; }), one.used, 1e-4);
        EXPECT_EQ(mesh.Corners().size() / 3, one.triangles);
    }
    // A quarter from the top to the right, or the other way round.
    image.SetKind(ImageKind::Radial);
    image.SetFillAmount(0.25f);
    // The fan's last corner is where the filling ends.
    EXPECT_GT(image.GetMesh(1).Vertices().back().position.x, 0);
    image.SetClockwise(false);
    EXPECT_LT(image.GetMesh(1).Vertices().back().position.x, 0);

    // Borders that are too wide for the rectangle share it.
    image.SetKind(ImageKind::Sliced);
    // The left and right borders need 5 + 7 = 12 and have 6; if they overlapped, the sum would
    // exceed 6 * 40 = 240.
    dynamic_cast<RectTransform&>(object.GetTransform()).SetSize({6, 40});
    EXPECT_NEAR(area(image.GetMesh(1), [](const BatchVertex& v) { return glm::vec2(v.position); }),
                240, 0.1);

    // In less room than it was drawn for, a picture loses some of its middle, but only between
    // borders: of 8 pixels 2 are left, in their full height.
    sprite->SetBorder({5, 0, 7, 0});
    // The borders take 12 of the 14, so 5 + 2 + 7 of the 20 columns are used.
    dynamic_cast<RectTransform&>(object.GetTransform()).SetSize({14, 10});
    EXPECT_NEAR(area(image.GetMesh(1), [](const BatchVertex& v) { return v.uv; }), 14 / 20.0f,
                1e-4);
}
