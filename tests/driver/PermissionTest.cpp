#include <gtest/gtest.h>

#include "driver/Driver.h"
#include "engine/input/Input.h"
#include "engine/ioc/Context.h"
#include "engine/java/Java.h"
#include "engine/java/StandInSide.h"
#include "engine/object/World.h"
#include "game/record/GameRecordStateModel.h"
#include "game/scenes/GameMainController.h"
#include "kernel/services/IModalityManager.h"
#include "publishing/device/GamePluginManager.h"
#include "support/Player.h"

using namespace game;

namespace {

constexpr const char* Storage = GamePluginManager::PERMISSION_WRITE_EXTERNAL_STORAGE;

// What the player does with the alert, if there is one.
void ClickOne() {
    Player::Tap("ShowAlertViewUIPrefab/Window/One");
}
void ClickTwo() {
    Player::Tap("ShowAlertViewUIPrefab/Window/Two");
}
void PressBack() {
    Input::Press(Key::Escape);
}
// Closes the alert without touching it, as something else in the game might.
void CloseOtherwise() {
    Context::Root()->Injections().GetInstance<IModalityManager>()->CloseAllModals();
}

}  // namespace

// A device asks its player itself; the game explains before, or leads to the settings after a
// refusal for good.
TEST(Permissions, AreAskedForOnceAndExplained) {
    Driver driver;
    ASSERT_TRUE(driver.Arrives("CoverPage"));
    const Ref<GamePluginManager> manager = World::FindComponent<GamePluginManager>();
    ASSERT_TRUE(manager);
    // The two null pointers carry meaning: no alert is answered, or no question may reach the
    // device. An empty result is different, as the device is asked then but names no permission in
    // its answer.
    const struct {
        const char* name;
        const char* permission;
        bool isHeld, isExplained;
        // It separates two cases in which the device says the same, neither held nor to be
        // explained. With 1 the player is asked directly, with 2 the refusal counts as final and
        // the alert comes.
        int flag;  // of what was asked before
        void (*answerAlert)();
        const char* result;  // of the device's question; none when it isn't to come
        bool isGranted;
    } cases[] = {
        {"held", Storage, true, false, 0, nullptr, nullptr, true},
        {"unknown", "android.permission.NONE", true, false, 0, nullptr, nullptr, false},
        {"asked at first", Storage, false, false, 1, nullptr, ";true", true},
        {"refused", Storage, false, false, 0, nullptr, ";false", false},
        {"not asked by the device", Storage, false, false, 0, nullptr, "", false},
        {"explained", Storage, false, true, 2, ClickOne, ";true", true},
        {"explained, back key", Storage, false, true, 0, PressBack, ";true", true},
        {"explained, closed otherwise", Storage, false, true, 0, CloseOtherwise, ";true", true},
        {"refused for good", Storage, false, false, 2, ClickTwo, nullptr, false},
        {"refused for good, back key", Storage, false, false, 2, PressBack, nullptr, false},
        {"by the settings", Storage, false, false, 3, ClickOne, ";true", true},
    };
    for (const auto& [name, permission, isHeld, isExplained, flag, answerAlert, result, isGranted] :
         cases) {
        SCOPED_TRACE(name);
        auto& device = dynamic_cast<StandInSide&>(*Java::Side());
        device.Tell("AndroidPermissionsWrapper.checkSelfPermission", isHeld);
        device.Tell("AndroidPermissionsWrapper.shouldShowRequestPermissionRationale", isExplained);
        int requests = 0;
        device.Tell("AndroidPermissionsWrapper.requestPermissions", [&](const JavaValues&) {
            ++requests;
            // Somebody else's answer first.
            Java::SendMessage("DravoEventSystem", "OnPermissionsRequestResult",
                              "android.permission.CAMERA;false");
            Java::SendMessage("DravoEventSystem", "OnPermissionsRequestResult",
                              *result ? fmt::format("{}{}", Storage, result) : "");
            return JavaValue();
        });
        GameMainController::Record()->SetPermissionRequestFlag(flag);

        // A list instead of a single value, so that a second call of the callback shows.
        std::vector<bool> answers;
        manager->StartRoutine(manager->RequestPremission(
            permission, "Why?", [&answers](bool granted) { answers.push_back(granted); }));
        if (answerAlert) {
            driver.Step(20);
            EXPECT_TRUE(Player::Reads("Why?"));
            answerAlert();
        }
        EXPECT_TRUE(driver.Until([&] { return !answers.empty(); }, 5));
        // The first answer ends the waiting, and these frames leave time for a second one and for
        // the alert to go.
        driver.Step(20);
        EXPECT_EQ(answers, std::vector<bool>{isGranted});
        EXPECT_EQ(requests, result ? 1 : 0);
        EXPECT_FALSE(World::Find("ShowAlertViewUIPrefab"));
        // A question adds 2 to the flag and keeps the rest: 0 becomes 2, 1 becomes 3, and 3 stays.
        // Without a question it is unchanged.
        EXPECT_EQ(GameMainController::Record()->PermissionRequestFlag(), result ? flag | 2 : flag);
        // The count is compared with a truth value, so it must be 1 for the settings and 0 for the
        // others. That case stands last, so its call can't disturb the rest even if calls add up.
        EXPECT_EQ(std::ranges::count_if(device.Calls(),
                                        [](const std::string& call) {
                                            return call.starts_with("Activity.startActivity");
                                        }),
                  name == std::string("by the settings"));
    }
}
