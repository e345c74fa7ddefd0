/*
 * Plays matches on MatchStateModel and checks what they leave behind. A match gathers score,
 * experience, currency and progress; once it has ended, these show in the player's models and in
 * the level's result, and the level is reported to analytics. A recorder takes the place of the
 * analytics service. Further tests cover which result a level keeps, the numbers drawn from a
 * seed, and the bytes of realtime messages, which need no running game.
 */
#include "social/SocialFixture.h"
#include "social/matches/MatchStateModel.h"
#include "social/realtime/RealtimeMessages.h"

namespace game {
namespace {

using testing::ElementsAre;

// The name serves as the key: what is counted under Stars is read back as
// GetProgressValue("Stars"), so renaming it changes the key.
enum class Counter { Stars, Tricks };

// Writes down what is reported of levels.
class HeardAnalytics : public Object, public IAnalyticsService {
public:
    std::int64_t Targets() const override { return 0; }
    void SetTargets(std::int64_t) override {}
    void LogEvent(const std::string&, const AnalyticsParams&, bool) override {}
    void LogEvent(std::int64_t, const std::string&, const AnalyticsParams&, bool) override {}
    void EndLogEvent(const std::string&, const AnalyticsParams&) override {}
    void ReviveReport(const std::string&, bool, bool, bool, bool, int, int) override {}
    void LevelReport(const std::string& level, bool won, bool firstTime, bool firstWin,
                     int score) override {
        // Each flag adds its words only when it is set, so a plain lost replay with 40 points on
        // level 5 would read "5 40".
        reports.push_back(fmt::format("{}{}{}{} {}", level, won ? " won" : "",
                                      firstTime ? " first time" : "", firstWin ? " first win" : "",
                                      score));
    }
    void CinemaReport(const std::string&, const std::string&, const std::string&, int,
                      const std::string&) override {}
    void CustomReport(const std::string&, const std::string&) override {}

    std::vector<std::string> reports;
};

class MatchTest : public SocialFixture {
protected:
    MatchTest() {
        // Bound before the models are fetched, so that they find the recorder and not another
        // service.
        Context::Root()->Injections().Bind<IAnalyticsService>().ToValue(&analytics).CrossContext();
        match = Get<MatchStateModel>();
        levels = Get<LevelStateModel>();
    }
    void Play(const std::string& level, int score, int stars, MatchStatus result) {
        match->StartMatchInLevel(level);
        match->SetScore(score);
        match->SetProgress(Counter::Stars, stars, false);
        match->EndMatch(result);
    }

    // Declared before the two models and therefore destroyed after them; the context was given its
    // address, not a copy.
    HeardAnalytics analytics;
    Ref<MatchStateModel> match;
    Ref<LevelStateModel> levels;
};

TEST_F(MatchTest, CountsForThePlayerWhenItEnds) {
    std::string heard;
    Get<MatchScoreUpdatedSignal>()->AddListener(
        [&](int before) { heard += std::to_string(before) + " "; });
    Get<MatchEndSignal>()->AddListener([&] { heard += "end"; });
    // Set before the match starts, so that its player has the id by which the scores are asked
    // below.
    Get<SocialStateModel>()->SetPlayerId("7");
    match->StartMatchInLevel(3);
    match->IncreaseScore(50);
    match->IncreaseScore(30);
    // The score is 50 + 30 = 80 already, so this sends no signal: heard gets 0 and 50, the scores
    // before the two increases.
    match->SetScore(80);
    match->IncreaseXp(120);
    match->IncreaseCurrencyEarned(CurrenciesType::soft, 5);
    EXPECT_TRUE(match->SetProgress(Counter::Stars, 2, true));
    // With true as the last argument a lower value is refused. The 2 stays, and one more makes the
    // 3 that is checked below.
    EXPECT_FALSE(match->SetProgress(Counter::Stars, 1, true));
    match->IncreaseProgress(Counter::Stars, 1);
    EXPECT_EQ(match->GetScore("7"), 80);
    EXPECT_EQ(match->GetScore("8"), 0);
    // SetPlayer goes by the object, not by its id: a copy with the same id 7 is refused, the
    // match's own player is accepted.
    EXPECT_FALSE(match->SetPlayer(*match->GetPlayer("7"))) << "a copy";
    EXPECT_TRUE(match->SetPlayer(match->Player()));
    match->EndMatch(MatchStatus::Won);
    match->EndMatch(MatchStatus::Won);  // is over already
    // The second EndMatch adds neither a signal nor a report, and the amounts below are counted
    // once.
    EXPECT_EQ(heard, "0 50 end");
    EXPECT_THAT(analytics.reports, ElementsAre("3 won first time first win 80"));

    const Ref<ProgressStateModel> progress = Get<ProgressStateModel>();
    EXPECT_EQ(progress->GetMaxLevel(), 3);
    EXPECT_EQ(progress->GetTopScore(), 80);
    EXPECT_EQ(progress->GetXp(), 120);
    EXPECT_EQ(progress->GetProgressValue("Stars"), 3);
    EXPECT_EQ(Get<CurrencyStateModel>()->GetCurrencyAmount("soft"), 5);
    EXPECT_EQ(levels->GetLevel("3").score, 80);

    // Without a level there is no result of one, and the rest counts all the same.
    match->StartMatch();
    match->SetScore(90);
    match->EndMatch(MatchStatus::Won);
    EXPECT_EQ(progress->GetTopScore(), 90);
    EXPECT_EQ(progress->GetMaxLevel(), 3);
    EXPECT_EQ(levels->GetAllSharedState().size(), 1u);

    Start();
    // Fetched anew, because match still refers to the model from before the start. The score has
    // to come back from what was saved.
    EXPECT_EQ(Get<MatchStateModel>()->GetScore(), 90);
}

TEST_F(MatchTest, KeepsTheBestResultOfALevel) {
    // The rows build on each other. While the score leads, stars decide a tie: 100 with 2 stars
    // replaces 100 with 1. Once stars lead, 50 with 3 replaces 100 with 2, and 900 with 2 changes
    // nothing. Score and stars are kept as a pair, so the kept score can fall.
    const struct {
        bool countsStars;
        int score, stars;
        int keptScore, keptStars;
    } cases[] = {
        {false, 100, 1, 100, 1}, {false, 90, 3, 100, 1}, {false, 100, 2, 100, 2},
        {true, 50, 3, 50, 3},    {true, 40, 3, 50, 3},   {true, 900, 2, 50, 3},
    };
    for (const auto& one : cases) {
        match->SetLeadingProgressType(one.countsStars ? std::optional<EnumKey>(Counter::Stars)
                                                      : std::nullopt);
        // A lost match still counts for the result of its level, though not for the highest level
        // reached.
        Play("5", one.score, one.stars, MatchStatus::Lost);
        EXPECT_EQ(levels->GetLevel("5").score, one.keptScore) << one.score;
        EXPECT_EQ(levels->GetLevelProgress("5", Counter::Stars).value, one.keptStars) << one.score;
    }
    EXPECT_EQ(Get<ProgressStateModel>()->GetMaxLevel(), 0) << "None was won.";
}

// Players of one match draw alike, on every device and in every version.
TEST_F(MatchTest, DrawsBySeed) {
    std::vector<int> drawn;
    for (const int seed : {1, 2000000000}) {
        match->StartMatchWithSeed(seed);
        for (int i = 0; i < 4; ++i) drawn.push_back(match->GetRandValue(-10, 1000));
    }
    // Four numbers for seed 1, then four for 2000000000. They are written out because a change to
    // the generator, or to how it is fitted to the range, would make versions draw differently.
    EXPECT_THAT(drawn, ElementsAre(241, 101, 461, 769, 95, 997, 720, 726));
    // As another device has it from the server.
    match->SetMatchSeed(1);
    // Setting the seed starts the sequence over, so 241 comes again.
    EXPECT_EQ(match->GetRandValue(-10, 1000), drawn[0]);
    match->StartMatch();
    const int seed = match->MatchSeed();
    match->StartMatch();
    // Without a given seed, a match picks one that differs from the last match's.
    EXPECT_NE(match->MatchSeed(), seed);
}

TEST(Realtime, WritesNumbersLowestByteFirst) {
    SyncRealtimeDto seed;
    seed.randomSeed = -2;
    // As 32 bits, -2 is 0xFFFFFFFE, so FE goes first. Read the same way below, the bytes 1 and 2
    // make 1 + 2 * 256 = 513.
    EXPECT_THAT(seed.Serialize(), ElementsAre(0xFE, 0xFF, 0xFF, 0xFF));
    GameOverDto over;
    over.Desserialize(BaseDto::Bytes{1, 2, 0, 0});
    EXPECT_EQ(over.score, 513);
    // A number takes four bytes; a shorter message is refused, not filled up.
    EXPECT_THROW(over.Desserialize(BaseDto::Bytes{1, 2}), MessageError);
    EXPECT_TRUE(PingDto().Serialize().empty());
}

}  // namespace
}  // namespace game
