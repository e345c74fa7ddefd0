#include <gtest/gtest.h>

#include "driver/Driver.h"
#include "engine/object/Levels.h"
#include "engine/object/World.h"
#include "engine/resource/Files.h"
#include "engine/routine/Clock.h"
#include "game/analytics/FNBehavior.h"
#include "game/scenes/GameMainController.h"
#include "game/scenes/SceneSwitchControl.h"
#include "support/Player.h"
#include "wedding/album/CharacterSnapshotControl.h"
#include "wedding/ceremony/CeremonyStage.h"
#include "wedding/ceremony/WeddingCeremonySceneManager.h"

using namespace engine;
using namespace game;

namespace {

class Ceremony : public testing::Test {
protected:
    void SetUp() override {
        ASSERT_TRUE(Arrives("CoverPage"));
        GameMainController::EnterScene(GameSceneID::WeddingCeremony);
        ASSERT_TRUE(Arrives("WeddingCeremony"));
    }
    bool Arrives(const std::string& level) {
        return driver.Until([&] {
            const Ref<GameMainController> controller = GameMainController::Instance();
            return Levels::CurrentName() == level && controller && controller->GetTouchEnable() &&
                   !GameMainController::CurrentSwitch();
        });
    }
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
    static std::size_t Ornaments(const char* tag) {
        return World::FindByTag(tag)->GetTransform().ChildCount();
    }

    Driver driver;
};

}  // namespace

TEST_F(Ceremony, LeadsFromTheVenueToTheStarsAndHome) {
    const std::string page = CharacterSnapshotControl::WeddingBookSnapPath(GameSceneID::Spa);
    Files::Write(page, "picture");
    ASSERT_TRUE(Reaches(WeddingState::a_VenueDesign));
    ASSERT_TRUE(Shows("Canvas_Venue"));
    Player::Tap("Arches_001/Cell");
    Player::Tap("Arches_002/Cell");
    Player::Wait(0.2f);
    EXPECT_EQ(Ornaments("wedding_venue_arches"), 1u);
    Player::Tap("Arches_002/Cell");
    Player::Wait(0.2f);
    EXPECT_EQ(Ornaments("wedding_venue_arches"), 0u);
    Player::Tap("b_AislePetals");
    Player::Wait(0.2f);
    Player::Tap("AislePetals_002/Cell");
    Player::Tap("Canvas_Venue/Root/Next");

    ASSERT_TRUE(Reaches(WeddingState::b_FlowerGirlDU));
    ASSERT_TRUE(Shows("Canvas_FollowGirl"));
    Player::Tap("Canvas_FollowGirl/Root/Next");
    Player::Wait(2);
    EXPECT_TRUE(Reaches(WeddingState::b_FlowerGirlDU)) << "She has no dress yet.";
    Player::Tap("Dress2");
    Player::Tap("Canvas_FollowGirl/Root/Next");

    ASSERT_TRUE(Reaches(WeddingState::d_RingSelect));
    EXPECT_EQ(Ornaments("wedding_venue_aislepetals"), 1u);
    ASSERT_TRUE(Shows("ring_001"));
    Player::Tap("Ring3");
    Player::Tap("Canvas_SelectRing/Root/Next");
    ASSERT_TRUE(Reaches(WeddingState::e_Animation2));
    const auto ring = World::FindComponent<BindRingOnBride>();
    ASSERT_TRUE(ring);
    EXPECT_EQ(ring->GetTransform().GetParent()->GetName(), "Point Ring");

    ASSERT_TRUE(Reaches(WeddingState::f_CurCake));
    ASSERT_TRUE(Shows("Canvas_Shot"));
    Player::Tap("Shutter");
    Player::Wait(0.2f);
    EXPECT_EQ(Clock::TimeScale(), 0);
    Player::Tap("Photo/Frame/Close");
    EXPECT_EQ(Clock::TimeScale(), 1);

    ASSERT_TRUE(Reaches(WeddingState::h_Scoring));
    EXPECT_FALSE(Files::Read(page));
    ASSERT_TRUE(Shows("Wedding_Score"));
    Player::Wait(4);
    Player::Tap("Wedding_Score/Window/Close");
    ASSERT_TRUE(Arrives("Map"));
    EXPECT_TRUE(FNBehavior::FirstFlowFinished());
    EXPECT_FALSE(World::FindComponent<BindRingOnBride>(true));
    EXPECT_EQ(Console::Count(LineKind::Exception) + Console::Count(LineKind::Critical) +
                  Console::Count(LineKind::Error),
              0)
        << driver.Console().Text();
}

// Whoever leaves while a picture stands still doesn't take the stopped clock along.
TEST_F(Ceremony, CanBeLeftWhileTheClockStands) {
    Clock::SetTimeScale(0);
    GameMainController::EnterScene(GameSceneID::Map);
    ASSERT_TRUE(Arrives("Map"));
    EXPECT_EQ(Clock::TimeScale(), 1);
    EXPECT_TRUE(FNBehavior::FirstFlowFinished());
}
