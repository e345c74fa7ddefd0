#include <gtest/gtest.h>

#include "driver/Driver.h"
#include "engine/device/Application.h"
#include "engine/object/World.h"
#include "engine/resource/Preferences.h"
#include "support/Player.h"

using namespace engine;
using namespace game;

// What a grown-up looks for is there, on the title page and on the map.
TEST(Parents, FindTheSettingsAndTheMakersPages) {
    Driver driver;
    Preferences::SetInt("GameAgeGateAgeKey", 6);
    for (const GameSceneID scene : {GameSceneID::CoverPage, GameSceneID::Map}) {
        ASSERT_TRUE(driver.Enters(scene));
        driver.Step(45);
        Player::Tap("Settings");
        ASSERT_TRUE(driver.Until([] { return !!World::Find("SettingsModal"); }, 3));
        driver.Step(30);
        for (const char* page : {"Terms", "Privacy"}) {
            Player::Tap(std::string("SettingsModal/Window/") + page);
            EXPECT_TRUE(Application::LastOpenedUrl().starts_with("https://")) << page;
        }
        EXPECT_TRUE(Application::LastOpenedUrl().ends_with("/privacy_policy_none_multiview.html"));
        Player::Tap("SettingsModal/Window/Close");
        EXPECT_TRUE(driver.Until([] { return !World::Find("SettingsModal"); }, 3));
    }
}
