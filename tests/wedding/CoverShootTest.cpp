/*
 * Checks how two callers share one stream of poses: standby while that is enabled, otherwise a new
 * pose for the first to ask and the same for the second, with three different poses in each round.
 */
#include <gtest/gtest.h>

#include <set>

#include "game/data/GameData.h"
#include "wedding/covershoot/CSAnimationData.h"

using namespace game;

TEST(CoverShoot, GivesEveryPoseToBoth) {
    CSAnimationData poses;
    const AnimationPtr standby = GameData::Instance().CA_Photo_StandBy;
    EXPECT_EQ(poses.GetNextAnimData(), standby);
    poses.SetStanbyEnable(false);
    for (int round = 0; round < 5; ++round) {
        std::set<AnimationPtr> given;
        for (int i = 0; i < 3; ++i) {
            const AnimationPtr pose = poses.GetNextAnimData();
            EXPECT_EQ(poses.GetNextAnimData(), pose);
            given.insert(pose);
        }
        // Six calls make three pairs, so a pose that came back within a round would leave the set
        // smaller.
        EXPECT_EQ(given.size(), 3u);
        EXPECT_EQ(given.count(standby), 0u);
    }
    // Whoever asks first after a pause begins a new pose for both.
    poses.GetNextAnimData();
    poses.SetStanbyEnable(true);
    EXPECT_EQ(poses.GetNextAnimData(), standby);
    poses.SetStanbyEnable(false);
    const AnimationPtr pose = poses.GetNextAnimData();
    EXPECT_EQ(poses.GetNextAnimData(), pose);
}
