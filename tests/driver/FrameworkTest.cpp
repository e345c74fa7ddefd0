/*
 * Checks two things that the scenes rely on. The first test starts switches between scenes,
 * refused, doubled and broken off ones, and watches the lock on the touch and who gets the back
 * key. The second fills the record, restarts the game on the same files and reads the values back.
 */
#include <gtest/gtest.h>

#include "driver/Driver.h"
#include "engine/device/Application.h"
#include "engine/input/Input.h"
#include "engine/object/Levels.h"
#include "engine/object/World.h"
#include "game/data/GameData.h"
#include "game/record/GameRecordStateModel.h"
#include "game/scenes/GameMainController.h"
#include "game/scenes/SceneSwitchControl.h"
#include "game/utilities/GameServices.h"
#include "presentation/sound/SoundManager.h"

using namespace game;

TEST(SceneSwitch, LeadsToOneSceneAndGivesTheTouchBack) {
    Driver driver;
    ASSERT_TRUE(driver.Arrives("CoverPage"));

    // Neither refusal may leave a switch behind, which the check after them proves.
    EXPECT_FALSE(GameMainController::EnterScene(GameSceneID::None));
    EXPECT_FALSE(GameMainController::EnterScene(GameSceneID::Party)) << "It has no level.";
    EXPECT_FALSE(GameMainController::CurrentSwitch());

    EXPECT_TRUE(GameMainController::EnterScene(GameSceneID::Map));
    EXPECT_FALSE(GameMainController::EnterScene(GameSceneID::Dress_Bride)) << "One at a time.";
    driver.Step(2);
    EXPECT_FALSE(GameMainController::Instance()->GetTouchEnable());
    EXPECT_TRUE(driver.Arrives("Map"));

    // Even when the switch is gone before its end, the player can go on.
    EXPECT_TRUE(GameMainController::EnterScene(GameSceneID::CoverPage));
    driver.Step(5);
    // Takes the running switch away in the middle. The touch must be free again one frame later,
    // or the player would be stuck.
    GameMainController::CurrentSwitch()->GetObject().Destroy();
    driver.Step();
    EXPECT_TRUE(GameMainController::Instance()->GetTouchEnable());
    // A dialog that stays open meanwhile still hears the back key, before the title page does.
    GameMainController::Instance()->ShowPopup("GamePopups/SettingsModal");
    driver.Step(30);
    EXPECT_TRUE(GameMainController::EnterScene(GameSceneID::CoverPage));
    EXPECT_TRUE(driver.Arrives("CoverPage"));
    ASSERT_TRUE(GameMainController::Instance()->isPopupShowing());
    Input::Press(Key::Escape);
    driver.Step(30);
    // One press does one thing: it closes the dialog and doesn't reach the title page, which would
    // quit.
    EXPECT_FALSE(GameMainController::Instance()->isPopupShowing());
    EXPECT_FALSE(Application::IsQuitting());
}

TEST(Record, OutlivesTheGame) {
    Driver driver;
    ASSERT_TRUE(driver.Arrives("CoverPage"));
    const Ref<GameRecordStateModel> record = GameMainController::Record();
    EXPECT_TRUE(GameData::Instance().AppIsNewInstalled);
    record->SetData("flag", true);
    record->SetData("count", 7);
    // The same key changes its type. After the restart the text is there and GetBool gives false,
    // so the older true is gone.
    record->SetData("flag", "now a text");
    record->SetFirstEnteredScene(GameSceneID::Dress_Bride, false);
    record->SetFirstEnteredScene(GameSceneID::Dress, false);
    // Writing to Dress twice must not disturb the entry of Dress_Bride, the one read after the
    // restart.
    record->SetFirstEnteredScene(GameSceneID::Dress, true);
    FindGameService<SoundManager>()->MuteSoundLayer(SoundLayer::Music);

    driver.Restart();
    ASSERT_TRUE(driver.Arrives("CoverPage"));
    // Fetched anew, as the record from above belongs to the game that has ended.
    const Ref<GameRecordStateModel> kept = GameMainController::Record();
    EXPECT_FALSE(GameData::Instance().AppIsNewInstalled);
    EXPECT_EQ(kept->GetInt("count"), 7);
    EXPECT_EQ(kept->GetString("flag"), "now a text");
    EXPECT_FALSE(kept->GetBool("flag"));
    EXPECT_FALSE(kept->firstEnterScene(GameSceneID::Dress_Bride));
    EXPECT_TRUE(FindGameService<SoundManager>()->IsLayerMuted(SoundLayer::Music));
}
