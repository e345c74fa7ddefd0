#include <gtest/gtest.h>

#include "driver/Driver.h"
#include "engine/object/Levels.h"
#include "engine/object/World.h"
#include "game/scenes/GameMainController.h"
#include "support/Player.h"
#include "wardrobe/characters/FNCharacterManager.h"
#include "wardrobe/facemorph/FaceMorphControl.h"

using namespace game;

namespace {

void Enter(Driver& driver, GameSceneID scene, const std::string& level) {
    const auto isPlaying = [](const std::string& name) {
        const Ref<GameMainController> controller = GameMainController::Instance();
        return controller && controller->GetTouchEnable() && !GameMainController::CurrentSwitch() &&
               Levels::CurrentName() == name;
    };
    ASSERT_TRUE(driver.Until([&] { return isPlaying("CoverPage"); }));
    ASSERT_TRUE(GameMainController::EnterScene(scene));
    ASSERT_TRUE(driver.Until([&] { return isPlaying(level); }));
    driver.Step(2);
}

const FNCharacterBody& Bride() {
    return *World::FindComponent<FNCharacterManager>()->MainCharacter->Dress()->body;
}

}  // namespace

TEST(FaceMorph, KeepsTheFaceThatWasChosen) {
    Driver driver;
    Enter(driver, GameSceneID::FaceMorph, "FaceMorph");
    for (const FaceMorphType type : MorphTypeExtensions::All)
        EXPECT_EQ(
            GameMainController::Record()->GetInt(MorphTypeExtensions::CategoryRecordKey(type)), 3);

    Player::Tap("Category_nose");
    Player::Tap("Content/FaceMorphItemButton");
    const Ref<SkinnedMeshRenderer> head = Bride().HeadRenderer;
    EXPECT_EQ(head->GetBlendShapeWeight(11), 100);
    EXPECT_EQ(head->GetBlendShapeWeight(9), 0);

    driver.Restart();
    Enter(driver, GameSceneID::FaceMorph, "FaceMorph");
    EXPECT_EQ(Bride().HeadRenderer->GetBlendShapeWeight(11), 100);

    // The last but one face uses the first shape, a little less of it.
    FaceMorphControl::Morph(FaceMorphType::b_Face, 5);
    EXPECT_EQ(Bride().HeadRenderer->GetBlendShapeWeight(12), 80);
    EXPECT_EQ(Bride().HeadRenderer->GetBlendShapeWeight(13), 0);
}
