/*
 * Plays the gown studio from the measures to the finished gown and follows that gown into the
 * wardrobe, across restarts, a full disk and outfits arriving from elsewhere. The fixture's
 * helpers tap the real lists and buttons. ChoosesFabric goes through the measures and the shape
 * and leaves the test at the fabric list; from there each Next leads on to the corsage, the belt
 * and the finale. Results are read from the bride's current dress and from GownDesignData, which
 * holds the gown in work and the list of kept ones.
 */
#include <gtest/gtest.h>

#include <cmath>
#include <filesystem>
#include <optional>

#include "album/WeddingScoreData.h"
#include "characters/FNCharacterManager.h"
#include "driver/Driver.h"
#include "engine/device/Application.h"
#include "engine/input/Input.h"
#include "engine/object/Levels.h"
#include "engine/object/World.h"
#include "engine/render/Camera.h"
#include "engine/resource/Preferences.h"
#include "engine/resource/Unsaved.h"
#include "engine/routine/Clock.h"
#include "game/progress/SceneStepControl.h"
#include "game/record/GameRecordStateModel.h"
#include "game/scenes/FNSceneBase.h"
#include "game/scenes/GameMainController.h"
#include "game/utilities/GameServices.h"
#include "support/FullDisk.h"
#include "support/Player.h"
#include "wardrobe/dressup/DressPlayerItemButton.h"
#include "wardrobe/gowndesign/GownDesignFabricButton.h"
#include "wardrobe/gowndesign/GownDesignItemButton.h"
#include "wardrobe/gowndesign/GownDesignSceneManage.h"
#include "wardrobe/gowns/GownDesignData.h"

using namespace engine;
using namespace game;

namespace {

using enum DressCategory;
using Step = GownDesignStepType;

// The shape step has a panel with several categories, the later steps have one with a single list,
// and the third path belongs to the dressing scenes.
constexpr const char* Parts = "DoublePanel/Panel/Items/Grid";
constexpr const char* Wardrobe = "DressPanel/Items/Grid";
constexpr const char* Single = "SinglePanel/Panel/Items/Grid";

// A child in the gown studio.
class GownDesign : public testing::Test {
protected:
    // Waits a second after the tap so that the next panel is there. Choose doesn't wait, which
    // lets a test look at the very moment after a choice.
    static void Tap(const char* button) {
        Player::Tap(button);
        Player::Wait(1);
    }
    static void Choose(const char* list, std::size_t index) {
        // The index counts from 0 while item numbers count from 1: child 4 of the tops is item 5.
        Player::Tap(World::Find(list)->GetTransform().GetChild(index).GetObject());
    }
    static Ref<FNCharacterDress> Dress() {
        return World::FindComponent<FNCharacterManager>()->MainCharacter->Dress();
    }
    // The cloth of her top: which fabric, and its tint.
    static std::pair<float, Color> Cloth() {
        // Read from the material that is drawn, not from the saved data, so a gown put on again
        // can be compared with how it looked when it was made.
        const Ref<SceneObject> top = Dress()->GetDressObject(Top);
        const auto material = top->GetComponentInChildren<SkinnedMeshRenderer>()->GetMaterial();
        return {material->GetFloat("Input_Selection"), material->GetColor()};
    }
    // How far she stands from the middle of her podium, in pixels.
    static float BesideHerPodium() {
        const Transform& bride =
            World::FindComponent<FNCharacterManager>()->MainCharacter->GetTransform();
        // Both places are compared as screen pixels, and only sideways. The sign is dropped, so it
        // doesn't matter on which side she stands.
        return std::abs(Camera::Main()->WorldToScreen(bride.GetPosition()).x -
                        Player::Place("Backdrop/Canvas/Stage").pixel.x);
    }
    static bool CanGoOn() { return World::FindComponent<GownDesignSceneManage>()->canClick; }
    // Past the measures, to the shape of the gown.
    bool SkipsMeasures() {
        Player::Wait(1.5f);
        Tap("Next");
        // True once the measuring points are gone, which tells that the step was really left.
        return !World::Find("Points");
    }
    // Begins a gown, up to its fabric.
    bool ChoosesFabric(std::size_t fabric) {
        // Gives false when the studio doesn't open or the measures stay, so that callers can stop
        // at once with an assertion.
        if (!driver.Enters(GameSceneID::GownDesign) || !SkipsMeasures()) return false;
        ChooseShape();
        Player::Wait(0.5f);
        Tap("Next");
        Choose(Single, fabric);
        return true;
    }
    // Chooses top 5 and skirt 3, the numbers the tests look for later. The panel is left showing
    // the skirts.
    void ChooseShape() {
        Choose(Parts, 4);
        Tap("DoublePanel/Panel/Categories/Grid/Bottom");
        Choose(Parts, 2);
    }

    Driver driver;
};

}  // namespace

TEST_F(GownDesign, LeadsFromTheFirstMeasureToAGownThatStays) {
    ASSERT_TRUE(driver.Arrives("CoverPage"));
    ASSERT_TRUE(driver.Enters(GameSceneID::GownDesign));
    Player::Wait(1.5f);
    for (const char* point : {"Shoulders", "Bust", "Hips", "Torso", "Skirt"}) {
        SCOPED_TRACE(point);
        Player::Drag("Tape", std::string("Points/") + point);
        Player::Wait(point == std::string("Torso") ? 3 : 2);
    }
    EXPECT_TRUE(Player::Reads("cm"));
    ASSERT_TRUE(driver.Until([] { return !World::Find("Points"); }));
    Player::Wait(1);

    EXPECT_LT(BesideHerPodium(), 20);
    // The shape needs a choice from both lists: after the top alone the way on stays closed, and
    // the skirt opens it.
    EXPECT_FALSE(CanGoOn());
    Choose(Parts, 4);
    Player::Wait(6);
    EXPECT_TRUE(World::Find("UI_Guide/HandClick")) << "Nothing leads to the second list.";
    ChooseShape();
    EXPECT_FALSE(World::Find("UI_Guide/HandClick"));
    EXPECT_TRUE(CanGoOn());
    Tap("Next");
    EXPECT_FALSE(CanGoOn());
    Choose(Single, 2);
    Tap("Next");
    Choose(Single, 1);
    Tap("Next");
    Choose(Single, 3);
    // She was looked at from behind.
    const Transform& bride =
        World::FindComponent<FNCharacterManager>()->MainCharacter->GetTransform();
    const glm::quat front = bride.GetRotation();
    // The drag keeps its height and runs 400 pixels sideways, which turns her. The next step has
    // to undo that turn.
    Player::Drag(glm::vec2(100, 400), glm::vec2(500, 400));
    EXPECT_NE(bride.GetRotation(), front);
    Tap("Next");
    EXPECT_EQ(bride.GetRotation(), front) << "The finale shows her back.";
    EXPECT_LT(BesideHerPodium(), 20);

    // The device goes out in the last pose.
    const GownDesignDressData gown = GownDesignData::Instance().curDress;
    EXPECT_EQ(gown.topItemData, FNDressItemData(DressType::GownDesign, Top, 5, 1));
    EXPECT_EQ(gown.bottomItemData, FNDressItemData(DressType::GownDesign, Bottom, 3, 1));
    // The corsage's number follows the skirt: skirt 3 gives 103. The choice from the list shows in
    // the colour, where child 1 gives 2.
    EXPECT_EQ(gown.corsageItemData, FNDressItemData(DressType::GownDesign, Corsage, 103, 2));
    EXPECT_EQ(gown.beltItemData.itemIndex, 4);
    EXPECT_EQ(std::pair(gown.texID, gown.colorID), std::pair(1, 3));
    driver.Restart();
    ASSERT_TRUE(driver.Arrives("CoverPage"));
    ASSERT_EQ(GownDesignData::Instance().dressDataList, std::vector{gown});
}

TEST_F(GownDesign, GivesTheBrideHerNewGown) {
    ASSERT_TRUE(driver.Arrives("CoverPage"));
    const FNDressItemData veil(DressType::Bridge, Veil, 2, 1);
    Dress()->AddDress(veil);
    const auto characters = World::FindComponent<FNCharacterManager>();
    // Saved before the visit, because the studio takes the veil off and has to find it again, both
    // when she leaves early and when the gown is finished.
    characters->SaveCharacterDress(*characters->MainCharacter);
    // The first visit, left early, counts.
    ASSERT_TRUE(driver.Enters(GameSceneID::GownDesign));
    EXPECT_EQ(Dress()->GetDressItem(Veil), FNDressItemData());
    Player::Tap("Back");
    ASSERT_TRUE(driver.Arrives("Map"));
    EXPECT_EQ(Dress()->GetDressItem(Veil), veil);
    EXPECT_EQ(Dress()->GetDressItem(Top), FNDressItemData());
    EXPECT_EQ(Dress()->GetDressItem(DressCategory::Dress).itemIndex, 1);

    ASSERT_TRUE(ChoosesFabric(2));
    const auto cloth = Cloth();
    // The first Next leaves the fabric and the second the corsage, so the next choice is a belt.
    for (int steps = 0; steps < 2; ++steps) Tap("Next");
    Choose(Single, 3);
    const FNDressItemData belt = Dress()->GetDressItem(Belt);
    EXPECT_GT(belt.itemIndex, 0);
    // A last tap on the list that slides away changes nothing of the finished gown.
    Player::Tap("Next");
    Choose(Single, 2);
    EXPECT_EQ(Dress()->GetDressItem(Belt), belt);
    ASSERT_TRUE(driver.Arrives("Dress_Bride"));
    EXPECT_EQ(WeddingScoreData::Instance().GetProgress(GameSceneID::GownDesign), 1);
    // The finished gown and the veil from before the visit are now worn together.
    EXPECT_EQ(Dress()->GetDressItem(Top).itemIndex, 5);
    EXPECT_EQ(Dress()->GetDressItem(Veil), veil);

    // Her skirt doesn't hide the shoes that are being chosen.
    Player::Wait(1);
    Tap("DressPanel/Categories/Grid/Shoes");
    Player::Wait(1);
    // The skirt is only hidden, not taken off: the gown is still what she wears.
    EXPECT_FALSE(Dress()->GetDressObject(Bottom)->IsActive());

    // Another dress, the gown again, and away with it.
    Tap("DressPanel/Categories/Grid/Dress");
    // A dress and a designed gown exclude each other. Choosing the dress empties the top, and
    // choosing the gown further down empties the dress.
    Choose(Wardrobe, 1);
    EXPECT_EQ(Dress()->GetDressItem(Top), FNDressItemData());
    Tap("DressPanel/Categories/Grid/PlayerDesign");
    Choose(Wardrobe, 1);
    EXPECT_EQ(Dress()->GetDressItem(Top).itemIndex, 5);
    EXPECT_EQ(Cloth(), cloth);
    EXPECT_EQ(Dress()->GetDressItem(DressCategory::Dress), FNDressItemData());
    // The colours of the other dress are still there: a look at it, and back.
    Player::Tap("DressPanel/Colors/Bar/Swatches/Color2");
    EXPECT_EQ(Dress()->GetDressItem(DressCategory::Dress).colorIndex, 2);
    Player::Wait(0.5f);
    Choose(Wardrobe, 1);
    EXPECT_EQ(Dress()->GetDressItem(Top).itemIndex, 5);
    // A child's double tap on it is no wish to throw it away.
    const std::string remove = "DressPanel/Items/Grid/bride_playerdesign_001_color_001/Delete";
    // The same button is tapped twice. Right after the gown was put on the tap is ignored, and a
    // second later it deletes the gown and she is back in dress 1.
    Player::Tap(remove);
    EXPECT_EQ(GownDesignData::Instance().dressDataList.size(), 1u);
    Player::Wait(1);
    Player::Tap(remove);
    EXPECT_EQ(Dress()->GetDressItem(DressCategory::Dress).itemIndex, 1);
    EXPECT_TRUE(GownDesignData::Instance().dressDataList.empty());
    driver.Step();
    // One child of the list isn't a gown and stays when the last gown is gone.
    EXPECT_EQ(World::Find(Wardrobe)->GetTransform().ChildCount(), 1u);
}

// Two of them, of which she wears neither when there is room again.
TEST_F(GownDesign, KeepsGownsThatWaitedForRoom) {
    // A reference, so each check sees the list as it is at that moment. After the restart the test
    // asks Instance() anew.
    const auto& gowns = GownDesignData::Instance().dressDataList;
    // Counts the picture files in the data folder by the beginning of their names, to show that no
    // picture is left without its gown.
    const auto pictures = [&] {
        const auto data = std::filesystem::directory_iterator(Application::Facts().dataFolder);
        return std::count_if(begin(data), end(data), [](const auto& file) {
            return file.path().filename().string().starts_with("playerdesign_");
        });
    };
    // Makes one whole gown with the given fabric; corsage and belt are passed without a choice. It
    // is true only if the expected scene follows.
    const auto design = [&](std::size_t fabric, const char* next) {
        if (!ChoosesFabric(fabric)) return false;
        for (int steps = 0; steps < 3; ++steps) Tap("Next");
        // The frames here run faster than the time that names the pictures.
        Clock::SetNow(Clock::Now() + std::chrono::seconds(2));
        return driver.Arrives(next);
    };
    ASSERT_TRUE(driver.Arrives("CoverPage"));
    auto disk = std::make_optional<FullDisk>();
    // Any write that finds no room brings up the message. This one provokes it early, so that its
    // window is closed before it can cover the studio.
    Preferences::SetInt("veil", 1);
    Player::Wait(1);
    Tap("GenericDialog/Window/Buttons/GenericDialogButton");
    // The first visit to the studio leads on to the groom, later ones to the bride.
    ASSERT_TRUE(design(1, "Dress_Bridegroom"));
    const GownDesignDressData first = GownDesignData::Instance().curDress;
    ASSERT_TRUE(design(2, "Dress_Bride"));
    const GownDesignDressData second = GownDesignData::Instance().curDress;
    // Without room a finished gown isn't listed yet, although it is already the current one.
    EXPECT_TRUE(gowns.empty());

    Tap("DressPanel/Categories/Grid/Dress");
    // She changes into a dress from the wardrobe, so neither gown is on her when saving is tried
    // again.
    Choose(Wardrobe, 1);
    disk.reset();
    Unsaved::Retry();
    // The newest gown comes first, though both were kept in the same moment. As she wears neither,
    // the current gown has to be empty.
    EXPECT_EQ(gowns, (std::vector{second, first}));
    EXPECT_EQ(GownDesignData::Instance().curDress, GownDesignDressData());
    Tap("DressPanel/Categories/Grid/PlayerDesign");
    // Two gowns and the one child that is always there.
    EXPECT_EQ(World::Find(Wardrobe)->GetTransform().ChildCount(), 3u);

    // The next one finds room at once, and is the newest all the same.
    disk.emplace();
    ASSERT_TRUE(design(3, "Dress_Bride"));
    const GownDesignDressData third = GownDesignData::Instance().curDress;
    disk.reset();
    ASSERT_TRUE(design(0, "Dress_Bride"));
    // Expected from newest to oldest: fabrics 0, 3, 2 and 1. The third gown had to wait and the
    // fourth didn't, yet their order is that of their making.
    const std::vector all{GownDesignData::Instance().curDress, third, second, first};
    EXPECT_EQ(gowns, all);

    // One that finds no room until the end leaves nothing behind.
    disk.emplace();
    ASSERT_TRUE(design(3, "Dress_Bride"));
    driver.Restart();
    disk.reset();
    EXPECT_EQ(GownDesignData::Instance().dressDataList, all);
    // Four gowns are kept, so there are four pictures; the fifth gown's picture must have gone
    // with it.
    EXPECT_EQ(pictures(), 4);
}

// The bride's outfit on her other tablet reaches this one at any moment.
TEST_F(GownDesign, OutlastsAnOutfitFromElsewhere) {
    // Stands in for the other tablet. The outfit is put into the record before the signal is sent,
    // so whoever listens finds the new one there.
    const auto receive = [](const std::vector<FNDressItemData>& outfit) {
        DressSave saved;
        saved.Set(GameCharacterID::Bridge, outfit);
        FindGameService<GameRecordStateModel>()->SetData("dress_save", saved.Write());
        FindGameService<SyncStatesSignal>()->Dispatch({GameRecordData().GetStateName()});
    };
    const auto bridal = [](DressCategory category, int number) {
        return FNDressItemData(DressType::Bridge, category, number, 1);
    };
    ASSERT_TRUE(driver.Arrives("CoverPage"));
    ASSERT_TRUE(ChoosesFabric(2));
    receive({bridal(DressCategory::Dress, 3), bridal(Veil, 2), bridal(Shoes, 4)});
    // During the work the shoes are taken over at once and the veil is held back until she leaves
    // the studio. The gown keeps its own top and skirt, whatever dress has arrived.
    EXPECT_EQ(Dress()->GetDressItem(Shoes).itemIndex, 4);
    EXPECT_EQ(Dress()->GetDressItem(Veil), FNDressItemData());
    for (int steps = 0; steps < 3; ++steps) Tap("Next");
    const GownDesignDressData gown = GownDesignData::Instance().curDress;
    EXPECT_EQ(std::pair(gown.topItemData.itemIndex, gown.bottomItemData.itemIndex),
              std::pair(5, 3));
    ASSERT_TRUE(driver.Arrives("Dress_Bridegroom"));
    EXPECT_EQ(Dress()->GetDressItem(Veil).itemIndex, 2);

    // Later it takes her gown off, which she can put on again, or throw away in what she wears now.
    const auto loseGown = [&] {
        // First comes an outfit without any dress, then one with dress 4. Once the gown is thrown
        // away she must stand in 4, not in the 3 that arrived earlier.
        receive({bridal(Veil, 2)});
        receive({bridal(DressCategory::Dress, 4), bridal(Veil, 2)});
        Player::Wait(1);
    };
    ASSERT_TRUE(driver.Enters(GameSceneID::Dress_Bride));
    Player::Wait(1);
    loseGown();
    EXPECT_EQ(Dress()->GetDressItem(Top), FNDressItemData());
    Choose(Wardrobe, 1);
    EXPECT_EQ(Dress()->GetDressItem(Top), gown.topItemData);
    loseGown();
    // She doesn't wear the gown at this moment, so deleting it must leave her clothes alone.
    Player::Tap("DressPanel/Items/Grid/bride_playerdesign_001_color_001/Delete");
    EXPECT_TRUE(GownDesignData::Instance().dressDataList.empty());
    EXPECT_EQ(Dress()->GetDressItem(DressCategory::Dress).itemIndex, 4);
}

TEST_F(GownDesign, TakesThePictureOfABrideWhoStandsStill) {
    ASSERT_TRUE(driver.Arrives("CoverPage"));
    ASSERT_TRUE(ChoosesFabric(0));
    for (int steps = 0; steps < 3; ++steps) Tap("Next");
    const Ref<FNCharacterControl> bride = World::FindComponent<FNCharacterManager>()->MainCharacter;
    // The angle between the way her neck faces and the z axis. A rotation keeps the length of 1,
    // so z is the cosine: 0.5 gives 60 degrees.
    const auto turn = [&] {
        const glm::vec3 front = bride->Bone()->Neck->GetRotation() * glm::vec3(0, 0, 1);
        return glm::degrees(std::acos(front.z));
    };
    // Makes sure that the finale really has her turned away; otherwise the check after leaving
    // would hold by itself.
    EXPECT_GT(turn(), 30);
    // Going back in the middle of the finale has to bring her head to the front within a single
    // step.
    GameMainController::SceneManager()->HandleBackButtonPress();
    driver.Step();
    EXPECT_LT(turn(), 15);
}

TEST_F(GownDesign, FitsTheCorsageWhenTheSkirtIsChangedLater) {
    ASSERT_TRUE(driver.Arrives("CoverPage"));
    ASSERT_TRUE(ChoosesFabric(0));
    Tap("Next");
    Choose(Single, 3);
    EXPECT_EQ(Dress()->GetDressItem(Corsage).itemIndex, 103);
    // The first tap returns to the fabric and the second to the shape, where the corsage is taken
    // off while the skirt can change.
    Tap("Previous");
    Tap("Previous");
    EXPECT_EQ(Dress()->GetDressItem(Corsage), FNDressItemData());
    Choose(Parts, 0);
    Tap("DoublePanel/Panel/Categories/Grid/Sleeve");
    Choose(Parts, 2);
    Tap("Next");
    // Child 0 made it skirt 1, so the corsage chosen as 103 comes back as 101.
    EXPECT_EQ(Dress()->GetDressItem(Corsage).itemIndex, 101);
    EXPECT_TRUE(CanGoOn());
    EXPECT_EQ(World::FindComponent<SceneStepControl>()->CurStep(), 3) << "Sleeves set it back.";
}

TEST_F(GownDesign, GivesTheTouchBackWhenTheToolsGoInMidDrag) {
    ASSERT_TRUE(driver.Arrives("CoverPage"));
    ASSERT_TRUE(driver.Enters(GameSceneID::GownDesign));
    Player::Wait(1.5f);
    Player::PutDown("Tape");
    Player::MoveTo(glm::vec2(500, 400));
    Player::MoveTo(glm::vec2(520, 500));
    EXPECT_FALSE(GameMainController::Instance()->GetTouchEnable());
    // The finger is never lifted, so the end of the drag can't be what gives the touch back.
    // Losing the tools has to do it.
    World::Find("Ruler")->Destroy();
    driver.Step(2);
    EXPECT_TRUE(GameMainController::Instance()->GetTouchEnable());
}
