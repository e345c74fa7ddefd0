#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "driver/Driver.h"
#include "engine/device/Application.h"
#include "engine/java/Java.h"
#include "engine/java/StandInSide.h"
#include "engine/object/World.h"
#include "engine/resource/Preferences.h"
#include "support/Player.h"

using namespace engine;
using namespace game;

// What a grown-up looks for is there as soon as the game has begun.
TEST(Parents, FindTheSettingsAndTheMakersPages) {
    Driver driver;
    // The age and the device's answer are in place before the first scene is entered.
    Preferences::SetInt("GameAgeGateAgeKey", 6);
    auto& device = dynamic_cast<StandInSide&>(*Java::Side());
    device.Tell("Locations.isLocationReady", std::int64_t{1});
    ASSERT_TRUE(driver.Enters(GameSceneID::CoverPage));
    driver.Step(45);
    Player::Tap("Settings");
    ASSERT_TRUE(driver.Until([] { return !!World::Find("SettingsModal"); }, 3));
    driver.Step(30);
    for (const auto& [button, page] :
         {std::pair("Terms", "/terms_of_use_none_multiview.html"),
          std::pair("Privacy", "/privacy_policy_none_multiview.html")}) {
        Player::Tap(std::string("SettingsModal/Window/") + button);
        // The address must be the latest call to the plug-in and also the one that Application
        // remembers.
        EXPECT_EQ(device.Calls().back(),
                  "FenuUtilityPlugin.openWebView(" + Application::LastOpenedUrl() + ")");
        EXPECT_TRUE(Application::LastOpenedUrl().starts_with("https://")) << button;
        EXPECT_TRUE(Application::LastOpenedUrl().ends_with(page)) << button;
    }
    // Without the plug-in the device's browser shows them.
    device.Lose("com.fenuvale.fenuutilityplugin.FenuUtilityPlugin");
    // The privacy page was opened last, so an address that ends in the terms can only come from
    // this tap.
    Player::Tap("SettingsModal/Window/Terms");
    EXPECT_TRUE(Application::LastOpenedUrl().ends_with("/terms_of_use_none_multiview.html"));
    Player::Tap("SettingsModal/Window/Close");
    EXPECT_TRUE(driver.Until([] { return !World::Find("SettingsModal"); }, 3));
    Player::Tap("MoreApp/Button");
    EXPECT_THAT(device.Calls(), testing::Contains("Locations.show(moreApps)"));
}
