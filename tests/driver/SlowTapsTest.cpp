/*
 * Taps the same spot again after a pause and checks that the second tap doesn't set off something
 * the child didn't mean. One session goes through the map, the cake, the gown design, the dressing
 * room, the wedding camera and a result popup. Each part enters its scene or opens its screen,
 * waits for it to settle, taps slowly and looks at the state that is left. The order matters at
 * the end, where the popup must leave the dressing room as the current level.
 */
#include <gtest/gtest.h>

#include "driver/Driver.h"
#include "engine/object/Levels.h"
#include "engine/object/World.h"
#include "engine/render/Texture.h"
#include "engine/resource/Files.h"
#include "engine/routine/Clock.h"
#include "game/record/GameRecordStateModel.h"
#include "game/scenes/GameMainController.h"
#include "game/utilities/GameServices.h"
#include "support/Player.h"
#include "wardrobe/dressup/DressPlayerItemButton.h"
#include "wardrobe/gowndesign/GownDesignSceneManage.h"
#include "wardrobe/gowns/GownDesignData.h"
#include "wedding/cake/CakeData.h"
#include "wedding/ceremony/WeddingShotScreenControl.h"

using namespace engine;
using namespace game;

namespace {

// The place is made once per call, so each tap lands on the same spot even if the first has
// changed what lies there. The pause also follows the last tap, which gives its effect time to
// show.
void TapSlowly(const Player::Place& place, int taps = 2, float pause = 0.8f) {
    while (taps-- > 0) {
        Player::Tap(place);
        Player::Wait(pause);
    }
}

}  // namespace

// A small child's next tap meets what the first one has brought under the finger.
TEST(SlowTaps, CountOnce) {
    Driver driver;
    ASSERT_TRUE(driver.Arrives("CoverPage"));
    for (const char* step : {"InvitationCardShown", "first_guide_step_001_finished",
                             "first_guide_step_002_finished", "first_guide_step_003_finished"})
        GameMainController::Record()->SetData(step, true);

    ASSERT_TRUE(driver.Enters(GameSceneID::Map));
    TapSlowly("TopRight/Album");
    EXPECT_TRUE(World::Find("WeddingBookPopup"));

    ASSERT_TRUE(driver.Enters(GameSceneID::Cakedesign));
    Player::Wait(1);
    TapSlowly("Canvas_UI/Next");
    // Two taps, one step forward.
    EXPECT_EQ(CakeData::CurCategory(), CakeCategory::Frosting);
    Player::Wait(1);
    // One step past the frosting, so that a double tap on "Previous" has somewhere to go back to.
    // Ending at the frosting again means that it counted once.
    Player::Tap("Canvas_UI/Next");
    Player::Wait(1);
    TapSlowly("Previous");
    EXPECT_EQ(CakeData::CurCategory(), CakeCategory::Frosting);
    // But whoever goes on tapping gets on.
    Player::Wait(1);
    // With a tap every 0.7 s there is room for about five. The time limit ends the loop if the
    // cake stays at its step.
    const double start = Clock::RealTime();
    while (CakeData::CurCategory() != CakeCategory::Ribbon && Clock::RealTime() < start + 3)
        TapSlowly("Canvas_UI/Next", 1, 0.7f);
    EXPECT_EQ(CakeData::CurCategory(), CakeCategory::Ribbon);

    ASSERT_TRUE(driver.Enters(GameSceneID::GownDesign));
    Player::Wait(1);
    // Goes straight to the corsage without working through the earlier steps.
    FindGameService<GownDesignStepUIControlSignal>()->Dispatch(GownDesignStepType::Corsage);
    Player::Wait(1);
    TapSlowly("Previous");
    EXPECT_EQ(World::FindComponent<GownDesignSceneManage>()->stepType, GownDesignStepType::Corsage)
        << "She is behind the fabrics.";

    GownDesignData& gowns = GownDesignData::Instance();
    const auto part = [](DressCategory category) {
        return FNDressItemData(DressType::GownDesign, category, 1, 1);
    };
    const GownDesignDressData gown(part(DressCategory::Top), part(DressCategory::Bottom), {}, {},
                                   {}, 1, 1, 1);
    // The icon is written before the design is added, and both before the scene that shows its
    // card.
    Files::Write(gown.GetIconPath(), Texture(8, 8, Color32(), true).EncodePng());
    ASSERT_TRUE(gowns.AddDesignData(gown));
    ASSERT_TRUE(driver.Enters(GameSceneID::Dress_Bride));
    Player::Wait(1);
    Player::Tap("DressPanel/Categories/Grid/PlayerDesign");
    Player::Wait(1);
    const auto card = World::FindComponent<DressPlayerItemButton>();
    ASSERT_TRUE(card);
    // The card's button is turned into a place before the first tap, so the second hits the same
    // point whatever has come up there.
    TapSlowly(card->GetTransform().Find("Delete")->GetObject());
    // The design is still there after both taps.
    EXPECT_EQ(gowns.dressDataList.size(), 1u);

    const auto shutter = WeddingScreenBaseControl::Open<WeddingShotScreenControl>(
        WeddingShotScreenControl::Template);
    TapSlowly("Shutter");
    // The second tap has neither closed the picture nor ended the shooting.
    EXPECT_TRUE(shutter->IsShoting());
    // Its cross is elsewhere on the screen: also the quickest child gets the next picture.
    Player::Tap("Photo/Frame/Close");
    EXPECT_FALSE(shutter->IsShoting());
    Player::Tap("Shutter");
    EXPECT_TRUE(shutter->IsShoting());
    Player::Tap("Photo/Frame/Close");
    EXPECT_FALSE(shutter->IsShoting());
    // Taken away so that it doesn't lie over the popup that comes next.
    shutter->GetObject().Destroy();

    GameMainController::Instance()->ShowPopup("cover_result");
    Player::Wait(3);
    TapSlowly("cover_result/Ok", 3);
    // Three taps on "Ok" have brought the next choice but haven't answered it, and the level below
    // is unchanged.
    EXPECT_TRUE(World::Find("cover_result/Save"));
    EXPECT_EQ(Levels::CurrentName(), "Dress_Bride");
}
