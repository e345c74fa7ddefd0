/*
 * Plays fingers on drag buttons and checks where the buttons stand, what they announce and whether
 * the controller takes touches. The fixture puts two buttons on a PlayStage, and a thin template
 * over the button class writes clicks, presses and finished returns into a string. A test drives
 * Player, lets time pass with Wait, then compares positions with the start and empties the string
 * with Take, so that each Take reports what happened since the one before.
 */
#include <gtest/gtest.h>

#include "engine/render/ParticleSystem.h"
#include "game/PlayStage.h"
#include "game/ui/GameItemBaseDragButton.h"

namespace game {
namespace {

// Notes what happens to it.
template <class Base>
class Told : public Base {
public:
    void OnCreate() override {
        Base::OnCreate();
        this->onClick.Add(this, [this](FNDragButton&) { told += "click "; });
        this->onPress.Add(this,
                          [this](FNDragButton&, bool press) { told += press ? "down " : "up "; });
    }
    // The base goes first, so "back " is noted only when its own work on the return is over.
    void MoveBackFinish() override {
        Base::MoveBackFinish();
        told += "back ";
    }
    std::string Take() { return std::exchange(told, ""); }
    std::string told;
};
using Tool = Told<FNDragButton>;
using Item = Told<GameItemBaseDragButton>;

class DragButtonTest : public testing::Test {
protected:
    // The tolerance is less than a tenth of a canvas unit, which is 10 / 768 = 0.013 of the world.
    bool IsAtStart() const { return glm::distance(Place(tool), start) < 1e-3f; }
    static glm::vec3 Place(const Component& button) { return button.GetTransform().GetPosition(); }

    PlayStage stage;
    Tool& tool = stage.Add<Tool>("tool", {-200, -100, 100, 100});
    Tool& other = stage.Add<Tool>("other", {200, -100, 100, 100});
    // Members are built in the order in which they stand here: the buttons need the stage, and
    // start needs tool in its place.
    glm::vec3 start = Place(tool);
};

TEST_F(DragButtonTest, FollowsTheFingerAndTravelsBack) {
    Player::Tap("tool");
    EXPECT_EQ(tool.Take(), "down up click ");

    Player::PutDown("tool");
    EXPECT_FLOAT_EQ(tool.GetTransform().GetLocalScale().x, 1.1f);
    Player::MoveTo(glm::vec2(512, 684));
    Player::MoveTo(glm::vec2(512, 684));
    // The point lies 684 - 384 = 300 pixels off the middle of a screen 768 high, which is 10 world
    // units: 300 * 10 / 768 = 3.9. Its x of 512 is the middle, hence 0.
    EXPECT_NEAR(glm::distance(Place(tool), glm::vec3(0, 300 * 10 / 768.0f, 0)), 0, 1e-3);
    // The lock holds from the drag until the button has arrived, not just until the finger is
    // lifted.
    EXPECT_FALSE(stage.controller->GetTouchEnable());
    EXPECT_EQ(tool.Take(), "down ");

    // 447 units of the canvas are 5.8 of the world: it takes about 0.2 seconds.
    Player::Lift();
    Player::Wait(0.1f);
    EXPECT_TRUE(tool.InMoveBack);
    EXPECT_FALSE(IsAtStart());
    EXPECT_FALSE(stage.controller->GetTouchEnable());
    Player::Wait(0.15f);
    EXPECT_TRUE(IsAtStart());
    EXPECT_TRUE(stage.controller->GetTouchEnable());
    // A drag ends in "back " alone; "up " and "click " belong to a tap.
    EXPECT_EQ(tool.Take(), "back ");
    EXPECT_FLOAT_EQ(tool.GetTransform().GetLocalScale().x, 1);
}

TEST_F(DragButtonTest, OnlyOneIsHeld) {
    Player::PutDown("tool", 0);
    Player::PutDown("other", 1);
    Player::Lift(1);
    // Finger 0 holds tool, so the press on the other button isn't even announced.
    EXPECT_EQ(other.Take(), "");
    // A second finger on the same button neither moves it nor lets it go.
    Player::PutDown("tool", 1);
    Player::MoveTo(glm::vec2(512, 684), 1);
    Player::Lift(1);
    EXPECT_TRUE(IsAtStart());
    Player::Lift(0);
    EXPECT_EQ(tool.Take(), "down up click ");
}

TEST_F(DragButtonTest, AThumbThatLiesOnOneLeavesThemToTheOtherHand) {
    Player::PutDown("other", 0);
    Player::Wait(1);
    Player::PutDown("tool", 1);
    Player::MoveTo(glm::vec2(512, 684), 1);
    Player::MoveTo(glm::vec2(512, 684), 1);
    EXPECT_FALSE(IsAtStart());
    // A held button has a scale of 1.1. Back at 1, this one has given up its hold although finger
    // 0 still lies on it.
    EXPECT_FLOAT_EQ(other.GetTransform().GetLocalScale().x, 1);
    Player::Lift(1);
    Player::Wait(0.5f);
    EXPECT_EQ(tool.Take(), "down back ");
    Player::Lift(0);
    EXPECT_EQ(other.Take(), "down up ") << "It was never meant.";
}

TEST_F(DragButtonTest, HiddenOnTheWayItIsBackAtOnce) {
    // The first round hides the button under the finger, the second one on its way home; both have
    // to end alike, without any time passing.
    for (const bool isLetGo : {false, true}) {
        Player::PutDown("tool");
        Player::MoveTo(glm::vec2(512, 684));
        if (isLetGo) Player::Lift();
        tool.GetObject().SetActive(false);
        EXPECT_TRUE(IsAtStart());
        EXPECT_TRUE(stage.controller->GetTouchEnable());
        EXPECT_EQ(tool.Take(), "down back ");
        Player::Lift();
        tool.GetObject().SetActive(true);
        EXPECT_FLOAT_EQ(tool.GetTransform().GetLocalScale().x, 1);
        // If the hidden button had kept its hold, this one would stay silent, as in OnlyOneIsHeld.
        Player::Tap("other");
        EXPECT_EQ(other.Take(), "down up click ");
    }
    tool.GetObject().SetActive(false);
    // Sent back while hidden, it finishes without travelling and can be tapped afterwards.
    tool.MoveBack();
    tool.GetObject().SetActive(true);
    Player::Tap("tool");
    EXPECT_EQ(tool.Take(), "back down up click ");
}

TEST_F(DragButtonTest, RestsWhileTheSceneIsNotPlayed) {
    GameMainController::SetSceneStaus(SceneStatus::Complete);
    Player::Drag("tool", glm::vec2(512, 684));
    EXPECT_TRUE(IsAtStart());
    // The release is still announced, but no "down " and no "back ", since no drag began.
    EXPECT_EQ(tool.Take(), "up ");
}

TEST_F(DragButtonTest, ALiftedItemReturnsToWhereItWas) {
    // PlayStage::Add hides the function of that name in its base, so Stage has to be named to get
    // an object without a button.
    SceneObject& shelf = stage.Stage::Add("shelf", {100, 200, 400, 100});
    shelf.GetTransform().SetLocalScale({0.5f, 0.5f, 1});
    Item& item = stage.Add<Item>("item", {-60, 0, 100, 100}, &shelf);
    // With a second child, the index tells something: an item merely appended on its return would
    // get 1 instead of 0.
    stage.Stage::Add("neighbour", {60, 0, 10, 10}, &shelf);
    Player::Wait(0.1f);
    const glm::vec3 home = Place(item);

    Player::PutDown("item");
    Player::MoveTo(glm::vec2(100, 100));
    EXPECT_EQ(item.GetTransform().GetParent(), &stage.Canvas());
    EXPECT_EQ(GameMainController::SceneStaus(), SceneStatus::Using);
    // A plain button locks the touch while it is dragged; an item leaves it on and sets the status
    // to Using.
    EXPECT_TRUE(stage.controller->GetTouchEnable());
    Player::Lift();
    const glm::vec3 dropped = Place(item);
    Player::Wait(0.1f);
    // On the straight way home.
    EXPECT_NEAR(glm::distance(dropped, Place(item)) + glm::distance(Place(item), home),
                glm::distance(dropped, home), 1e-3);
    // The sum above would also hold for an item that never left the place where it was dropped.
    EXPECT_LT(glm::distance(Place(item), home), glm::distance(dropped, home));
    Player::Wait(0.3f);
    EXPECT_NEAR(glm::distance(Place(item), home), 0, 1e-3);
    EXPECT_EQ(item.GetTransform().GetParent(), &shelf.GetTransform());
    EXPECT_EQ(item.GetTransform().GetSiblingIndex(), 0u);
    EXPECT_EQ(GameMainController::SceneStaus(), SceneStatus::Play);

    // One that has done its work is celebrated there.
    for (const GameSceneID scene : {GameSceneID::Spa, GameSceneID::Clinic}) {
        GameData::Instance().SetCurSceneID(scene);
        item.SetFinishStatus();
        item.MoveBack();
        Player::Wait(0.1f);
        const Ref<ParticleSystem> stars = World::FindComponent<ParticleSystem>();
        ASSERT_TRUE(stars);
        EXPECT_NEAR(glm::distance(glm::vec2(Place(*stars)), glm::vec2(home)), 0, 1e-3);
        // Otherwise the next round could find these stars instead of its own.
        stars->GetObject().DestroyNow();
    }

    // One that is gone doesn't keep the scene waiting.
    Player::PutDown("item");
    Player::MoveTo(glm::vec2(100, 100));
    item.GetObject().DestroyNow();
    EXPECT_EQ(GameMainController::SceneStaus(), SceneStatus::Play);
}

}  // namespace
}  // namespace game
