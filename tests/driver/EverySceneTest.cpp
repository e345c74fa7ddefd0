#include <gtest/gtest.h>

#include "driver/Driver.h"
#include "engine/device/Application.h"
#include "engine/device/Window.h"
#include "engine/input/Input.h"
#include "engine/object/Levels.h"
#include "engine/object/World.h"
#include "engine/render/Camera.h"
#include "engine/render/Painter.h"
#include "engine/render/Texture.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectMask.h"
#include "game/scenes/GameMainController.h"
#include "game/ui/FNButton.h"

using namespace engine;
using namespace game;

namespace {

// Every scene that the map can lead to and that has a level.
std::vector<GameSceneID> Scenes() {
    std::vector<GameSceneID> scenes;
    for (const GameSceneID scene :
         {GameSceneID::Map, GameSceneID::GownDesign, GameSceneID::Dress_Bride,
          GameSceneID::Dress_Groom, GameSceneID::FaceMorph, GameSceneID::HairSalon,
          GameSceneID::MakeUp, GameSceneID::Spa, GameSceneID::CoverShoot, GameSceneID::Cakedesign,
          GameSceneID::WeddingCeremony, GameSceneID::CoverPage})
        if (Levels::Exists(GameSceneIDExtensions::GetSceneName(scene))) scenes.push_back(scene);
    return scenes;
}

// The screen's part of a button's rectangle.
float ShareOnScreen(const FNButton& button, const Camera& camera) {
    const auto& place = dynamic_cast<const RectTransform&>(button.GetTransform());
    const Rect rect = place.GetRect();
    const glm::vec2 a = camera.WorldToViewport(place.ToWorld({rect.Min(), 0}));
    const glm::vec2 b = camera.WorldToViewport(place.ToWorld({rect.Max(), 0}));
    const glm::vec2 low = glm::min(a, b), high = glm::max(a, b);
    const glm::vec2 seen =
        glm::max(glm::min(high, glm::vec2(1)) - glm::max(low, glm::vec2(0)), glm::vec2(0)) /
        glm::max(high - low, glm::vec2(1e-6f));
    return seen.x * seen.y;
}

// Whatever can be tapped lies on the screen as a whole, or has been put away; lists apart.
void ExpectWholeButtons() {
    for (const Ref<FNButton>& button : World::FindComponents<FNButton>()) {
        const Ref<Canvas> canvas = button->GetComponentInParent<Canvas>();
        const Ref<Camera> camera = canvas ? canvas->GetCamera() : nullptr;
        if (!camera || button->GetComponentInParent<RectMask>()) continue;
        const float share = ShareOnScreen(*button, *camera);
        EXPECT_TRUE(share < 0.05f || share > 0.95f) << button->GetName() << " is cut off.";
    }
}

// Something is drawn everywhere.
void ExpectNoBareGround() {
    const Color bare(0, 1, 0, 1);
    for (const Ref<Camera>& camera : Camera::Active()) camera->SetBackground(bare);
    const auto picture = Painter::TakeScreenPicture();
    ASSERT_TRUE(picture);
    const std::vector<Color32>& pixels = picture->GetPixels();
    EXPECT_EQ(std::count(pixels.begin(), pixels.end(), Color32(bare)), 0) << "pixels are bare";
}

}  // namespace

// From a 4:3 tablet to the longest phone, and in a window that is too high, where the screen is a
// part of it. And whoever plays for long must not pay for it: nothing that belongs to a scene stays
// behind.
TEST(EveryScene, FillsAnyScreenAndLeavesNothingBehind) {
    const Window window({"Screens", 1843, 768, true});
    Driver driver;
    ASSERT_TRUE(driver.Arrives("CoverPage"));
    const auto look = [&](const std::string& what) {
        SCOPED_TRACE(what);
        driver.Step(30);
        ExpectWholeButtons();
        ExpectNoBareGround();
    };
    std::vector<std::size_t> counts;
    for (const glm::ivec2 size : {glm::ivec2(1843, 768), {1024, 768}, {600, 900}}) {
        SCOPED_TRACE(size.x);
        Application::SetWindow(size.x, size.y, 0);
        for (const GameSceneID scene : Scenes()) {
            ASSERT_TRUE(driver.Enters(scene)) << GameSceneIDExtensions::GetSceneName(scene);
            look(GameSceneIDExtensions::GetSceneName(scene));
        }
        for (const char* popup :
             {"WeddingBookPopup", "DailyGiftCard", "RateUsPopup", "GamePopups/SettingsModal"}) {
            GameMainController::Instance()->ShowPopup(popup);
            look(popup);
            Input::Press(Key::Escape);
            driver.Step(30);
        }
        counts.push_back(World::ObjectCount());
    }
    EXPECT_EQ(counts[1], counts[2]);
    EXPECT_EQ(Console::Count(LineKind::Exception) + Console::Count(LineKind::Critical), 0)
        << driver.Console().Text();
}
