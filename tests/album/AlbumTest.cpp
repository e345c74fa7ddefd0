/*
 * Two calculations are checked by their results: a pixel's transparency, from its colour on black
 * and on white, and the wedding score with its stars.
 */
#include <gtest/gtest.h>

#include "album/CharacterSnapshotControl.h"
#include "album/WeddingScoreData.h"
#include "album/WeddingScorePopup.h"

using namespace game;

TEST(Snapshot, FindsOutHowTransparentAPixelIs) {
    // What is solid looks the same on both grounds; what lets them through differs. White covering
    // 40 % gives 0.4 on black and 1 on white, so alpha is 1 - (1 - 0.4) = 0.4 and the colour 0.4 /
    // 0.4 = 1.
    const struct {
        const char* about;
        Color onBlack, onWhite, expected;
    } cases[] = {
        {"white, 40 % covered", {0.4f, 0.4f, 0.4f, 1}, {1, 1, 1, 1}, {1, 1, 1, 0.4f}},
        {"solid pink", {1, 0.5f, 0.7f, 1}, {1, 0.5f, 0.7f, 1}, {1, 0.5f, 0.7f, 1}},
        {"nothing there", {0, 0, 0, 1}, {1, 1, 1, 1}, {0, 0, 0, 0}},
    };
    for (const auto& one : cases) {
        const Color found = CharacterSnapshotControl::GetColor(one.onBlack, one.onWhite);
        EXPECT_NEAR(found.r, one.expected.r, 1e-5f) << one.about;
        EXPECT_NEAR(found.g, one.expected.g, 1e-5f) << one.about;
        EXPECT_NEAR(found.b, one.expected.b, 1e-5f) << one.about;
        EXPECT_NEAR(found.a, one.expected.a, 1e-5f) << one.about;
    }
}

TEST(Score, GivesStarsForWhatWasReached) {
    // The data is one shared instance, so earlier results have to go first.
    WeddingScoreData::Reset();
    WeddingScoreData& data = WeddingScoreData::Instance();
    const GameSceneID scenes[] = {
        GameSceneID::Spa,         GameSceneID::HairSalon,   GameSceneID::CoverShoot,
        GameSceneID::Dress_Bride, GameSceneID::Dress_Groom, GameSceneID::GownDesign,
        GameSceneID::Cakedesign,  GameSceneID::MakeUp,      GameSceneID::WeddingCeremony};
    const auto score = [&] {
        float sum = 0;
        for (const GameSceneID scene : scenes)
            sum += data.GetProgress(scene) * WeddingScoreData::SceneTopScore(scene);
        return sum;
    };
    EXPECT_EQ(score(), 1) << "The ceremony always counts.";
    // Progress above 1 must count as 1, and below 0 as 0: the Spa's fall from full to nothing
    // costs 1000 points.
    for (const GameSceneID scene : scenes) data.UpdateProgress(scene, 1.3f);
    EXPECT_EQ(score(), 5001);
    data.UpdateProgress(GameSceneID::Spa, -1);
    EXPECT_EQ(score(), 4001);

    // The pairs 449 and 450, 1999 and 2000, 3999 and 4000 stand on either side of a step.
    const std::pair<float, float> stars[] = {{1, 0.5f},    {150, 1},  {449, 1.5f},  {450, 2},
                                             {1250, 3},    {1999, 3}, {2000, 3.5f}, {3999, 4},
                                             {4000, 4.5f}, {5001, 5}};
    for (const auto& [reached, expected] : stars)
        EXPECT_EQ(WeddingScorePopup::StarsOf(reached), expected) << reached;
}
