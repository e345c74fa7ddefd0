/*
 * Checks swipe detection, touch tests and camera placement against a simulated pointer. The
 * fixture sets up a stage and a root context; each test adds the components it needs, moves the
 * pointer or steps frames, and compares the outcome. Some answers depend on the platform, which a
 * test can swap while it runs. The camera figures rest on a view that is a third wider than high.
 */
#include <gtest/gtest.h>

#include <cmath>

#include "core/Namespace.h"
#include "engine/device/Application.h"
#include "engine/input/Input.h"
#include "engine/ioc/Context.h"
#include "engine/routine/FrameLoop.h"
#include "engine/ui/Image.h"
#include "presentation/input/CameraUtils.h"
#include "presentation/input/GestureController.h"
#include "presentation/input/SceneCamera.h"
#include "presentation/input/TouchUtils.h"
#include "support/Player.h"
#include "support/Stage.h"

namespace game {
namespace {

class InputTest : public testing::Test {
protected:
    InputTest() { Context::Create<Context>(SceneObject::Create("context").GetTransform()); }

    // Copies the present facts and changes one of them, so the others stay as they are. The
    // platform remains set after the call.
    static void SetPlatform(Platform platform) {
        ApplicationFacts facts = Application::Facts();
        facts.platform = platform;
        Application::SetFacts(facts);
    }

    Stage stage;
};

TEST_F(InputTest, TellsSwipesFromTaps) {
    auto& gestures = SceneObject::Create("gestures").AddComponent<GestureController>();
    // A drag of 4 stays below this and is no swipe; the one of 20 below goes beyond it.
    gestures.dragThreshold = 5;
    int swipes = 0;
    gestures.OnSwipeEvent().Add([&] { ++swipes; });
    for (const Platform platform : {Platform::Linux, Platform::Android}) {
        SetPlatform(platform);
        swipes = 0;
        Player::Drag(glm::vec2(100, 100), glm::vec2(104, 100));
        EXPECT_EQ(swipes, 0);
        Player::PutDown(glm::vec2(100, 100));
        Player::MoveTo(glm::vec2(100, 120));
        EXPECT_EQ(swipes, platform == Platform::Android ? 0 : 1);  // a phone waits for the end
        Player::MoveTo(glm::vec2(100, 200));
        Player::Lift();
        // The longer way adds nothing on Linux, where the swipe was reported during the move; on
        // Android it is reported now. Both end at one.
        EXPECT_EQ(swipes, 1);
        Player::Swipe(glm::vec2(100, 100), glm::vec2(300, 100));
        EXPECT_EQ(swipes, 2);
    }
}

TEST_F(InputTest, KnowsWhatLiesUnderTheFinger) {
    stage.Add("button", {-50, -50, 100, 100}).AddComponent<Image>();
    EXPECT_FALSE(TouchUtils::IsTouchingUGUI());
    Player::PutDown("button");
    EXPECT_TRUE(TouchUtils::IsTouchingUGUI());
    Player::Lift();
    Player::Wait(0.1f);
    EXPECT_FALSE(TouchUtils::IsTouchingUGUI());
    SetPlatform(Platform::Linux);
    EXPECT_TRUE(TouchUtils::IsTouchingUGUI());  // a mouse stays where it was

    Camera& camera = SceneObject::Create("camera").AddComponent<Camera>();
    camera.GetTransform().SetPosition({0, 0, -10});
    auto& touch = SceneObject::Create("touch").AddComponent<TouchUtils>();
    const glm::vec3 point = touch.TouchPointToWorldPoint(camera);
    EXPECT_NEAR(point.z, 0, 0.001);
    // The camera stands 10 before the plane z = 0 on which the point lies, so projecting it back
    // has to give the pointer's position and a depth of 10.
    EXPECT_NEAR(glm::distance(camera.WorldToScreen(point), {Input::PointerPosition(), 10}), 0, 0.1);
}

TEST_F(InputTest, KeepsCamerasWithinTheirScene) {
    Camera& camera = SceneObject::Create("camera").AddComponent<Camera>();
    camera.SetOrthographic(true);
    camera.SetHalfHeight(3);  // 4 to either side
    // The edges are left, right, top and bottom. With a view of 4 and 3 to each side, the center
    // may go from -6 to 6 and from -5 to 5, so (-50, 50) becomes (-6, 5).
    const Edges wide{{-10, 0, 0}, {10, 0, 0}, {0, 8, 0}, {0, -8, 0}};
    // Smaller than the view, so both sides can't be kept. The left and the bottom edge win,
    // whatever was wanted: -1 + 4 = 3 and -1 + 3 = 2.
    const Edges narrow{{-1, 0, 0}, {1, 0, 0}, {0, 1, 0}, {0, -1, 0}};
    struct Case {
        Edges edges;
        glm::vec2 wanted, given;
    };
    for (const Case& one : {Case{wide, {2, -3}, {2, -3}}, Case{wide, {-50, 50}, {-6, 5}},
                            Case{wide, {50, -50}, {6, -5}}, Case{narrow, {0, 0}, {3, 2}},
                            Case{narrow, {9, 9}, {3, 2}}}) {
        const glm::vec2 given =
            CameraUtils::GetAdjustedWorldCenterPoint(camera, one.edges, one.wanted.x, one.wanted.y);
        EXPECT_NEAR(glm::distance(given, one.given), 0, 0.001)
            << one.wanted.x << " " << one.wanted.y << ": " << given.x << " " << given.y;
    }
    Transform& place = camera.GetTransform();
    place.SetPosition({50, 50, -7});
    CameraUtils::FixCameraToBoundries(camera, place, wide, true, false);
    // Just x was to be fixed: it goes from 50 to 6, while y stays outside the edges and the depth
    // is kept.
    EXPECT_NEAR(glm::distance(place.GetPosition(), {6, 50, -7}), 0, 0.001);
}

TEST_F(InputTest, PutsTheCameraBeforeItsBackground) {
    SceneObject& object = SceneObject::Create("camera");
    object.AddComponent<Camera>();
    auto& scene = object.AddComponent<SceneCamera>();
    scene.orthographicSize = 9;
    FrameLoop::Step(0.1);
    // A third wider than high.
    const float distance = 4.0f / 3 * 4.5f * std::tan(glm::radians(60.0f));
    // Half of the size 9 is 4.5, a third more is 6, and times the tangent of 60 degrees that is
    // about 10.39.
    EXPECT_NEAR(object.GetTransform().GetPosition().z, -distance, 0.001);

    SceneObject& background = SceneObject::Create("background");
    background.GetTransform().SetPosition({1, 2, 3});
    background.GetTransform().SetAngles({0, 90, 0});
    scene.background = &background;
    for (int i = 0; i < 3; ++i) FrameLoop::Step(0.1);
    // Turned by 90 degrees, the background faces along x. The camera therefore keeps its distance
    // on that axis and takes y and z from the background.
    EXPECT_NEAR(glm::distance(object.GetTransform().GetPosition(), {1 - distance, 2, 3}), 0, 0.001);
}

}  // namespace
}  // namespace game
