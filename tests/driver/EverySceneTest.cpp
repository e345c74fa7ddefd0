#include <gtest/gtest.h>

#include "driver/Driver.h"
#include "engine/object/Levels.h"
#include "engine/object/World.h"

using namespace game;

namespace {

// Every scene that the map can lead to and that has a level.
std::vector<GameSceneID> Scenes() {
    std::vector<GameSceneID> scenes;
    for (const GameSceneID scene :
         {GameSceneID::Map, GameSceneID::GownDesign, GameSceneID::Dress_Bride,
          GameSceneID::Dress_Groom, GameSceneID::FaceMorph, GameSceneID::HairSalon,
          GameSceneID::MakeUp, GameSceneID::Spa, GameSceneID::CoverShoot, GameSceneID::Cakedesign,
          GameSceneID::WeddingCeremony, GameSceneID::CoverPage})
        if (Levels::Exists(GameSceneIDExtensions::GetSceneName(scene))) scenes.push_back(scene);
    return scenes;
}

}  // namespace

// Whoever plays for long must not pay for it: nothing that belongs to a scene stays behind.
TEST(EveryScene, LeavesNothingBehind) {
    Driver driver;
    ASSERT_TRUE(driver.Arrives("CoverPage"));
    std::vector<std::size_t> counts;
    for (int round = 0; round < 3; ++round) {
        for (const GameSceneID scene : Scenes()) {
            ASSERT_TRUE(driver.Enters(scene)) << GameSceneIDExtensions::GetSceneName(scene);
            driver.Step(30);
        }
        counts.push_back(World::ObjectCount());
    }
    EXPECT_EQ(counts[1], counts[2]);
    EXPECT_EQ(Console::Count(LineKind::Exception) + Console::Count(LineKind::Critical), 0)
        << driver.Console().Text();
}
