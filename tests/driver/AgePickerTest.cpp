#include <gtest/gtest.h>

#include "driver/Driver.h"
#include "engine/device/Application.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/resource/Preferences.h"
#include "game/scenes/GameMainController.h"
#include "support/Player.h"

using namespace engine;
using namespace game;

namespace {

constexpr const char* AgeKey = "GameAgeGateAgeKey";
constexpr const char* Wheel = "GameAgeGatePopup/Window/Wheel";

class AgePicker : public testing::Test {
protected:
    // As for somebody who was never asked.
    void Ask() {
        Preferences::DeleteKey(AgeKey);
        ASSERT_TRUE(driver.Enters(GameSceneID::CoverPage));
        driver.Step(45);
        ASSERT_TRUE(World::Find("GameAgeGatePopup"));
    }
    void Tap(const char* button) {
        Player::Tap(std::string("GameAgeGatePopup/Window/") + button);
        driver.Step(40);
    }

    Driver driver;
};

}  // namespace

TEST_F(AgePicker, KeepsTheAgeThatTheWheelStopsAt) {
    const struct {
        std::vector<const char*> taps;
        int age;  // -1: still open, since there was nothing to confirm
    } cases[] = {
        {{"Ok"}, -1},
        {{"Skip"}, 6},
        {{"Down", "Ok"}, 1},
        {{"Down", "Down", "Down", "Up", "Ok"}, 2},
        // The wheel turns without end: above nothing stand the oldest.
        {{"Up", "Ok"}, 80},
        {{"Down", "Up", "Ok"}, -1},
        {{"Wheel/View/Ages/age_item_2", "Ok"}, 2},
    };
    ASSERT_TRUE(driver.Arrives("CoverPage"));
    for (const auto& one : cases) {
        Ask();
        for (const char* button : one.taps) Tap(button);
        EXPECT_EQ(Preferences::GetInt(AgeKey, -1), one.age) << one.taps.front();
        EXPECT_EQ(GameMainController::Instance()->isPopupShowing(), one.age < 0);
    }
    EXPECT_EQ(Console::Count(LineKind::Error), 0) << driver.Console().Text();
}

TEST_F(AgePicker, TurnsWithTheFingerAndAsksOnce) {
    ASSERT_TRUE(driver.Arrives("CoverPage"));
    Ask();
    // Four ages further.
    Player::PutDown(Wheel);
    const glm::vec2 start = Player::Place(Wheel).pixel;
    for (int step = 1; step <= 24; ++step) {
        Input::Move(0, start + glm::vec2(0, 10 * step) *
                                   (static_cast<float>(Application::ScreenHeight()) / 768));
        driver.Step();
    }
    driver.Step(2);
    Player::Lift();
    driver.Step(60);
    // The back key confirms, too.
    Input::Press(Key::Escape);
    driver.Step(40);
    EXPECT_EQ(Preferences::GetInt(AgeKey), 4);
    ASSERT_TRUE(driver.Enters(GameSceneID::CoverPage));
    driver.Step(45);
    EXPECT_FALSE(World::Find("GameAgeGatePopup"));
    EXPECT_FALSE(Application::IsQuitting());
}
