/*
 * Plays the dressing rooms of bride and groom by finger and compares what the lists show with what
 * the characters wear. A tap on a category swaps the list and locks touch for a while, a tap on a
 * cell dresses the character, and new items fill the progress bar, whose present ends the visit.
 * Several tests act on purpose in the middle of such a change, and these tap the category
 * directly, as the helper waits until the change is over. Entering a scene or restarting replaces
 * the objects, so characters and cells are looked up again afterwards.
 */
#include <gtest/gtest.h>

#include <set>

#include "album/WeddingScoreData.h"
#include "characters/FNCharacterManager.h"
#include "driver/Driver.h"
#include "engine/input/Input.h"
#include "engine/object/Levels.h"
#include "engine/object/World.h"
#include "engine/render/Camera.h"
#include "game/progress/GameProcessBarManager.h"
#include "game/progress/SceneSendGift.h"
#include "game/record/GameRecordStateModel.h"
#include "game/scenes/GameMainController.h"
#include "support/Player.h"
#include "wardrobe/dressup/DressColorButton.h"
#include "wardrobe/dressup/DressItemButton.h"

using namespace engine;
using namespace game;

namespace {

using enum DressCategory;

constexpr const char* Items = "DressPanel/Items/Grid";

// A child in front of the panel.
class DressUp : public testing::Test {
protected:
    bool Arrives(const std::string& level) { return driver.Arrives(level); }
    // Waits also when the scene wasn't reached, and returns what the driver said before the wait.
    bool Enters(GameSceneID scene) {
        const bool arrives = driver.Enters(scene);
        // The first list is on its way.
        Player::Wait(1);
        return arrives;
    }
    // The button bears the name of the enum value, so Gloves leads to
    // DressPanel/Categories/Grid/Gloves. Touch is locked while the list changes, and a tap without
    // the wait could be lost.
    static void Open(DressCategory category) {
        Player::Tap("DressPanel/Categories/Grid/" + std::string(EnumName(category)));
        Player::Wait(1);
    }
    // In the order of the list.
    static std::vector<Ref<DressItemButton>> Cells() {
        // Asks the grid anew at each call. Call it again after Open, as the old cells belong to
        // the old list.
        return Driver::Find(Items).GetComponentsInChildren<DressItemButton>();
    }
    static bool IsMarked(const DressItemButton& cell) {
        return cell.GetTransform().Find("Selected")->GetObject().IsActive();
    }
    // Colours that can be tapped.
    static std::vector<Ref<DressColorButton>> Colors() {
        return Driver::Find("DressPanel/Colors").GetComponentsInChildren<DressColorButton>();
    }
    static FNCharacterManager& Characters() { return *World::FindComponent<FNCharacterManager>(); }
    // Null when the character isn't in the scene. The tests use the result without asking, so they
    // have to enter a scene with that character first.
    static Ref<FNCharacterControl> Find(GameCharacterID id) {
        for (const auto& character : World::FindComponents<FNCharacterControl>())
            if (character->CharacterID == id) return character;
        return nullptr;
    }

    Driver driver;
};

}  // namespace

TEST_F(DressUp, KeepsWhatWasPutOn) {
    const struct {
        GameSceneID scene;
        GameCharacterID character, other;
        DressCategory category;
    } cases[] = {
        {GameSceneID::Dress_Bride, GameCharacterID::Bridge, GameCharacterID::Bridgroom, Gloves},
        {GameSceneID::Dress_Groom, GameCharacterID::Bridgroom, GameCharacterID::Bridge, Suit},
    };
    ASSERT_TRUE(Arrives("CoverPage"));
    for (const auto& one : cases) {
        SCOPED_TRACE(EnumName(one.character));
        // The one who isn't dressed here must come out of the visit and the restart unchanged.
        const auto others = Characters().GetDressData(one.other);
        ASSERT_TRUE(Enters(one.scene));
        Open(one.category);
        const Ref<DressItemButton> cell = Cells().at(1);
        // A copy, since its colour is changed below to make the item that is expected next.
        FNDressItemData item = cell->ItemData();
        Player::Tap(cell->GetObject());
        // Finds the character at each call, so it can be used again after the restart.
        const auto worn = [&] { return Find(one.character)->Dress()->GetDressItem(one.category); };
        EXPECT_EQ(worn(), item);
        EXPECT_TRUE(IsMarked(*cell));

        ASSERT_EQ(Colors().size(), 4u);
        // Has to differ from the colour just put on. Colours count from 1 and buttons from 0, so
        // button 2 is colour 3; for an item of colour 3, button 1 with colour 2 is taken instead.
        const Ref<DressColorButton> color = Colors().at(item.colorIndex == 3 ? 1 : 2);
        item.colorIndex = color->ItemData().colorIndex;
        Player::Tap(color->GetObject());
        EXPECT_EQ(worn(), item);

        driver.Restart();
        ASSERT_TRUE(Arrives("CoverPage"));
        EXPECT_EQ(Characters().GetDressData(one.other), others);
        ASSERT_TRUE(Enters(one.scene));
        // Read after the restart, so it was stored, and in the colour chosen last.
        EXPECT_EQ(worn(), item);
    }
}

TEST_F(DressUp, OffersEveryItemOnceInEachColour) {
    ASSERT_TRUE(Arrives("CoverPage"));
    ASSERT_TRUE(Enters(GameSceneID::Dress_Groom));
    // The order in which the list shows the items; there is no 4.
    const std::vector<int> order = {1, 2, 3, 5, 6, 7};
    const auto cells = Cells();
    ASSERT_EQ(cells.size(), 4 * order.size());
    std::set<std::string> names;
    for (std::size_t i = 0; i < cells.size(); ++i) {
        const FNDressItemData& item = cells[i]->ItemData();
        // The six items repeat for each of the four colours: cells 0 and 6 both hold item 1, cell
        // 23 holds item 7.
        EXPECT_EQ(item.itemIndex, order[i % order.size()]);
        names.insert(item.GetDressItemName());
    }
    // A set drops duplicates, so 24 names for 24 cells mean that no item comes twice in the same
    // colour.
    EXPECT_EQ(names.size(), cells.size());
}

TEST_F(DressUp, PutsTheFirstDressBackWhenTheWornOneIsTakenOff) {
    ASSERT_TRUE(Arrives("CoverPage"));
    ASSERT_TRUE(Enters(GameSceneID::Dress_Bride));
    const Ref<DressItemButton> cell = Cells().at(2);
    Player::Tap(cell->GetObject());
    // A child's double tap is one.
    Player::Tap(cell->GetObject());
    EXPECT_TRUE(IsMarked(*cell));
    // Long enough for the next tap to count as a new one, which takes the dress off.
    Player::Wait(0.5f);
    Player::Tap(cell->GetObject());
    EXPECT_FALSE(IsMarked(*cell));
    // Item 1 in colour 1, which she wears whenever no other dress is chosen.
    const FNDressItemData first(DressType::Bridge, Dress, 1, 1);
    EXPECT_EQ(Find(GameCharacterID::Bridge)->Dress()->GetDressItem(Dress), first);
    // Exactly the cell of the first dress may be marked, so the list has to follow what she really
    // wears.
    for (const auto& one : Cells()) EXPECT_EQ(IsMarked(*one), one->ItemData() == first);
}

TEST_F(DressUp, LetsADressComeAlongWithTheFinger) {
    ASSERT_TRUE(Arrives("CoverPage"));
    ASSERT_TRUE(Enters(GameSceneID::Dress_Bride));
    const Ref<DressItemButton> cell = Cells().at(1);
    const glm::vec3 place = cell->GetTransform().GetPosition();
    // The way from where the cell lay at first, in world units, while the finger is moved in
    // pixels.
    const auto moved = [&] { return cell->GetTransform().GetPosition() - place; };
    Player::Place finger = cell->GetObject();
    Player::PutDown(finger);
    // Ten steps of 20 pixels, 200 to the left and across the list, which pulls the cell out of it.
    for (int i = 0; i < 10; ++i) {
        finger.pixel.x -= 20;
        Player::MoveTo(finger);
    }
    EXPECT_LT(moved().x, -1);
    Player::Lift();
    Player::Wait(1);
    // Let go, the cell has to glide back to its place; a small rest from the movement is allowed.
    EXPECT_LT(glm::length(moved()), 0.001f);
    EXPECT_FALSE(IsMarked(*cell)) << "She has put it on.";

    // Along the list it scrolls, also under a finger that slants and trembles.
    finger = cell->GetObject();
    const glm::vec2 start = finger.pixel;
    Player::PutDown(finger);
    for (int i = 0; i < 20; ++i) {
        // Each step goes 4 to the side, and every other one also 12 along the list: 80 and 120
        // pixels in all. Single steps point purely sideways, so a decision made on one step alone
        // would pull the dress out.
        finger.pixel += i % 2 ? glm::vec2(-4, 0) : glm::vec2(-4, 12);
        Player::MoveTo(finger);
    }
    Player::Lift();
    Player::Wait(1);
    // The list has moved with the finger, and the cell within it hasn't gone sideways.
    EXPECT_GT(Player::Place(cell->GetObject()).pixel.y, start.y + 50);
    EXPECT_NEAR(moved().x, 0, 0.001f);
}

TEST_F(DressUp, GivesTheTouchBackWhenTheSceneEndsWhileAListChanges) {
    ASSERT_TRUE(Arrives("CoverPage"));
    ASSERT_TRUE(Enters(GameSceneID::Dress_Bride));
    Player::Tap("DressPanel/Categories/Grid/Veil");
    // Two frames in, the list is still changing and holds the touch lock.
    driver.Step(2);
    EXPECT_FALSE(GameMainController::Instance()->GetTouchEnable());
    Driver::Find("DressPanel").Destroy();
    driver.Step();
    // The panel is gone and can't finish its change, so it has to release the lock as it ends.
    EXPECT_TRUE(GameMainController::Instance()->GetTouchEnable());

    ASSERT_TRUE(Enters(GameSceneID::Dress_Groom));
    Player::Tap("DressPanel/Categories/Grid/Tie");
    driver.Step(2);
    GameMainController::EnterScene(GameSceneID::Map);
    driver.Step(10);
    // The lock now belongs to the change of scene. The panel's end must not open touch before the
    // next scene is there.
    EXPECT_FALSE(GameMainController::Instance()->GetTouchEnable()) << "The switch is running.";
    EXPECT_TRUE(Arrives("Map"));
}

// Nobody heard of a finger that came down while the list changed and touch was locked.
TEST_F(DressUp, LeavesTheBrideToFingersBesideTheList) {
    ASSERT_TRUE(Arrives("CoverPage"));
    ASSERT_TRUE(Enters(GameSceneID::Dress_Bride));
    const Transform& bride = Find(GameCharacterID::Bridge)->GetTransform();
    const Transform& camera = Camera::Main()->GetTransform();
    const glm::quat faces = bride.GetRotation();
    // Shows first that a drag beside the list does turn her; otherwise the checks below would pass
    // for nothing.
    Player::Drag(glm::vec2(200, 400), glm::vec2(300, 400));
    EXPECT_NE(bride.GetRotation(), faces);

    const Player::Place list = "DressPanel/Items";
    for (const bool pinches : {false, true}) {
        SCOPED_TRACE(pinches);
        // Kept between the calls of move, so the fingers go on from where they were.
        float way = 0;
        const auto move = [&](int frames) {
            while (frames-- > 0) {
                Player::Place left = list, right = list;
                // The way grows first and is then subtracted. Both places start from the list in
                // each frame, so the finger is 12 pixels away after 4 frames, 147 after 45 more
                // and 207 at the end.
                left.pixel.x -= way += 3;
                right.pixel += glm::vec2(way, 60);
                Player::MoveTo(left);
                if (pinches) Player::MoveTo(right, 1);
            }
        };
        // Each round needs a category that isn't open yet, or no list would change and touch
        // wouldn't be locked.
        Player::Tap("DressPanel/Categories/Grid/" + std::string(pinches ? "Gloves" : "Veil"));
        Player::PutDown(list);
        if (pinches) Player::PutDown(list, 1);
        move(4);
        // Makes sure that the fingers really came down during the lock.
        ASSERT_FALSE(GameMainController::Instance()->GetTouchEnable());
        // Until the bride and the camera have turned to the new list.
        move(45);
        ASSERT_TRUE(GameMainController::Instance()->GetTouchEnable());
        // Taken after the turn to the new list, so any further change could come just from the
        // fingers.
        const glm::quat turned = bride.GetRotation();
        const glm::vec3 seenFrom = camera.GetPosition();
        move(20);
        EXPECT_EQ(bride.GetRotation(), turned);
        EXPECT_EQ(camera.GetPosition(), seenFrom);
        Player::Lift();
        if (pinches) Player::Lift(1);
    }
}

TEST_F(DressUp, GoesOnWhenTheProgressIsFull) {
    ASSERT_TRUE(Arrives("CoverPage"));
    ASSERT_TRUE(Enters(GameSceneID::Dress_Bride));
    for (DressCategory category : {Dress, Veil}) {
        Open(category);
        // Four different cells in each of two categories, eight items in all, are enough to fill
        // the bar.
        for (std::size_t i = 1; i <= 4; ++i) Player::Tap(Cells().at(i)->GetObject());
    }
    ASSERT_TRUE(driver.Until([] { return Player::Reads("100/100"); }, 60));
    Player::Wait(1);
    Open(Gloves);
    const Ref<DressItemButton> cell = Cells().at(1);
    Player::Tap(cell->GetObject());
    EXPECT_EQ(Find(GameCharacterID::Bridge)->Dress()->GetDressItem(Gloves), cell->ItemData());
}

// In the middle of the first flow, which goes on from the map.
TEST_F(DressUp, EndsByThePresentOfTheFullBar) {
    const std::string present = "GiftProgressBar/End";
    // Counts the running shows, so a second one set off by another tap would be seen as well.
    const auto gifts = [] { return World::FindComponents<SceneSendGift>().size(); };
    ASSERT_TRUE(Arrives("CoverPage"));
    GameMainController::Record()->SetData("first_guide_step_001_finished", true);
    ASSERT_TRUE(Enters(GameSceneID::Dress_Groom));
    Player::Tap(present);
    EXPECT_EQ(gifts(), 0u) << "The bar is empty.";
    for (DressCategory category : {Hair, Suit, Tie, Shoes}) {
        Open(category);
        for (std::size_t i = 1; i <= 3; ++i) Player::Tap(Cells().at(i)->GetObject());
    }
    ASSERT_TRUE(driver.Until([] { return Player::Reads("100/100"); }, 60));
    // Compared by size at the end, as the hair is still changed below: items may differ, but none
    // may be missing.
    const auto worn = Find(GameCharacterID::Bridgroom)->Dress()->GetDressData();

    // Stars fall past it and wait beside it, and a thumb rests on the next button.
    Player::PutDown("Next", 1);
    Open(Hair);
    Player::Tap(Cells().at(5)->GetObject());
    Player::Tap(Cells().at(0)->GetObject());
    ASSERT_TRUE(driver.Until([] { return !!World::FindComponent<GameMoveStar>(); }, 3));
    // For 20 frames the topmost thing at the present's place has to be the present itself,
    // compared by address. A star lying over it would swallow the tap.
    for (int frame = 0; frame < 20; ++frame) {
        driver.Step();
        EXPECT_EQ(Player::Under(present), &Driver::Find(present));
    }
    Player::Tap(present);
    EXPECT_EQ(gifts(), 1u);
    // The show is running already, and a second tap must not start another.
    Player::Tap(present);
    EXPECT_EQ(gifts(), 1u);
    // The thumb on the next button is lifted while the show runs, which mustn't disturb the way to
    // the map.
    Player::Lift(1);
    ASSERT_TRUE(Arrives("Map"));
    driver.Step(30);
    EXPECT_EQ(gifts(), 0u);
    EXPECT_TRUE(World::Find("DailyGiftCard"));
    EXPECT_GT(WeddingScoreData::Instance().GetProgress(GameSceneID::Dress_Groom), 0.7f);
    EXPECT_EQ(Characters().GetDressData(GameCharacterID::Bridgroom).size(), worn.size());

    // The next visit begins with an empty bar, and the back key needn't wait for the show's end.
    ASSERT_TRUE(Enters(GameSceneID::Dress_Bride));
    Player::Tap(present);
    EXPECT_EQ(gifts(), 0u);
    // Filled directly, as this part is about leaving and not about how the bar fills.
    World::FindComponent<GameProcessBarManager>()->SetValue(100);
    Player::Tap(present);
    EXPECT_EQ(gifts(), 1u);
    Input::Press(Key::Escape);
    driver.Step();
    ASSERT_TRUE(Arrives("Map"));
    // Time enough for the show that was cut short to have ended; its end must not switch the scene
    // once more.
    Player::Wait(5);
    EXPECT_EQ(Levels::CurrentName(), "Map");
}

TEST_F(DressUp, ShowsTheShoesUnderALongGown) {
    // Gown and long veil have to be hidden and shown together, so each call checks that as well as
    // answering for the gown.
    const auto showsGown = [] {
        const Ref<FNCharacterDress> dress = Find(GameCharacterID::Bridge)->Dress();
        const bool shows = dress->GetDressObject(Dress)->IsActive();
        EXPECT_EQ(dress->GetDressObject(Veil)->IsActive(), shows) << "A long veil hides them, too.";
        return shows;
    };
    ASSERT_TRUE(Arrives("CoverPage"));
    ASSERT_TRUE(Enters(GameSceneID::Dress_Bride));
    // Put on directly and not by tapping, so that a long veil is there from the start.
    Find(GameCharacterID::Bridge)->Dress()->AddDress({DressType::Bridge, Veil, 3, 1});
    Player::Tap(Cells().at(1)->GetObject());
    Player::Wait(1);
    // Another one than she wears.
    const auto swatch =
        Colors().at(static_cast<std::size_t>(Cells().at(1)->ItemData().colorIndex % 5));
    // The place is kept, because the same spot is tapped again after the list has changed. The
    // swatch is the one after the worn colour: colour 2 gives button 2, which is colour 3, and
    // colour 5 gives 5 % 5 = 0, the first.
    const Player::Place color = swatch->GetObject();
    Open(Shoes);
    Player::Wait(0.7f);
    EXPECT_FALSE(showsGown());
    Player::Tap(color);
    EXPECT_FALSE(showsGown()) << "Another colour of the gown covers the shoes.";
    Open(Veil);
    Player::Wait(0.4f);
    // The spot where the gown's colour was. With the veils open, a tap there must leave the gown
    // as it is.
    Player::Tap(color);
    EXPECT_EQ(Find(GameCharacterID::Bridge)->Dress()->GetDressItem(Dress), swatch->ItemData())
        << "The gown's colours stay away.";
    Open(Shoes);
    Player::Wait(0.7f);
    // The gown is back before anybody sees more than feet, and when the scene is left.
    Player::Drag(glm::vec2(400, 400), glm::vec2(400, 300));
    EXPECT_TRUE(showsGown());
    Player::Tap(Cells().at(1)->GetObject());
    Player::Wait(0.7f);
    EXPECT_FALSE(showsGown()) << "It covers the next shoes.";
    Open(Veil);
    // The veils bring the gown back and the shoes hide it again, so the scene is left while it is
    // hidden. It must not be stored that way, as the next visit shows.
    Player::Tap("DressPanel/Categories/Grid/Shoes");
    Player::Wait(1.1f);
    GameMainController::EnterScene(GameSceneID::Map);
    ASSERT_TRUE(Arrives("Map"));
    ASSERT_TRUE(Enters(GameSceneID::Dress_Bride));
    EXPECT_TRUE(showsGown());
}
