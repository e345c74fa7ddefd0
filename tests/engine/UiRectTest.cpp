/*
 * Checks where rectangles lie, how a canvas fits its camera's picture, when its batch gets a new
 * version and how masks cut it. The tests change anchors, sizes, the screen or the tree and then
 * read back the rectangle, the world position or the batch that GetBatch hands out. Lengths are in
 * canvas units, 768 to the height, except where a test asks for world units or pixels.
 */
#include <gtest/gtest.h>

#include "engine/device/Application.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectMask.h"
#include "support/Player.h"
#include "support/Stage.h"

using namespace engine;

namespace {

RectTransform& RectOf(SceneObject& object) {
    return dynamic_cast<RectTransform&>(object.GetTransform());
}

// World units per canvas unit: the picture is ten units high and the canvas 768.
constexpr float Unit = 10.0f / 768;

}  // namespace

TEST(Rect, HangsOnItsAnchors) {
    Stage stage;
    SceneObject& parent = stage.Add("parent", {0, 0, 400, 200});
    RectTransform& rect = RectOf(stage.Add("child", {0, 0, 100, 100}, &parent));
    // The place is the anchors' point plus the position: the second case hangs at the upper left,
    // so -200 + 10 = -190 and 100 - 5 = 95. Where the anchors lie apart, the delta is added to the
    // span between them: 400 - 20 = 380 and 200 - 20 = 180 in the third.
    const struct {
        glm::vec2 anchorMin, anchorMax, pivot, position, delta;
        Rect rect;
        glm::vec2 place;  // of the pivot, from the parent's
    } cases[] = {
        {{0.5f, 0.5f}, {0.5f, 0.5f}, {0.5f, 0.5f}, {10, 5}, {80, 40}, {-40, -20, 80, 40}, {10, 5}},
        {{0, 1}, {0, 1}, {0, 1}, {10, -5}, {80, 40}, {0, -40, 80, 40}, {-190, 95}},
        {{0, 0}, {1, 1}, {0.5f, 0.5f}, {0, 0}, {-20, -20}, {-190, -90, 380, 180}, {0, 0}},
        {{0, 0}, {1, 0}, {0.5f, 0}, {0, 10}, {0, 30}, {-200, 0, 400, 30}, {0, -90}},
        {{0.25f, 0}, {0.75f, 1}, {0, 0}, {0, 0}, {0, 0}, {0, 0, 200, 200}, {-100, -100}},
    };
    for (const auto& one : cases) {
        rect.SetAnchorMin(one.anchorMin);
        rect.SetAnchorMax(one.anchorMax);
        rect.SetPivot(one.pivot);
        rect.SetAnchoredPosition(one.position);
        rect.SetSizeDelta(one.delta);
        EXPECT_EQ(rect.GetRect(), one.rect);
        EXPECT_EQ(glm::vec2(rect.GetLocalPosition()), one.place);
        // The way back: a place set by hand keeps the anchors.
        rect.SetLocalPosition({1, 2, 3});
        EXPECT_EQ(rect.GetLocalPosition(), glm::vec3(1, 2, 3));
        EXPECT_EQ(rect.GetRect(), one.rect);
    }
    // Sizes change around the pivot, with the parent at once, and offsets move single edges.
    rect.SetAnchorMin({0, 0});
    rect.SetAnchorMax({1, 1});
    rect.SetPivot({0.25f, 0.5f});
    rect.SetOffsetMin({10, 20});
    rect.SetOffsetMax({-30, -40});
    // The edges lie 10, 20 and 30, 40 inside the parent: 400 - 40 = 360 wide and 200 - 60 = 140
    // high, with the pivot a quarter of the way in, at 90.
    EXPECT_EQ(rect.GetRect(), Rect({-90, -70, 360, 140}));
    const glm::vec3 before = rect.GetLocalPosition();
    rect.SetSize({100, 50});
    EXPECT_EQ(rect.GetRect(), Rect({-25, -25, 100, 50}));
    EXPECT_EQ(rect.GetLocalPosition(), before);
    RectOf(parent).SetSize({500, 200});
    // A width of 100 was 300 less than the span of the anchors, so a parent of 500 gives 200.
    EXPECT_EQ(rect.GetSize(), glm::vec2(200, 50));
}

TEST(Canvas, FillsThePictureOfItsCamera) {
    Stage stage;
    const Ref<Canvas> canvas = stage.Canvas().GetComponent<Canvas>();
    EXPECT_EQ(stage.Canvas().GetSize(), glm::vec2(1024, 768));
    EXPECT_FLOAT_EQ(stage.Canvas().GetWorldScale().y, Unit);

    // Ten units high, wherever the camera stands and whatever the screen.
    Transform& eye = *stage.Canvas().GetParent();
    eye.SetPosition({3, 4, -5});
    Application::SetScreen(1920, 1080, 320);
    canvas->Place();
    EXPECT_FLOAT_EQ(stage.Canvas().GetSize().x, 768 * 16.0f / 9);
    EXPECT_FLOAT_EQ(canvas->GetScaleFactor(), 1080 / 768.0f);
    // 384 is the upper edge: 384 * 10 / 768 = 5 above the camera's height of 4.
    const glm::vec3 top = stage.Canvas().ToWorld({0, 384, 0});
    EXPECT_NEAR(glm::distance(top, glm::vec3(3, 9, -5)), 0, 1e-5);

    // Whoever places it like any other object changes nothing.
    stage.Canvas().SetLocalScale({1, 1, 1});
    stage.Canvas().SetLocalPosition({7, 0, 0});
    canvas->Place();
    EXPECT_NEAR(glm::distance(stage.Canvas().ToWorld({0, 384, 0}), top), 0, 1e-5);

    // One that was made elsewhere goes where its camera is as soon as it gets one.
    SceneObject& other = SceneObject::CreateRect("other");
    Canvas& popup = other.AddComponent<Canvas>();
    // No Place here: setting the camera has to be enough.
    popup.SetCamera(eye.GetComponent<Camera>());
    EXPECT_EQ(other.GetTransform().GetPosition(), glm::vec3(3, 4, -5));
    EXPECT_FLOAT_EQ(RectOf(other).GetSize().y, 768);
}

TEST(Canvas, IsDrawnAnewOnlyAfterChanges) {
    Stage stage;
    SceneObject& panel = stage.Add("panel", {0, 0, 200, 100});
    SceneObject& picture = stage.Add("picture", {10, 20, 50, 50}, &panel);
    Image& image = picture.AddComponent<Image>();
    const Ref<Canvas> canvas = stage.Canvas().GetComponent<Canvas>();
    const auto version = [&] { return canvas->GetBatch()->Version(); };
    const std::uint32_t first = version();
    // This object isn't on the canvas, and the image has its colour already; neither may lead to a
    // new version.
    SceneObject::Create("elsewhere");
    image.SetColor(Color::White);
    EXPECT_EQ(version(), first);

    const std::function<void()> changes[] = {
        [&] {
            image.SetColor({1, 0, 0});
        },
        [&] {
            panel.GetTransform().SetLocalPosition({5, 0, 0});
        },
        [&] {
            panel.GetTransform().SetLocalPosition({6, 0, 0});
        },
        [&] {
            RectOf(picture).SetSize({20, 20});
        },
        [&] { image.SetEnabled(false); },
        [&] { image.SetEnabled(true); },
        [&] { panel.AddComponent<CanvasGroup>().SetAlpha(0.5f); },
        [&] { panel.GetComponent<CanvasGroup>()->SetAlpha(0.6f); },
        [&] { panel.SetActive(false); },
        [&] { panel.SetActive(true); },
        [&] {
            // It also makes the panel no longer the last child, without which the later move to
            // the last place would change nothing.
            stage.Add("new", {0, 0, 10, 10}).AddComponent<Image>();
        },
        [&] { panel.GetTransform().SetAsLastSibling(); },
        [&] { Application::SetScreen(512, 384, 0); },
        [&] { picture.Destroy(); },
    };
    std::uint32_t last = first;
    for (std::size_t i = 0; i < std::size(changes); ++i) {
        changes[i]();
        EXPECT_NE(version(), last) << "change " << i;
        last = version();
        EXPECT_EQ(version(), last) << "after change " << i;
    }
}

TEST(Canvas, MasksCutAndCatchInside) {
    Stage stage;
    SceneObject& window = stage.Add("window", {0, 0, 200, 200});
    window.AddComponent<RectMask>();
    SceneObject& inner = stage.Add("inner", {80, 0, 100, 100}, &window);
    inner.AddComponent<RectMask>();
    SceneObject& picture = stage.Add("picture", {0, 0, 500, 500}, &inner);
    picture.AddComponent<Image>();
    const auto& runs = stage.Canvas().GetComponent<Canvas>()->GetBatch()->Runs();
    ASSERT_EQ(runs.size(), 1u);
    // From 30 to 100 units, and 50 up and down.
    ASSERT_TRUE(runs[0].clip);
    // The window ends at 100 and the inner mask begins at 80 - 50 = 30, so 70 are left in width
    // and the inner mask's own 100 in height.
    EXPECT_NEAR(runs[0].clip->x, 30 * Unit, 1e-5);
    EXPECT_NEAR(runs[0].clip->width, 70 * Unit, 1e-5);
    EXPECT_NEAR(runs[0].clip->height, 100 * Unit, 1e-5);
    EXPECT_EQ(Player::Under(glm::vec2(512 + 90, 384)), &picture);
    // 110 is inside the inner mask but outside the window; 20, on the next line, is the other way
    // round. Both miss, since a touch has to be within both.
    EXPECT_FALSE(Player::Under(glm::vec2(512 + 110, 384)));
    EXPECT_FALSE(Player::Under(glm::vec2(512 + 20, 384)));
    // The picture now spans 150 to 650, above the masks' upper edge at 50, so no run is left.
    RectOf(picture).SetAnchoredPosition({0, 400});
    EXPECT_TRUE(stage.Canvas().GetComponent<Canvas>()->GetBatch()->Runs().empty());
}
