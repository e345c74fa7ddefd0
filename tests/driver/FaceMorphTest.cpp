/*
 * Plays the face scene with taps and drags and reads the result from the blend shapes of the
 * bride's head. The helpers look her up in the world at every call, so they can be used again
 * after a change of scene or a restart. The choice is followed through the scene, a new start and
 * a value written straight into the record.
 */
#include <gtest/gtest.h>

#include "characters/FNCharacterManager.h"
#include "driver/Driver.h"
#include "engine/object/World.h"
#include "game/scenes/GameMainController.h"
#include "support/Player.h"
#include "wardrobe/facemorph/FaceMorphControl.h"

using namespace game;

namespace {

const FNCharacterControl& BrideHerself() {
    return *World::FindComponent<FNCharacterManager>()->MainCharacter;
}

const FNCharacterBody& Bride() {
    return *BrideHerself().Dress()->body;
}

float Turn() {
    return BrideHerself().GetTransform().GetAngles().y;
}

}  // namespace

TEST(FaceMorph, KeepsTheFaceThatWasChosen) {
    Driver driver;
    ASSERT_TRUE(driver.Arrives("CoverPage"));
    ASSERT_TRUE(driver.Enters(GameSceneID::FaceMorph));
    driver.Step(2);
    // Before anything is tapped, the record holds 3 for every category.
    for (const FaceMorphType type : MorphTypeExtensions::All)
        EXPECT_EQ(
            GameMainController::Record()->GetInt(MorphTypeExtensions::CategoryRecordKey(type)), 3);

    Player::Tap("Category_nose");
    Player::Tap("Content/FaceMorphItemButton");
    const Ref<SkinnedMeshRenderer> head = Bride().HeadRenderer;
    EXPECT_EQ(head->GetBlendShapeWeight(11), 100);
    EXPECT_EQ(head->GetBlendShapeWeight(9), 0);

    // She turns with a finger that comes down on her, and back for the next choice.
    const float resting = Turn();
    // Both drags end at the same point, so only the start decides: from x = 60 she must not move
    // at all, from x = 300 she turns by more than 10 degrees.
    Player::Drag(glm::vec2(60, 300), glm::vec2(400, 300));
    EXPECT_EQ(Turn(), resting);
    Player::Drag(glm::vec2(300, 300), glm::vec2(400, 300));
    EXPECT_GT(std::abs(Turn() - resting), 10);
    Player::Tap("Category_skin");
    // Turning back takes some frames, hence the wait and the small tolerance.
    Player::Wait(0.5f);
    EXPECT_NEAR(Turn(), resting, 0.1f);

    driver.Restart();
    ASSERT_TRUE(driver.Arrives("CoverPage"));
    ASSERT_TRUE(driver.Enters(GameSceneID::FaceMorph));
    driver.Step(2);
    // The player's files outlive the restart, so this weight must come from what was saved.
    EXPECT_EQ(Bride().HeadRenderer->GetBlendShapeWeight(11), 100);

    // What a sync brings holds everywhere from then on.
    const std::string nose = MorphTypeExtensions::CategoryRecordKey(FaceMorphType::d_Nose);
    GameMainController::Record()->SetData(nose, 2);
    ASSERT_TRUE(driver.Enters(GameSceneID::Map));
    driver.Step(2);
    EXPECT_EQ(Bride().HeadRenderer->GetBlendShapeWeight(10), 100);
    EXPECT_EQ(Bride().HeadRenderer->GetBlendShapeWeight(11), 0);
    // Entering a scene must not write the older choice back over the new one.
    EXPECT_EQ(GameMainController::Record()->GetInt(nose), 2);
    ASSERT_TRUE(driver.Enters(GameSceneID::FaceMorph));
    driver.Step(2);

    // The last but one face uses the first shape, a little less of it.
    FaceMorphControl::Morph(FaceMorphType::b_Face, 5);
    EXPECT_EQ(Bride().HeadRenderer->GetBlendShapeWeight(12), 80);
    EXPECT_EQ(Bride().HeadRenderer->GetBlendShapeWeight(13), 0);
}
