/*
 * Plays the wedding ceremony as a player would, through taps and drags, and checks which objects
 * stand in the world after each stage. The fixture starts at the cover page and offers helpers
 * that run frames until a scene state, an object or a stopped clock turns up. The long test walks
 * the states in order, and what is chosen early has to come back later, so its steps can't be
 * swapped. The shorter tests cover leaving early, the player's own cake, the served slices and the
 * files behind the choices.
 */
#include <gtest/gtest.h>

#include <filesystem>

#include "album/CharacterSnapshotControl.h"
#include "driver/Driver.h"
#include "engine/object/Levels.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "engine/resource/Files.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Unsaved.h"
#include "engine/routine/Clock.h"
#include "engine/routine/FrameLoop.h"
#include "game/analytics/FNBehavior.h"
#include "game/scenes/GameMainController.h"
#include "game/texts/GameLocalization.h"
#include "game/utilities/FNLoad.h"
#include "support/Player.h"
#include "wedding/cake/CakeControl.h"
#include "wedding/cake/CakeData.h"
#include "wedding/cake/CakeItemInfo.h"
#include "wedding/ceremony/BindRingOnBride.h"
#include "wedding/ceremony/FlowerGirlScreenControl.h"
#include "wedding/ceremony/SelectRingScreenControl.h"
#include "wedding/ceremony/VenueCategory.h"
#include "wedding/ceremony/WeddingBindCake.h"
#include "wedding/ceremony/WeddingCeremonySceneManager.h"

using namespace engine;
using namespace game;

namespace {

class Ceremony : public testing::Test {
protected:
    void SetUp() override { ASSERT_TRUE(driver.Arrives("CoverPage")); }
    // Looks the manager up anew at each poll, so it can be called before the scene has made one. A
    // state that is reached already counts at once, so a test that expects no change has to wait
    // first.
    bool Reaches(WeddingState state) {
        return driver.Until(
            [&] {
                const auto wedding = World::FindComponent<WeddingCeremonySceneManager>();
                return wedding && wedding->SceneState() == state;
            },
            60);
    }
    // Something is there, and has come to rest.
    bool Shows(const std::string& object) {
        const bool shows = driver.Until([&] { return !!World::Find(object); });
        Player::Wait(1.2f);
        return shows;
    }
    // The cake waits to be cut, and time with it.
    bool WaitsForCut() {
        return driver.Until([] { return Clock::TimeScale() == 0; });
    }
    // From the middle of the cake to the end of an arrow.
    static bool Cuts(const char* guide) {
        Player::Drag("Canvas_UI", fmt::format("CutGuides/{}/End", guide));
        return Clock::TimeScale() == 1;
    }
    // A running total, so a test can take it after a failure that it caused itself and compare
    // against that later.
    static int Troubles() {
        return Console::Count(LineKind::Exception) + Console::Count(LineKind::Critical) +
               Console::Count(LineKind::Error);
    }

    Driver driver;
};

}  // namespace

TEST_F(Ceremony, LeadsFromTheVenueToTheStarsAndHome) {
    const std::string page = CharacterSnapshotControl::WeddingBookSnapPath(GameSceneID::Spa);
    Files::Write(page, "picture");
    // A newer one waits for room meanwhile.
    bool hasRoom = false;
    // The writer sees hasRoom by reference. As long as that is false it returns false without
    // touching the file, and the older "picture" stays. Setting the variable near the end of the
    // test changes what the same writer does.
    Unsaved::Add(page, [&](const std::string& path) {
        return hasRoom && Files::Write(path, "newer picture");
    });
    Player::Wait(1);
    Player::Tap("GenericDialog/Window/Buttons/GenericDialogButton");
    Player::Wait(1);
    ASSERT_TRUE(driver.Enters(GameSceneID::WeddingCeremony));
    ASSERT_TRUE(Reaches(WeddingState::a_VenueDesign));
    ASSERT_TRUE(Shows("Canvas_Venue"));
    EXPECT_FALSE(World::Find("Canvas_UI/Next")) << "It would skip what is going on.";
    // Two arches in quick succession: the second has to replace the first, not stand beside it.
    Player::Tap("Arches_001/Cell");
    Player::Tap("Arches_002/Cell");
    Player::Wait(0.2f);
    EXPECT_FALSE(World::Find("archway_001"));
    EXPECT_TRUE(World::Find("archway_002"));
    Player::Wait(0.3f);
    // This comes 0.2 + 0.3 = 0.5 after the last tap on the same arch, and now takes it away
    // instead of choosing it.
    Player::Tap("Arches_002/Cell");
    Player::Wait(0.2f);
    EXPECT_FALSE(World::Find("archway_002"));
    Player::Tap("b_AislePetals");
    Player::Wait(0.2f);
    // This choice is checked much later, when the ring stage has to show carpet_002.
    Player::Tap("AislePetals_002/Cell");
    Player::Tap("Canvas_Venue/Root/Next");

    ASSERT_TRUE(Reaches(WeddingState::b_FlowerGirlDU));
    ASSERT_TRUE(Shows("Canvas_FollowGirl"));
    Player::Tap("Canvas_FollowGirl/Root/Next");
    // Reaches would be content at once with the old state, so a wrong step forward gets time to
    // happen first.
    Player::Wait(2);
    EXPECT_TRUE(Reaches(WeddingState::b_FlowerGirlDU)) << "She has no dress yet.";
    EXPECT_TRUE(World::Find("Canvas_UI/Back"));
    Player::Tap("Dress2");
    Player::Tap("Canvas_FollowGirl/Root/Next");

    // A film in which a stray tap ends nothing, short enough for a child.
    ASSERT_TRUE(Reaches(WeddingState::c_Animation1));
    // Taken as the film begins; the time until the ring appears is measured against it.
    const double start = Clock::Time();
    EXPECT_FALSE(World::Find("Canvas_UI/Back"));
    // Also with the longest frames the flower girl is there until the camera leaves her.
    const auto girl = World::FindComponent<FlowerGirlScreenControl>()->flowerGirlCtrl;
    bool isThere = false;  // when the frame is drawn
    // Noted during the layout of each frame, so after the loop isThere tells of the last frame
    // that ran, the one in which the guests' shot turned up. Asking after the loop instead could
    // miss that she was gone while the frame was made.
    FrameLoop::Add(FrameStep::Layout, [&] { isThere = !!girl; });
    while (!World::Find("Shots/Guests") && Clock::Time() < start + 20) FrameLoop::Step(0.1, false);
    EXPECT_TRUE(isThere);
    ASSERT_TRUE(Reaches(WeddingState::d_RingSelect));
    EXPECT_TRUE(World::Find("carpet_002"));
    // Box and ring are awaited one after the other, so the check between them falls into the time
    // when the box is there without its ring.
    ASSERT_TRUE(driver.Until([] { return !!World::Find("ringbox_show"); }));
    EXPECT_FALSE(World::Find("ring_001")) << "The box opens first.";
    ASSERT_TRUE(driver.Until([] { return !!World::Find("ring_001"); }));
    // 23 covers the film and the opening of the box together; the loop above gives the film alone
    // at most about 20.
    EXPECT_LT(Clock::Time() - start, 23);
    EXPECT_TRUE(World::Find("Canvas_UI/Back"));
    Player::Wait(1.2f);
    Player::Tap("Ring3");
    Player::Tap("Canvas_SelectRing/Root/Next");
    ASSERT_TRUE(Reaches(WeddingState::e_Animation2));
    const auto ring = World::FindComponent<BindRingOnBride>();
    ASSERT_TRUE(ring);
    // The ring has to hang on the bride's own point, or it would stay behind when she moves.
    EXPECT_EQ(ring->GetTransform().GetParent()->GetName(), "Point Ring");

    ASSERT_TRUE(Reaches(WeddingState::f_CurCake));
    ASSERT_TRUE(WaitsForCut());
    // The same way as Cuts, but from the arrow's end back to the middle. The clock must go on
    // standing, as the cut hasn't been made.
    Player::Drag("CutGuides/Left/End", "Canvas_UI");
    EXPECT_EQ(Clock::TimeScale(), 0) << "The wrong way.";
    // A thumb that rests on the glass is no knife, and keeps none away.
    Player::PutDown(glm::vec2(60, 300), 1);
    EXPECT_TRUE(Cuts("Left"));
    Player::Lift(1);
    // Each of the two cuts stops the clock anew, so the second has to wait for its own stop.
    ASSERT_TRUE(WaitsForCut());
    EXPECT_TRUE(Cuts("Right"));

    ASSERT_TRUE(Shows("Canvas_Shot"));
    const auto tap = [](const char* button) {
        Player::Tap(button);
        Player::Wait(1);
    };
    tap("Shutter");
    // The picture on show holds the clock at 0, and closing it lets the clock run again.
    EXPECT_EQ(Clock::TimeScale(), 0);
    tap("Photo/Frame/Close");
    EXPECT_EQ(Clock::TimeScale(), 1);
    // Without room for it she is told, and goes on.
    EXPECT_EQ(Troubles(), 0) << driver.Console().Text();
    const std::filesystem::path cache = driver.Files() / "cache", away = driver.Files() / "away";
    std::filesystem::rename(cache, away);
    // A plain file now bears the folder's name, so nothing can be written below it and the save
    // has to fail.
    Files::Write(cache, "no folder");
    tap("Shutter");
    tap("Photo/Frame/Save");
    EXPECT_TRUE(Player::Reads(GameLocalization::Get("txt_prompt_info_share_photo_album_failed")));
    EXPECT_EQ(Clock::TimeScale(), 1);
    // The file must go first, as a folder can't be renamed onto a plain file.
    std::filesystem::remove(cache);
    std::filesystem::rename(away, cache);
    // What the failed save has logged is counted in here. From now on nothing may be added, which
    // the last line of the test checks.
    const int expected = Troubles();
    tap("Shutter");
    tap("Photo/Frame/Save");
    EXPECT_EQ(Clock::TimeScale(), 1);
    // The variable has to be set, as a path can't be made from a null pointer.
    const std::filesystem::path pictures = std::getenv("XDG_PICTURES_DIR");
    EXPECT_FALSE(std::filesystem::is_empty(pictures / "Wedding Day"));

    ASSERT_TRUE(Reaches(WeddingState::h_Scoring));
    // First the room, then the retry. Otherwise the writer would refuse again, and the missing
    // file would prove nothing about whether it had been dropped.
    hasRoom = true;
    Unsaved::Retry();
    EXPECT_FALSE(Files::Read(page)) << "It would be in the next wedding's album.";
    EXPECT_FALSE(World::FindComponent<CakeControl>(true)) << "It was eaten.";
    ASSERT_TRUE(Shows("Wedding_Score"));
    Player::Wait(4);
    Player::Tap("Wedding_Score/Window/Close");
    ASSERT_TRUE(driver.Arrives("Map"));
    EXPECT_TRUE(FNBehavior::FirstFlowFinished());
    EXPECT_FALSE(World::FindComponent<BindRingOnBride>(true));
    EXPECT_EQ(Troubles(), expected) << driver.Console().Text();
}

// Whoever leaves while a picture stands still doesn't take the stopped clock along.
TEST_F(Ceremony, CanBeLeftWhileTheClockStands) {
    ASSERT_TRUE(driver.Enters(GameSceneID::WeddingCeremony));
    Clock::SetTimeScale(0);
    GameMainController::EnterScene(GameSceneID::Map);
    ASSERT_TRUE(driver.Arrives("Map"));
    EXPECT_EQ(Clock::TimeScale(), 1);
    // The first flow counts as finished although no stage of the ceremony was played to its end.
    EXPECT_TRUE(FNBehavior::FirstFlowFinished());
}

TEST_F(Ceremony, HasTheCakeThatThePlayerMade) {
    const auto cake = FNLoad::Load<CakeControl>("SceneCakeControl", nullptr);
    cake->SetShape(3);
    CakeData::Instance().SetCake(cake);
    ASSERT_TRUE(driver.Enters(GameSceneID::WeddingCeremony));
    // Exactly one: the scene has to take the cake from CakeData and not put another beside it.
    EXPECT_EQ(World::FindComponents<CakeControl>(true).size(), 1u);
    ASSERT_TRUE(cake);
    EXPECT_EQ(cake->GetTransform().GetAngles(), glm::vec3(0, 280, 0))
        << "Its slice looks to the couple.";
    ASSERT_TRUE(driver.Enters(GameSceneID::Map));
    // The reference turns empty once the cake is gone, and CakeData must not hold on to it either.
    EXPECT_FALSE(cake);
    EXPECT_FALSE(CakeData::Instance().Cake());
}

// What lay higher would hang in the air before their faces.
TEST_F(Ceremony, ServesTheLowestTierWithItsDecorations) {
    const auto cake = FNLoad::Load<CakeControl>("SceneCakeControl", nullptr);
    cake->SetShape(5);
    Transform& slice = cake->CakePiect()->GetTransform();
    const std::string rose = CakeItemInfo::GetDecorationName(1);
    // One decoration low and one high on the same slice; the heights are what tells them apart
    // afterwards.
    for (const float height : {0.1f, 0.25f})
        FNLoad::LoadSceneObject(rose, &slice, glm::vec3(0, height, 0.2f));
    const auto plates = FNLoad::Load<WeddingBindCake>("eatcake", nullptr);
    plates->BindCake(slice.GetObject());
    // Copies are found by name without the part up to the first slash. A name without a slash is
    // kept whole, since npos + 1 wraps round to 0.
    std::vector<float> heights;
    for (const auto& part : plates->GetComponentsInChildren<Transform>())
        if (part->GetName() == rose.substr(rose.find('/') + 1))
            heights.push_back(part->GetLocalPosition().y);
    // Four copies, all from 0.1; one from 0.25 would change both the count and the values. The
    // round brackets matter, as braces would make a list of the two numbers 4 and 0.1.
    EXPECT_EQ(heights, std::vector<float>(4, 0.1f));
}

TEST_F(Ceremony, HasAllThatItOffers) {
    using Venue = VenueCategoryExtensions;
    std::vector<std::string> models;
    EachEnumValue<VenueCategory>([&](VenueCategory category, std::string_view) {
        // Items are numbered from 1, so the count itself is the last valid index.
        for (int index = 1; index <= Venue::Count(category); ++index) {
            const std::string picture = "sprite/" + Venue::UISpritePath(category, index);
            EXPECT_TRUE(Resources::Exists(picture, typeid(Sprite))) << picture;
            // Music has a picture to choose it by, but nothing to set up in the venue.
            if (category == VenueCategory::d_Musics) continue;
            models.push_back(Venue::ModelPerfabPath(category, index));
            models.push_back(Venue::EffectPerfabPath(category, index));
            models.push_back(Venue::MaskPerfabPath(category, index));
        }
    });
    EachEnumValue<FlowerGirlDressTypes>([&](FlowerGirlDressTypes dress, std::string_view) {
        models.push_back(FlowerGirlDressTypesExtensions::DressPerfabsPath(dress));
    });
    EachEnumValue<RingItemTypes>([&](RingItemTypes ring, std::string_view) {
        if (ring == RingItemTypes::None) return;
        for (const bool real : {false, true})
            models.push_back(RingItemTypesExtensions::RingPerfabsPath(ring, real));
    });
    // 19 venue items with three templates each, 5 dresses and 6 rings in two forms: 57 + 5 + 12 =
    // 74. Without this sum, an enumeration that came up short would pass unnoticed.
    EXPECT_EQ(models.size(), 19u * 3 + 5 + 6 * 2);
    for (const std::string& model : models)
        EXPECT_TRUE(Resources::Exists(model, typeid(Template))) << model;
}
