/*
 * Sends progress signals to a scene and checks the bar with its flying stars, the saved values,
 * the next button and the step bar. A number sent to the bar first becomes stars, and the bar
 * grows only when they arrive. The tests therefore add up the bar and the stars still on their
 * way: that sum must not change, whatever is tapped, hidden or saved in between.
 */
#include <numeric>

#include "core/utilities/Random.h"
#include "engine/input/Input.h"
#include "game/SceneFixture.h"
#include "game/analytics/FNBehavior.h"
#include "game/progress/GameProcessBarManager.h"
#include "game/progress/SceneNextButton.h"
#include "game/progress/SceneSendGift.h"

namespace game {
namespace {

class ProgressTest : public SceneTest {
protected:
    // The stars' values vary, so a fixed seed keeps each run alike.
    ProgressTest() { Random::Seed(5); }
    std::vector<int> Stars() const {
        std::vector<int> values;
        for (const Ref<GameMoveStar>& star : World::FindComponents<GameMoveStar>())
            values.push_back(star->m_StatusValue);
        return values;
    }
    int Total() const {
        const std::vector<int> stars = Stars();
        // The sum starts from the bar's own value, so points count whether they have arrived or
        // not.
        return std::accumulate(stars.begin(), stars.end(), Bar().StatusValue());
    }
    GameProcessBarManager& Bar() const { return Find<GameProcessBarManager>(); }
};

TEST_F(ProgressTest, FillsWithCollectedStarsUpToTheGift) {
    Play(R"({"template": "UI/ProgressBar"})");
    Tell<ProcessBarAddSignal>(12);
    Step(40);
    const std::vector<int> stars = Stars();
    ASSERT_EQ(stars.size(), 3u);
    EXPECT_THAT(stars[0], testing::AllOf(testing::Ge(4), testing::Le(7)));
    EXPECT_EQ(Total(), 12);
    EXPECT_EQ(Bar().StatusValue(), 0);

    // One is tapped, the others leave by themselves.
    Player::Tap(World::FindComponent<GameMoveStar>()->GetObject());
    Step(25);
    // This relies on FindComponent giving the star that came first in the list above.
    EXPECT_EQ(Bar().StatusValue(), stars[0]);
    Step(9 * 30);
    EXPECT_EQ(Bar().StatusValue(), 12);
    EXPECT_TRUE(Stars().empty());

    // So many that they push each other out; a second number in between loses nothing.
    Tell<ProcessBarAddSignal>(60);
    Step(20);
    Tell<ProcessBarAddSignal>(30);
    // 12 + 60 + 30 = 102 is enough to fill the bar. The limit on steps ends the loop even if
    // points were lost, and the count below then fails.
    for (int i = 0; i < 40 * 30 && Bar().StatusValue() < 100; ++i) Step(1);
    EXPECT_EQ(SceneCountData::Get(GameSceneID::MakeUp), 1);
    EXPECT_FALSE(World::FindComponent<SceneSendGift>()) << "The scene didn't ask for it.";
    EXPECT_EQ(GameMainController::SceneStaus(), SceneStatus::Play) << "Nothing would react.";
    Bar().InitState();
    // Only with this switched on does a full bar bring the gift, set the status to Complete and
    // lead to the map.
    Bar().autoSendGift(true);
    Bar().SetValue(100);
    EXPECT_TRUE(World::FindComponent<SceneSendGift>());
    EXPECT_EQ(GameMainController::SceneStaus(), SceneStatus::Complete);
    Step(5 * 30);
    EXPECT_EQ(GameData::Instance().CurSceneID(), GameSceneID::Map);
}

// What is on its way when the scene ends isn't lost, and nothing waits for stars that can't come.
TEST_F(ProgressTest, KeepsWhatIsStillOnItsWay) {
    Play(R"({"template": "UI/ProgressBar"})");
    Bar().SetValue(40);
    Tell<ProcessBarAddSignal>(30);
    Step(20);
    Bar().GetObject().SetActive(false);
    // Sent while the bar is hidden, these points must be kept as well.
    Tell<ProcessBarAddSignal>(3);
    Step(5);
    Bar().GetObject().SetActive(true);
    Step(5);
    Tell<SceneProcessSaveSignal>();
    const SceneProcessData& data = GameData::Instance().GetSceneProcessData(GameSceneID::MakeUp);
    EXPECT_EQ(data.SceneValue, 40);
    // The 30 on their way and the 3 sent to the hidden bar. The bar's 40 are saved apart from
    // them.
    EXPECT_EQ(data.SceneValue_Unpick, 33);

    Step(5 * 30);
    Tell<ProcessBarAddSignal>(3);
    Step(2);
    // A zero brings no points, and the routine below must not wait for a star because of it.
    Tell<ProcessBarAddSignal>(0);
    Bar().StartRoutine(Bar().PlayAllFinish());
    Step(2 * 30);
    // 40 + 33 + 3: the routine has brought in the last star within 60 steps.
    EXPECT_EQ(Bar().StatusValue(), 76);

    Bar().SetValue(100);
    Tell<SceneProcessSaveSignal>();
    // A full bar is saved as nothing at all, neither as 100 nor as points to pick up. data is a
    // reference and so shows the new save.
    EXPECT_EQ(data.SceneValue + data.SceneValue_Unpick, 0);
}

TEST_F(ProgressTest, LeadsOnAndShowsTheSteps) {
    Play(R"({"template": "UI/NextButton"}, {"template": "UI/CakeStepBar"})");
    SceneNextButton& next = Find<SceneNextButton>();
    const Image& picture = *next.GetComponent<Image>();
    Tell<NextButtonEnableSingal>(false);
    EXPECT_FALSE(next.GetObject().IsActive());
    Tell<NextButtonStateSingal>(NextButtonState::Complete);
    EXPECT_TRUE(next.GetObject().IsActive());
    EXPECT_EQ(picture.GetSprite()->GetName(), "common_duihao");
    Tell<NextButtonEnableSingal>(false);
    // The state is Complete already, so this changes nothing and the button stays hidden; the
    // first time it was a real change, which showed it.
    Tell<NextButtonStateSingal>(NextButtonState::Complete);
    EXPECT_FALSE(next.GetObject().IsActive());

    const auto width = [] {
        return World::Find("Bar")->GetComponent<RectTransform>()->GetSize().x;
    };
    Tell<SceneStepSingal>(0);
    Step(10);
    EXPECT_EQ(width(), 40);
    Tell<SceneStepSingal>(2);
    Step(10);
    // Each step adds 116 to the first width of 40, which makes 156 and 272. After 10 steps the bar
    // is still growing, and the next signal has to turn it round to 156.
    EXPECT_LT(width(), 272);
    Tell<SceneStepSingal>(1);  // in the middle
    Step(60);
    EXPECT_EQ(width(), 156);
    EXPECT_FALSE(World::Find("Step2/Icon"));
    Tell<SceneStepSingal>(6);  // there is none
    Tell<SceneStepSingal>(-1);
    EXPECT_FALSE(World::Find("Bar"));

    next.SetNextSceneID(GameSceneID::Map);
    next.SetNextButtonEnable(true);
    // Two fingers at once are one way out.
    Player::PutDown(next.GetObject(), 0);
    Player::PutDown(next.GetObject(), 1);
    Input::Lift(0);
    Player::Lift(1);
    EXPECT_EQ(GameData::Instance().CurSceneID(), GameSceneID::Map);
    // If each finger led on by itself, this would be 2.
    EXPECT_EQ(FNBehavior::DoneNumber(), 1);
}

}  // namespace
}  // namespace game
