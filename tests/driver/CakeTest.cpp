/*
 * Plays the making of a wedding cake, from the choice of its shape to the photo, and checks the
 * cake after each step. The fixture enters the scene; Carry, TakeOff and Next then act as the
 * player's finger, while the Count helpers look at the components and textures of the current
 * cake. The steps follow a fixed order of shape, frosting, pattern, ribbon, topper and decoration,
 * and each call of Next moves on by one, with the photo after the last. Further tests go
 * backwards, save the photo with and without room for it, and try all items without a finger.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>

#include "album/CharacterSnapshotControl.h"
#include "album/WeddingScoreData.h"
#include "driver/Driver.h"
#include "engine/device/Application.h"
#include "engine/device/Console.h"
#include "engine/object/Levels.h"
#include "engine/object/World.h"
#include "engine/render/Renderer.h"
#include "engine/resource/Files.h"
#include "engine/ui/Canvas.h"
#include "game/progress/SceneStepControl.h"
#include "game/scenes/GameMainController.h"
#include "game/texts/GameLocalization.h"
#include "support/Player.h"
#include "wedding/cake/CakeColorControl.h"
#include "wedding/cake/CakeControl.h"
#include "wedding/cake/CakeData.h"
#include "wedding/cake/CakeDecorationCollider.h"
#include "wedding/cake/CakeItemButton.h"
#include "wedding/cake/CakePattenControl.h"
#include "wedding/cake/CakePattenItem.h"
#include "wedding/cake/CakeRibbonControl.h"
#include "wedding/cake/CakeRibbonTag.h"
#include "wedding/cake/CakeUIControl.h"

using namespace engine;
using namespace game;

namespace {

namespace fs = std::filesystem;
using testing::ElementsAre;
using testing::MatchesRegex;

class CakeKitchen : public testing::Test {
protected:
    // The ASSERT macros return from their function and can't stand in a constructor, so the one
    // for the scene is in Enter. A failure there ends Enter alone, and the test body still runs.
    CakeKitchen() {
        driver.Arrives("CoverPage");
        Enter();
    }
    void Enter() {
        ASSERT_TRUE(driver.Enters(GameSceneID::Cakedesign));
        driver.Step(40);
    }
    // Carries an entry of the list over these places, counted from the middle of the cake in
    // units of the canvas.
    void Carry(const std::string& item, const std::vector<glm::vec2>& way) {
        // Pixels for one unit of the canvas. On a screen twice as high as Canvas::Height this is
        // 2, and pixel 600 becomes 300, so the places in the tests hold for any screen size.
        const float unit = static_cast<float>(Application::ScreenHeight()) / Canvas::Height;
        const glm::vec2 cake = Player::Place("CakeCenter").pixel / unit;
        glm::vec2 place = Player::Place(item).pixel / unit;
        Player::PutDown(item);
        for (const glm::vec2& goal : way) {
            // Every leg is cut into eight equal moves, so that the item passes over what lies
            // between. From x 100 to x 180 the finger goes by way of 110, 120 and so on; the
            // eighth move lands exactly on the goal.
            for (int step = 1; step <= 8; ++step)
                Player::MoveTo(place + (cake + goal - place) * (static_cast<float>(step) / 8));
            // The next leg begins where this one ended, with the finger still down. One call can
            // so cover several tiers in a single stroke.
            place = cake + goal;
        }
        Player::Lift();
        driver.Step(40);
    }
    // Takes something off the cake, at a place counted the same way.
    void TakeOff(const glm::vec2& place) {
        const float unit = static_cast<float>(Application::ScreenHeight()) / Canvas::Height;
        const glm::vec2 cake = Player::Place("CakeCenter").pixel / unit;
        // The drag ends 400 units left of the middle, where there is no cake any more. Whatever
        // was picked up is dropped there and must vanish.
        Player::Drag(cake + place, cake + glm::vec2(-400, 0));
        driver.Step(5);
    }
    void Next() {
        Player::Tap("Canvas_UI/Next");
        driver.Step(60);
    }
    // Looked up anew at every call, since another visit brings another cake. Whoever needs a
    // certain cake beyond its scene has to keep the Ref.
    static Ref<CakeControl> Cake() { return CakeData::CakeUI->Cake(); }
    template <class T>
    static std::size_t CountOnCake() {
        // Inactive objects are left out, so this counts what can be seen. A cake that waits hidden
        // for the ceremony gives 0.
        return Cake()->GetComponentsInChildren<T>().size();
    }
    // Pixels that aren't clear any more.
    static bool IsPainted(const Component& surface) {
        // One pixel with some alpha is enough, so this tells whether a surface was touched at all,
        // not how well it is covered.
        const auto material = surface.GetComponent<Renderer>()->GetSharedMaterial();
        for (const Color32& pixel : material->GetTexture("_MainTex")->GetPixels())
            if (pixel.a > 0) return true;
        return false;
    }
    template <class T>
    static int CountPainted() {
        int count = 0;
        for (const auto& surface : Cake()->GetComponentsInChildren<T>())
            count += IsPainted(*surface);
        return count;
    }

    Driver driver;
};

}  // namespace

TEST_F(CakeKitchen, MakesACakeForTheCeremony) {
    Player::Tap("Shape_002");
    EXPECT_EQ(Cake()->ShapeIndex(), 2);
    Carry("Shape_001", {{0, -50}});
    EXPECT_EQ(Cake()->ShapeIndex(), 1);
    // Set directly, because the rest of the test needs three tiers and the shapes below 5 have
    // one.
    Cake()->SetItemInfo({CakeCategory::Shape, 5});

    Next();
    EXPECT_EQ(CountPainted<CakeColorControl>(), 0);
    // One goal for each of the three tiers. A tier and its slice are separate surfaces, hence 3 *
    // 2 = 6 painted ones.
    Carry("Frosting_002", {{-40, -170}, {90, -50}, {20, 100}});
    // Each tier, with its slice.
    EXPECT_EQ(CountPainted<CakeColorControl>(), 6);

    Next();
    Carry("Patten_101", {{120, -50}});
    EXPECT_GT(CountPainted<CakePattenItem>(), 0);
    // The eraser goes to and fro between -100 and 0 and so passes over -50, where the pattern was
    // put.
    Carry("Patten_000", {{120, -100}, {120, 0}, {120, -100}});
    EXPECT_EQ(CountPainted<CakePattenItem>(), 0) << "the eraser";

    Next();
    // From here on the thumb that holds the tablet rests on the glass.
    Player::PutDown(glm::vec2(30, 400), 1);
    Player::Wait(1);
    Carry("Ribbon_003", {{10, -170}, {10, 140}});
    EXPECT_EQ(CountOnCake<CakeRibbonTag>(), 3u);
    // The same stroke the other way, with another ribbon. Each tier holds one ribbon, so the new
    // ones replace the old: the count stays 3 and all must carry index 1.
    Carry("Ribbon_001", {{10, 140}, {10, -170}});
    EXPECT_EQ(CountOnCake<CakeRibbonTag>(), 3u) << "one around each tier";
    for (const auto& ribbon : Cake()->GetComponentsInChildren<CakeRibbonTag>())
        EXPECT_EQ(ribbon->index, 1) << ribbon->layer;
    TakeOff({10, -214});
    EXPECT_EQ(CountOnCake<CakeRibbonTag>(), 2u);
    // The ribbon around the lowest tier was just taken off. This stroke fills that gap, and the
    // total returns from 2 to 3.
    Carry("Ribbon_001", {{10, 0}, {10, -170}});
    EXPECT_EQ(CountOnCake<CakeRibbonTag>(), 3u);

    Next();
    Carry("Topper_002", {{20, 120}});
    EXPECT_EQ(Cake()->TopIndex(), 2);

    Next();
    Carry("Decoration3d_001", {{20, -50}});
    EXPECT_EQ(CountOnCake<CakeDecorationCollider>(), 1u);
    // The decoration is gripped at another place than where the finger let it go, since it hangs a
    // little beside the finger while it is carried.
    TakeOff({0, -20});
    EXPECT_EQ(CountOnCake<CakeDecorationCollider>(), 0u);
    Carry("Decoration3d_001", {{20, -50}});
    Carry("Decoration3d_002", {{-450, 20}});
    EXPECT_EQ(CountOnCake<CakeDecorationCollider>(), 1u) << "beside the cake it is gone";
    const auto steps =
        GameMainController::SceneManagerRoot()->GetComponentInChildren<SceneStepControl>();
    // Steps are counted from 0, so the sixth one, the decorations, is 5.
    EXPECT_EQ(steps->CurStep(), 5);

    Next();
    driver.Step(60);
    // Kept before the scene is left, to prove below that the ceremony gets this very cake and not
    // a copy.
    const Ref<CakeControl> cake = Cake();
    Player::Tap("Cake_Shot/Window/Next/Button");
    ASSERT_TRUE(driver.Until([] { return Levels::CurrentName() != "CakeDesign"; }));
    EXPECT_FLOAT_EQ(WeddingScoreData::Instance().GetProgress(GameSceneID::Cakedesign), 1);
    EXPECT_TRUE(fs::exists(CharacterSnapshotControl::WeddingBookSnapPath(GameSceneID::Cakedesign)));
    EXPECT_EQ(CakeData::Instance().Cake(), cake);
    EXPECT_EQ(cake->GetComponentsInChildren<CakeRibbonTag>().size(), 0u) << "it waits unseen";
    // With true the search includes inactive objects. The ribbons are still there, merely hidden
    // together with the cake.
    EXPECT_EQ(cake->GetComponentsInChildren<CakeRibbonTag>(true).size(), 3u);

    // The next visit begins a new one, which is lost when the player leaves early.
    ASSERT_TRUE(driver.Until([] { return !GameMainController::CurrentSwitch(); }));
    Enter();
    // The Ref turns empty when its object is destroyed, so this shows that the new visit has
    // removed the old cake.
    EXPECT_FALSE(cake);
    Player::Tap("Canvas_UI/Back");
    ASSERT_TRUE(driver.Arrives("Map"));
    EXPECT_FALSE(CakeData::Instance().Cake());
    EXPECT_EQ(Console::Count(LineKind::Exception), 0) << driver.Console().Text();
}

TEST_F(CakeKitchen, KeepsDecorationsWhereTheyWerePut) {
    for (int step = 0; step < 5; ++step) Next();
    // The finger is over the slice both times, but what it carries lies a little beside it.
    Carry("Decoration3d_001", {{0, -60}});
    Carry("Decoration3d_002", {{40, -110}});
    // The slice is cut out of the cake later, so a decoration has to belong to it or to the rest.
    // Being below the slice in the tree of objects decides that, by where the decoration lies and
    // not by where the finger is.
    const Transform& slice = Cake()->CakePiect()->GetTransform();
    const auto place = [](const char* decoration) -> Transform& {
        return Driver::Find(decoration).GetTransform();
    };
    EXPECT_FALSE(place("cakedesign_decoration_3d_001").IsBelow(slice));
    EXPECT_TRUE(place("cakedesign_decoration_3d_002").IsBelow(slice));

    // Taps pick a decoration up and put it down again without a move. Compared exactly, as even a
    // tiny shift for each tap would add up.
    const glm::vec3 before = place("cakedesign_decoration_3d_002").GetPosition();
    for (int tap = 0; tap < 4; ++tap) Player::Tap("cakedesign_decoration_3d_002");
    EXPECT_EQ(place("cakedesign_decoration_3d_002").GetPosition(), before);

    // Cherries are also taken up between their stems.
    Player::Drag("Decoration3d_004", "Decoration3d_001");
    Player::Drag("Decoration3d_007", "Decoration3d_004");
    Carry("Decoration3d_009", {{-80, -60}});
    // An empty object that marks a spot within the cherries, so that Drag has something to aim at.
    // It hangs on the decoration and follows its place and turn.
    SceneObject::Create("Gap", &place("cakedesign_decoration_3d_009"))
        .GetTransform()
        .SetLocalPosition({0, -0.014f, 0.012f});
    Player::Drag("Gap", "Canvas_UI/Back");
    EXPECT_FALSE(World::Find("cakedesign_decoration_3d_009"));
}

TEST_F(CakeKitchen, GoesBackStepByStep) {
    const CakeCategory steps[] = {CakeCategory::Shape,  CakeCategory::Frosting,
                                  CakeCategory::Patten, CakeCategory::Ribbon,
                                  CakeCategory::Topper, CakeCategory::Decoration3d};
    // Each pattern in four colours, and what takes them off.
    const int patterns = 4 * CakeData::Instance().GetCount(CakeCategory::Patten) + 1;
    // In the order of the steps above. With 10 patterns there would be 4 * 10 + 1 = 41 entries in
    // the third list.
    const std::size_t sizes[] = {8, 8, static_cast<std::size_t>(patterns), 7, 6, 9};
    for (int i = 0; i < 6; ++i) {
        EXPECT_EQ(CakeData::CurCategory(), steps[i]);
        EXPECT_EQ(CakeData::CakeUI->GetComponentsInChildren<CakeItemButton>().size(), sizes[i]);
        if (i < 5) Next();
    }
    Carry("Decoration3d_003", {{20, -50}});
    const auto back = [&] {
        Player::Tap("Previous");
        driver.Step(60);
        return CakeData::CurCategory();
    };
    EXPECT_EQ(back(), CakeCategory::Decoration3d) << "at first it only takes the last step back";
    // After the decoration is undone, each tap goes back one step, from the topper at 4 to the
    // shape at 0, where the button itself disappears.
    for (int i = 4; i >= 0; --i) EXPECT_EQ(back(), steps[i]);
    EXPECT_FALSE(World::Find("Previous"));
    EXPECT_EQ(Console::Count(LineKind::Error), 0) << driver.Console().Text();
}

// The photo goes to the player's own pictures; then the way leads on as without that.
TEST_F(CakeKitchen, LetsThePlayerKeepThePhoto) {
    // Five calls lead from the shape to the decorations, and the sixth to the photo.
    for (int step = 0; step < 6; ++step) Next();
    driver.Step(60);
    Player::Tap("Cake_Shot/Window/Save");
    ASSERT_TRUE(driver.Arrives("Spa"));
    std::vector<std::string> kept;
    // The order of the folders matters, since ElementsAre compares by position: first the numbered
    // copy among the player's pictures, then the plain one in the cache. Any further picture would
    // fail the test too.
    for (const char* folder : {"pictures", "cache"})
        for (const auto& file : fs::recursive_directory_iterator(driver.Files() / folder))
            if (file.path().extension() == ".png") kept.push_back(file.path().filename().string());
    EXPECT_THAT(kept,
                ElementsAre(MatchesRegex("wedding_cake_shot_[0-9]+.png"), "wedding_cake_shot.png"));
}

TEST_F(CakeKitchen, GoesOnWhenThereIsNoRoomForThePhoto) {
    for (int step = 0; step < 6; ++step) Next();
    driver.Step(60);
    // The folder must go first, as a file can't take its name while it exists. With a plain file
    // in its place nothing can be written below it, and saving the photo fails.
    fs::remove_all(driver.Files() / "cache");
    Files::Write(driver.Files() / "cache", "no folder");
    Player::Tap("Cake_Shot/Window/Save");
    driver.Step(2);
    EXPECT_TRUE(Player::Reads(GameLocalization::Get("txt_prompt_info_share_photo_album_failed")));
    EXPECT_TRUE(driver.Arrives("Spa"));
}

// What the ceremony has when nobody made a cake; and everything fits on each of them.
TEST_F(CakeKitchen, HasAllThatAnyCakeCanTake) {
    for (int shape = 1; shape <= 8; ++shape) {
        Cake()->SetShape(shape);
        Cake()->SetColor(shape);
        for (int topper = 1; topper <= 6; ++topper) Cake()->SetTopper(topper);
        // Shapes 1 to 4 have one tier and 5 to 8 have three, so 2 or 6 surfaces are painted. The
        // toppers have no check of their own; a missing one would show among the errors at the
        // end.
        driver.Step();
        // Each tier, with its slice.
        EXPECT_EQ(CountPainted<CakeColorControl>(), shape < 5 ? 2 : 6) << shape;
        // All seven ribbons are tried on each tier, and each takes the place of the one before.
        // What remains is one for each tier.
        for (int tier = 1; tier <= (shape < 5 ? 1 : 3); ++tier)
            for (int ribbon = 1; ribbon <= 7; ++ribbon)
                Cake()->RibbonControl()->AddRibbon(tier, ribbon);
        EXPECT_EQ(CountOnCake<CakeRibbonTag>(), shape < 5 ? 1u : 3u) << shape;
    }
    const auto patterns = Cake()->PattenControl();
    patterns->Init();
    CakePaintKit& side = Cake()->GetComponentInChildren<CakePattenItem>()->MainPaintKit();
    // Clear pixels and nearly black ones don't count: 30 in each channel makes 90 and fails, 40 in
    // each makes 120 and passes.
    const auto isColored = [](const Color32& pixel) {
        return pixel.a > 0 && pixel.r + pixel.g + pixel.b > 100;
    };
    for (int design = 1; design <= CakeData::Instance().GetCount(CakeCategory::Patten); ++design)
        for (int color = 1; color <= 4; ++color) {
            // Design and colour share one number, so design 3 in colour 2 is 302. It is the same
            // numbering as in the entries of the list, where Patten_101 is the first design in its
            // first colour.
            patterns->SetPattenIndex(design * 100 + color);
            side.PaintProcess({0.5f, 0.5f});
            EXPECT_TRUE(std::ranges::any_of(side.TargetTexture()->GetPixels(), isColored))
                << design << ", " << color;
        }
    EXPECT_EQ(Console::Count(LineKind::Error) + Console::Count(LineKind::Exception), 0)
        << driver.Console().Text();
}
