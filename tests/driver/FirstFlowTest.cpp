#include <gtest/gtest.h>

#include "driver/Driver.h"
#include "engine/object/Levels.h"
#include "game/scenes/GameMainController.h"
#include "support/Player.h"

using namespace engine;
using game::GameMainController;

namespace {

// A scene is there when its switch is over and nothing locks the touch of the screen.
bool Arrives(Driver& driver, const std::string& level) {
    return driver.Until([&] {
        const Ref<GameMainController> controller = GameMainController::Instance();
        return Levels::CurrentName() == level && controller && controller->GetTouchEnable() &&
               !GameMainController::CurrentSwitch();
    });
}

}  // namespace

TEST(FirstFlow, LeadsThereAndBackWithFingers) {
    Driver driver;
    ASSERT_TRUE(Arrives(driver, "CoverPage"));
    driver.Step(30);
    Player::Tap("Start/Pulse/Button");
    ASSERT_TRUE(Arrives(driver, "Map"));
    driver.Step(30);
    Player::Tap("HairSalon/Touch");
    driver.Step(60);
    EXPECT_EQ(Levels::CurrentName(), "Map");
    Player::Tap("GownDesign/Touch");
    ASSERT_TRUE(Arrives(driver, "GownDesign"));
    Player::Tap("Back");
    ASSERT_TRUE(Arrives(driver, "Map"));
}
