#include <gtest/gtest.h>

#include "driver/Driver.h"
#include "engine/object/World.h"
#include "game/scenes/GameMainController.h"
#include "support/Player.h"
#include "wardrobe/characters/FNCharacterManager.h"
#include "wardrobe/facemorph/FaceMorphControl.h"

using namespace game;

namespace {

const FNCharacterBody& Bride() {
    return *World::FindComponent<FNCharacterManager>()->MainCharacter->Dress()->body;
}

}  // namespace

TEST(FaceMorph, KeepsTheFaceThatWasChosen) {
    Driver driver;
    ASSERT_TRUE(driver.Arrives("CoverPage"));
    ASSERT_TRUE(driver.Enters(GameSceneID::FaceMorph));
    driver.Step(2);
    for (const FaceMorphType type : MorphTypeExtensions::All)
        EXPECT_EQ(
            GameMainController::Record()->GetInt(MorphTypeExtensions::CategoryRecordKey(type)), 3);

    Player::Tap("Category_nose");
    Player::Tap("Content/FaceMorphItemButton");
    const Ref<SkinnedMeshRenderer> head = Bride().HeadRenderer;
    EXPECT_EQ(head->GetBlendShapeWeight(11), 100);
    EXPECT_EQ(head->GetBlendShapeWeight(9), 0);

    driver.Restart();
    ASSERT_TRUE(driver.Arrives("CoverPage"));
    ASSERT_TRUE(driver.Enters(GameSceneID::FaceMorph));
    driver.Step(2);
    EXPECT_EQ(Bride().HeadRenderer->GetBlendShapeWeight(11), 100);

    // The last but one face uses the first shape, a little less of it.
    FaceMorphControl::Morph(FaceMorphType::b_Face, 5);
    EXPECT_EQ(Bride().HeadRenderer->GetBlendShapeWeight(12), 80);
    EXPECT_EQ(Bride().HeadRenderer->GetBlendShapeWeight(13), 0);
}
