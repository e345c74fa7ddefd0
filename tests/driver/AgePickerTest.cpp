/*
 * Drives the question for the player's age through real taps, drags and the back key, then checks
 * what is stored, shown and passed on. A test first brings the driver to CoverPage; Ask then
 * clears the stored age and enters the page again, which opens the popup. Taps or a turn of the
 * wheel follow, and the answer is read back from Preferences, from the file on disk or from the
 * console. The last two tests leave the popup aside: one writes ages directly to see when the game
 * services start, the other checks which store's names scores are reported under.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <algorithm>

#include "core/document/DataElement.h"
#include "core/logging/CoreLogger.h"
#include "data/database/IGameDB.h"
#include "driver/Driver.h"
#include "engine/device/Application.h"
#include "engine/input/Input.h"
#include "engine/ioc/Context.h"
#include "engine/java/Java.h"
#include "engine/java/StandInSide.h"
#include "engine/object/World.h"
#include "engine/resource/Files.h"
#include "engine/resource/Preferences.h"
#include "engine/routine/Clock.h"
#include "game/scenes/GameMainController.h"
#include "kernel/ioc/ContextBindings.h"
#include "online/FenuGcGpgsService.h"
#include "online/NullSocialProvider.h"
#include "support/Player.h"
#include "wedding/title/GameAgeGateManagerView.h"

using namespace engine;
using namespace game;

namespace {

constexpr const char* AgeKey = "GameAgeGateAgeKey";
constexpr const char* Wheel = "GameAgeGatePopup/Window/Wheel";

// GoogleTest builds a new fixture for every test, so each one gets its own driver. Preferences,
// Console and CoreLogger are reached through static calls instead, which is why tests set or
// compare their state explicitly.
class AgePicker : public testing::Test {
protected:
    // As for somebody who was never asked.
    void Ask() {
        // The key has to go before the scene is entered: with an age stored, entering CoverPage
        // opens no popup and the last assertion here would fail.
        Preferences::DeleteKey(AgeKey);
        ASSERT_TRUE(driver.Enters(GameSceneID::CoverPage));
        driver.Step(45);
        ASSERT_TRUE(World::Find("GameAgeGatePopup"));
    }
    // The steps after the tap let the wheel come to rest before the next button counts from there.
    // Where a test needs the state right at the tap, it calls Player::Tap itself.
    void Tap(const char* button) {
        Player::Tap(std::string("GameAgeGatePopup/Window/") + button);
        driver.Step(40);
    }

    // Four ages further, with a finger that stays on the wheel.
    void TurnByFour() {
        Player::PutDown(Wheel);
        // The start is measured once, and each move is counted from it, not from the previous
        // move. Step 24 therefore ends 240 pixels away on a screen 768 high, or 480 on one of
        // 1536, which is 60 and 120 pixels for each of the four ages.
        const glm::vec2 start = Player::Place(Wheel).pixel;
        for (int step = 1; step <= 24; ++step) {
            Input::Move(0, start + glm::vec2(0, 10 * step) *
                                       (static_cast<float>(Application::ScreenHeight()) / 768));
            driver.Step();
        }
    }

    template <class T>
    static Ref<T> Get() {
        return Context::Root()->Injections().GetInstance<T>();
    }
    // Counts over all lines the console holds, so the numbers add up during a test. A line counts
    // once, however often the text stands in it.
    int CountLines(const std::string& text) const {
        return static_cast<int>(std::ranges::count_if(
            driver.Console().lines,
            [&](const std::string& line) { return line.find(text) != std::string::npos; }));
    }

    Driver driver;
};

}  // namespace

TEST_F(AgePicker, KeepsTheAgeThatTheWheelStopsAt) {
    // The wheel begins on an empty place before age 1, which Ok doesn't accept. Three times Down
    // and once Up therefore gives 3 - 1 = 2, and Down followed by Up is back on the empty place,
    // so the popup stays open.
    const struct {
        std::vector<const char*> taps;
        int age;  // -1: still open, since there was nothing to confirm
    } cases[] = {
        {{"Ok"}, -1},
        {{"Skip"}, 6},
        {{"Down", "Ok"}, 1},
        {{"Down", "Down", "Down", "Up", "Ok"}, 2},
        // The wheel turns without end: above nothing stand the oldest.
        {{"Up", "Ok"}, 80},
        {{"Down", "Up", "Ok"}, -1},
        {{"Wheel/View/Ages/age_item_2", "Ok"}, 2},
    };
    // Taken before the first step of the game, so that the comparison at the end sees just the
    // errors added by these cases.
    const int errors = Console::Count(LineKind::Error);
    ASSERT_TRUE(driver.Arrives("CoverPage"));
    for (const auto& one : cases) {
        Ask();
        for (const char* button : one.taps) Tap(button);
        // The default of -1 is what a missing key yields, so the rows marked -1 also prove that
        // nothing was stored.
        EXPECT_EQ(Preferences::GetInt(AgeKey, -1), one.age) << one.taps.front();
        EXPECT_EQ(GameMainController::Instance()->isPopupShowing(), one.age < 0);
    }
    EXPECT_EQ(Console::Count(LineKind::Error), errors) << driver.Console().Text();
}

// Adverts must never take a child for somebody else, however the game ends.
TEST_F(AgePicker, KeepsTheAnswerWhateverHappensNext) {
    // The year is that of the player's local time, hence the zone offset. Near the turn of the
    // year it can differ from the one in UTC, and every birth year expected below would then be
    // off by one.
    const int year =
        static_cast<int>(std::chrono::year_month_day(std::chrono::floor<std::chrono::days>(
                                                         Clock::Now() + Clock::ZoneOffset()))
                             .year());
    const std::tuple<std::vector<const char*>, int> cases[] = {
        {{"Skip"}, 6}, {{"Down", "Ok"}, 1}, {{"Up", "Ok"}, 80}};
    for (const auto& [taps, age] : cases) {
        ASSERT_TRUE(driver.Arrives("CoverPage"));
        Ask();
        // Runs through all taps but the last; with Skip alone it does nothing. Writing i + 1 <
        // size instead of i < size - 1 keeps the unsigned size from wrapping round if a row were
        // empty.
        for (std::size_t i = 0; i + 1 < taps.size(); ++i) Tap(taps[i]);
        // What a game that is killed right now leaves behind.
        Player::Tap(std::string("GameAgeGatePopup/Window/") + taps.back());
        // Reads the file itself, since Preferences could answer from memory. No step has run since
        // the last tap, so the answer must have been written during the tap.
        const auto file = engine::Files::Read(driver.Files() / "data/wedding-day/preferences.json");
        const DataElement left = DataElement::Parse(file.value_or(""));
        EXPECT_EQ(left[AgeKey].ToString(), std::to_string(age));
        EXPECT_EQ(left["GameAgeGateBirthYear"].ToString(), std::to_string(year - age));
        // Other answers come too late.
        Player::Tap("GameAgeGatePopup/Window/Skip");
        // Without a popup the back key ends the game on this page. Here the answer has just been
        // given, and the key must neither quit nor change it.
        Input::Press(Key::Escape);
        driver.Step();
        EXPECT_FALSE(Application::IsQuitting());
        driver.Restart();
        ASSERT_TRUE(driver.Arrives("CoverPage"));
        driver.Step(45);
        EXPECT_FALSE(World::Find("GameAgeGatePopup"));
        EXPECT_EQ(Preferences::GetInt(AgeKey), age);
        EXPECT_THAT(dynamic_cast<StandInSide&>(*Java::Side()).Calls(),
                    testing::Contains(fmt::format("Audience.setBirthYear({})", year - age)));
    }
}

TEST_F(AgePicker, TurnsWithTheFingerAndAsksOnce) {
    ASSERT_TRUE(driver.Arrives("CoverPage"));
    Ask();
    TurnByFour();
    // The finger rests before it is lifted, and the wheel then gets 60 steps to settle. It must
    // still stand at 4, neither carried on nor drawn back by the lift.
    driver.Step(2);
    Player::Lift();
    driver.Step(60);
    // The back key confirms, too.
    Input::Press(Key::Escape);
    driver.Step(40);
    EXPECT_EQ(Preferences::GetInt(AgeKey), 4);
    // Entered directly and not through Ask, which would delete the answer and bring the question
    // back.
    ASSERT_TRUE(driver.Enters(GameSceneID::CoverPage));
    driver.Step(45);
    EXPECT_FALSE(World::Find("GameAgeGatePopup"));
    EXPECT_FALSE(Application::IsQuitting());
}

// The thumb that has turned the wheel still lies on it.
TEST_F(AgePicker, TakesTheAgeThatIsSeen) {
    ASSERT_TRUE(driver.Arrives("CoverPage"));
    Ask();
    TurnByFour();
    // Finger 1 presses Ok while finger 0 is still down from TurnByFour. The age is read without
    // another step, so it must be the one under the finger, not one the wheel would reach after
    // settling.
    Player::PutDown("GameAgeGatePopup/Window/Ok", 1);
    Player::Lift(1);
    EXPECT_EQ(Preferences::GetInt(AgeKey), 4);
}

// DisappearView closes the popup without an answer. That must leave no key behind, not even a
// default one, and must release the popup state so that the second visit can ask again.
TEST_F(AgePicker, AsksAgainWhoeverGaveNoAnswer) {
    ASSERT_TRUE(driver.Arrives("CoverPage"));
    for (int visit = 0; visit < 2; ++visit) {
        Ask();
        World::Find("GameAgeGatePopup")->GetComponent<GameAgeGateManagerView>()->DisappearView();
        driver.Step(20);
        EXPECT_FALSE(World::Find("GameAgeGatePopup"));
        EXPECT_FALSE(GameMainController::Instance()->isPopupShowing());
        EXPECT_FALSE(Preferences::HasKey(AgeKey));
    }
}

TEST_F(AgePicker, StartsTheGameServicesForOlderPlayersOnly) {
    ASSERT_TRUE(driver.Arrives("CoverPage"));
    Console::Allow(LineKind::Log, true);
    // The second number is the total of starts so far. Ages 6 and 12 add none, 13 is the lowest
    // age that starts the services, and the second visit at 13 raises the total from 1 to 2.
    const std::pair<int, int> visits[] = {{6, 0}, {12, 0}, {13, 1}, {13, 2}};
    for (const auto& [age, starts] : visits) {
        Preferences::SetInt(AgeKey, age);
        ASSERT_TRUE(driver.Enters(GameSceneID::CoverPage));
        driver.Step(45);
        EXPECT_EQ(CountLines("SocialService.Init"), starts) << age;
    }
}

TEST_F(AgePicker, ReportsScoresUnderTheNamesOfTheStore) {
    ASSERT_TRUE(driver.Arrives("CoverPage"));
    // All three rows share the name gowns. The one for ios is passed over, and the one for all
    // stores is taken before the later one for google, so the score must go to any-gowns.
    const struct {
        const char *id, *text;
    } rows[] = {
        {"1", R"({"id":"1","name":"gowns","leaderboardId":"apple-gowns","store":"ios"})"},
        {"2", R"({"id":"2","name":"gowns","leaderboardId":"any-gowns","store":"all"})"},
        {"3", R"({"id":"3","name":"gowns","leaderboardId":"late-gowns","store":"google"})"},
    };
    for (const auto& row : rows)
        ASSERT_TRUE(Get<IGameDB>()->SaveConfig("leaderboard_config", row.id, row.text));
    ASSERT_TRUE(Get<IGameDB>()->SaveConfig(
        "achievement_config", "1",
        R"({"id":"1","name":"first","achievementId":"g-first","progress":100,"store":"google"})"));
    Get<LeaderboardConfigModel>()->Load();
    Get<AchievementsConfigModel>()->Load();
    // A missing platform says what it is asked for.
    ReBind<ISocialService>(Context::Root()->Injections())
        .To<NullSocialProvider>()
        .ToSingleton()
        .CrossContext();
    // The service that exists already is destroyed after the rebinding, and a step lets that take
    // effect. The next call of Instance then gives one that works with the new provider.
    FenuGcGpgsService::Instance()->GetObject().Destroy();
    driver.Step();
    const Ref<FenuGcGpgsService> service = FenuGcGpgsService::Instance();
    Console::Allow(LineKind::Log, true);
    CoreLogger::Enabled = true;
    service->SetLeaderboardScoreByName("gowns", 7);
    service->SetLeaderboardScoreByName("cakes", 8);
    service->SetAchievementProgressByName("first", 50);
    service->SetAchievementProgressByName("second", 60);
    // Enabled is static and would stay on for the tests that follow in the same process.
    CoreLogger::Enabled = false;
    // The exact text proves the right id, and the shorter text in the next check proves that
    // nothing else was reported: cakes has no row and must stay silent. The two achievement checks
    // work the same way.
    EXPECT_EQ(CountLines("reporting for leaderboard any-gowns: 7"), 1);
    EXPECT_EQ(CountLines("reporting for leaderboard"), 1);
    EXPECT_EQ(CountLines("reporting achievement g-first: 50"), 1);
    EXPECT_EQ(CountLines("reporting achievement"), 1);
}
