/*
 * Walks through the first part of the game as a new player does: which houses on the map are open
 * after each step, the way there and back by taps and the back key, the gown that leads to the
 * ceremony, how the map comes to rest, and the couple on the title page. Some tests go by fingers
 * alone; others write the record or the game's data first to begin at a certain point.
 */
#include <gtest/gtest.h>

#include "characters/FNCharacterControl.h"
#include "driver/Driver.h"
#include "engine/device/Application.h"
#include "engine/input/Input.h"
#include "engine/object/Levels.h"
#include "engine/object/World.h"
#include "game/analytics/FNBehavior.h"
#include "game/data/GameData.h"
#include "game/record/GameRecordStateModel.h"
#include "game/scenes/GameMainController.h"
#include "support/Player.h"
#include "wedding/map/MapHouseButton.h"

using namespace engine;
using namespace game;

namespace {

// In the order of the steps, as setSteps below marks the first so many of them as done.
constexpr const char* StepKeys[] = {"first_guide_step_001_finished",
                                    "first_guide_step_002_finished",
                                    "first_guide_step_003_finished"};

// GoogleTest makes a new fixture for each test, and with it a new Driver with its own folder. No
// test sees the record of another, so they can run in any order.
class FirstFlow : public testing::Test {
protected:
    bool Arrives(const std::string& level) { return driver.Arrives(level); }
    bool Enters(GameSceneID scene) { return driver.Enters(scene); }
    // The frame after the key lets the game react before the test looks.
    void PressBack() {
        Input::Press(Key::Escape);
        driver.Step();
    }

    Driver driver;
};

std::vector<Ref<MapHouseButton>> Houses() {
    return GameMainController::Canvas_UI()->GetComponentsInChildren<MapHouseButton>();
}

}  // namespace

TEST_F(FirstFlow, OpensOneHouseAfterTheOther) {
    // With stepsDone 1, for example, the first key is true, the other two are false, and
    // Dress_Groom is the one house that may open. The last row has an empty list, so there every
    // house must open.
    const struct {
        int stepsDone;
        std::vector<GameSceneID> open;  // all, where none is named
    } cases[] = {
        {0, {GameSceneID::GownDesign}},
        {1, {GameSceneID::Dress_Groom}},
        {2, {GameSceneID::WeddingCeremony}},
        {3, {}},
    };
    ASSERT_TRUE(Arrives("CoverPage"));
    GameMainController::Record()->SetData("InvitationCardShown", true);
    for (const auto& one : cases) {
        SCOPED_TRACE(one.stepsDone);
        const auto setSteps = [&] {
            // Writes all three keys, false ones too, which takes back steps that an earlier round
            // has finished.
            for (int i = 0; i < 3; ++i)
                GameMainController::Record()->SetData(StepKeys[i], i < one.stepsDone);
        };
        setSteps();
        ASSERT_TRUE(Enters(GameSceneID::Map));
        // Keeps the ids and not the houses, as the loop leaves the map whenever one opens.
        std::vector<GameSceneID> scenes;
        for (const Ref<MapHouseButton>& house : Houses()) scenes.push_back(house->SceneID());
        // Without a house the loop below would check nothing and still pass.
        ASSERT_FALSE(scenes.empty());
        for (const GameSceneID scene : scenes) {
            SCOPED_TRACE(GameSceneIDExtensions::GetSceneName(scene));
            Player::Tap(std::string(EnumName(scene)) + "/Touch");
            // A tap that starts a switch of scenes locks the touch, so a locked touch right after
            // the tap means that the house has opened.
            const bool opens = !GameMainController::Instance()->GetTouchEnable();
            EXPECT_EQ(opens, one.open.empty() || one.open.front() == scene);
            if (!opens) continue;
            ASSERT_TRUE(Arrives(GameSceneIDExtensions::GetSceneName(scene)));
            // Leaving a scene may be a step, too.
            ASSERT_TRUE(Enters(GameSceneID::CoverPage));
            setSteps();
            // The question for a rating is not asked here.
            GameData::Instance().ClearRateusLimitData();
            ASSERT_TRUE(Enters(GameSceneID::Map));
        }
    }
}

TEST_F(FirstFlow, LeadsThereAndBackWithFingers) {
    ASSERT_TRUE(Arrives("CoverPage"));
    driver.Step(30);
    Player::Tap("Start/Pulse/Button");
    ASSERT_TRUE(Arrives("Map"));
    Player::Tap("GownDesign/Touch");
    ASSERT_TRUE(Arrives("GownDesign"));
    Player::Tap("Back");
    ASSERT_TRUE(Arrives("Map"));
    PressBack();
    ASSERT_TRUE(Arrives("CoverPage"));
    // The first press only leads from the map to the title page; the second one, pressed there,
    // quits.
    EXPECT_FALSE(Application::IsQuitting());
    PressBack();
    EXPECT_TRUE(Application::IsQuitting());
}

// The card is shown once. It leads to the ceremony, whose end lets the player go where they like.
TEST_F(FirstFlow, GoesFromTheGownToTheCeremony) {
    ASSERT_TRUE(Arrives("CoverPage"));
    driver.Step(30);
    Player::Tap("Start/Pulse/Button");
    ASSERT_TRUE(Arrives("Map"));
    Player::Tap("GownDesign/Touch");
    ASSERT_TRUE(Arrives("GownDesign"));
    Player::Wait(1.5f);
    // The plainest gown.
    for (const char* button :
         {"Next", "Items/Grid/gowndesign_top_001_color_001", "Categories/Grid/Bottom",
          "Items/Grid/gowndesign_bottom_001_color_001", "Next", "Items/Grid/gowndesign_001_001",
          "Next", "Next", "Next"}) {
        // Each name is looked up when its turn comes, as the next list may not exist until the tap
        // before has taken effect. The order therefore matters.
        Player::Tap(button);
        Player::Wait(1);
    }
    ASSERT_TRUE(Arrives("Dress_Bridegroom"));
    Player::Tap("Back");
    ASSERT_TRUE(Arrives("Map"));
    driver.Step(30);
    // Driver::Find sees active objects only, so the hidden child is reached through its parent.
    EXPECT_FALSE(Driver::Find("Buttons").GetTransform().Find("Later")->GetObject().IsActive());
    Player::Tap("DailyGiftCard/Buttons/Go");
    ASSERT_TRUE(Arrives("WeddingCeremony"));
    ASSERT_TRUE(Enters(GameSceneID::Map));
    driver.Step(30);
    EXPECT_FALSE(World::Find("DailyGiftCard"));
    EXPECT_TRUE(FNBehavior::FirstFlowFinished());
}

// In the first scene of a run, too, the map comes to rest where all of it can be seen.
TEST_F(FirstFlow, StartsOnTheWholeMap) {
    ASSERT_TRUE(Arrives("CoverPage"));
    // With no last scene and the level loaded directly, past EnterScene, the map starts as if
    // nothing had come before it.
    GameData::Instance().lastSceneId = GameSceneID::None;
    Levels::Load("Map");
    driver.Step(2);
    const Transform& map = Driver::Find("Canvas_UI/Map").GetTransform();
    // After two frames the map must still be enlarged, which shows that the movement has begun at
    // all. A second later it must be exactly at rest, not just near it.
    EXPECT_GT(map.GetLocalScale().x, 1.5f);
    driver.Step(30);
    EXPECT_EQ(map.GetLocalScale(), glm::vec3(1));
    EXPECT_EQ(map.GetLocalPosition(), glm::vec3(0));
}

TEST_F(FirstFlow, LetsNobodyKissAlone) {
    ASSERT_TRUE(Arrives("CoverPage"));
    const auto couple =
        GameMainController::SceneManagerRoot()->GetComponentsInChildren<FNCharacterAnimation>();
    ASSERT_EQ(couple.size(), 2u);
    const AnimationPtr& kiss = GameData::Instance().CA_Coverpage_Kiss;
    int kisses = 0;
    // One minute of game time. The touches come at frames 400, 900 and 1400 and go to the first,
    // the second and again the first of the couple.
    for (int frame = 0; frame < 30 * 60; ++frame) {
        // Now and then somebody touches one of them, at first in the middle of a kiss.
        if (frame % 500 == 400) couple[frame / 500 % 2]->PlayTouch(CharacterPart::Head);
        driver.Step();
        const bool first = couple[0]->CurrAnimData() == kiss;
        // Compared after every frame, so not even one frame of a lone kiss gets through.
        ASSERT_EQ(first, couple[1]->CurrAnimData() == kiss) << "frame " << frame;
        kisses += first;
    }
    // A couple that never kisses would pass the loop, too.
    EXPECT_GT(kisses, 0);
}
