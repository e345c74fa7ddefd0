/*
 * Checks the timers and stopwatches of the ticker service by stepping the game in large frames and
 * comparing the texts shown. Pass moves the game's time, while Clock::SetNow and SetClock move the
 * device's and the server's clocks, so the tests can pull these apart. Seconds add up within a
 * test, including those that Watch lets go by.
 */
#include "social/SocialFixture.h"
#include "social/rewards/RewardService.h"
#include "social/timers/TickerService.h"

namespace game {
namespace {

using namespace std::chrono;

class TimerTest : public SocialFixture {
protected:
    // What the timer shows in the next seconds.
    static std::string Watch(const std::string& id, int count) {
        // Takes the text before each second passes, so the game is count seconds further on when
        // it returns.
        std::string text;
        for (int i = 0; i < count; ++i) {
            text += Get<TickerService>()->TimerCounter(id) + " ";
            Pass(seconds(1));
        }
        return text;
    }

    // Call it after StartOnline, which replaces the device whose signal this listens to.
    void Listen() {
        Get<TimerLoopCompleteSignal>()->AddListener(
            [this](const std::string& id) { completed += id + ";"; });
    }

    std::string completed;
};

TEST_F(TimerTest, CountsDownByName) {
    Listen();
    // Far from where the next second begins.
    Clock::SetNow(Clock::Now() + milliseconds(500));
    const Ref<TickerService> ticker = Get<TickerService>();
    // With no timer started, an ordinary name reads 00:00, the reward timer a blank, the energy
    // timer Full, and the count in seconds 0.
    EXPECT_EQ(ticker->TimerCounter("tea") + ticker->TimerCounter("rewardTimer") +
                  ticker->TimerCounter("energyTimer") + ticker->TimerCounterInSeconds("tea"),
              "00:00 Full0");
    ticker->StartTimer(61, "tea", false);
    ticker->StartTimer(3, "cake", true);
    ticker->StartTimer(59.5, "soon", false);
    // 59.5 seconds are rounded up to 1:00. By the check of completed three seconds have passed:
    // the cake timer has ended its first round, and tea has 61 - 3 = 58 left.
    EXPECT_EQ(Watch("soon", 1), "1:00 ");
    EXPECT_EQ(Watch("tea", 2), "1:00 0:59 ");
    EXPECT_EQ(completed, "cake;");
    // A running timer keeps its name: a second start throws and leaves the count as it was.
    EXPECT_THROW(ticker->StartTimer(5, "tea", false), std::runtime_error);
    EXPECT_EQ(ticker->TimerCounterInSeconds("tea"), "58");

    // A new one may take the name at once.
    ticker->StopTimer("tea");
    ticker->StartTimer(2, "tea", false);
    completed.clear();
    EXPECT_EQ(Watch("tea", 4), "0:02 0:01 0:00 00:00 ");
    EXPECT_EQ(completed, "tea;cake;");
    ticker->StartTimer(50 * 3600, "trip", false);
    // 50 hours hold two whole days. Less than a day is shown as minutes and seconds: seven seconds
    // after its start the loop of three has run twice and has 2 left.
    EXPECT_EQ(ticker->TimeInDays("trip") + ticker->TimeInDays("cake"), "2D left0:02");
    EXPECT_EQ(ticker->TimeInDays("energyTimer"), "Full");
    ticker->StopAllTimers();
    EXPECT_FALSE(ticker->IsTimerRunning("any"));

    ticker->StartStopwatch("race");
    Pass(milliseconds(2500));
    EXPECT_EQ(ticker->StopwatchCounter("race"), "2.5");
    ticker->StopStopwatch("race");
    EXPECT_EQ(ticker->StopwatchCounter("race"), "-");
}

// The device's clock and the server's lie years apart, and both jump.
TEST_F(TimerTest, GoesOnWhenTheClockIsAnotherOne) {
    StartOnline();
    Listen();
    const Ref<TickerService> ticker = Get<TickerService>();
    const Ref<NetworkCheck> network = Get<NetworkCheck>();
    ticker->StartTimer(100, "tea", false);
    Pass(seconds(10));
    const auto left = [&] { return std::stoi(ticker->TimerCounterInSeconds("tea")); };
    EXPECT_EQ(left(), 90);
    SetClock("2026-12-24T18:00:00Z");
    Pass(seconds(10));
    // The tolerances leave room for the single seconds in which a change of clock is noticed. With
    // those counted in full, the later values are 69, 58 and 47 instead of 70, 60 and 50.
    EXPECT_NEAR(left(), 80, 1);
    network->SetFakeNoConnection(true);
    Pass(seconds(1));
    Pass(seconds(10));
    EXPECT_NEAR(left(), 70, 1);
    Clock::SetNow(Clock::Now() - hours(5));
    Pass(seconds(1));
    Pass(seconds(10));
    EXPECT_NEAR(left(), 60, 2);
    network->SetFakeNoConnection(false);
    Pass(seconds(1));
    Pass(seconds(10));
    EXPECT_NEAR(left(), 50, 3);
    EXPECT_EQ(completed, "");
}

TEST_F(TimerTest, FollowsGiftsAndEvents) {
    StartOnline();
    SetClock("2026-12-24T18:00:00Z");
    const Ref<TickerService> ticker = Get<TickerService>();
    const Ref<RewardService> rewards = Get<RewardService>();
    EXPECT_TRUE(ticker->RewardTimerExpired());
    rewards->CollectReward("gifts");
    ticker->StartRewardTimer();
    EXPECT_EQ(ticker->TimerCounter("rewardTimer"), "120:00");
    EXPECT_FALSE(ticker->RewardTimerExpired());
    ticker->StartEventTimer("winter_wedding");
    EXPECT_EQ(ticker->TimeInDays("winter_wedding"), "85D left");
    ticker->StartEventTimer("long_ago");
    EXPECT_FALSE(ticker->IsTimerRunning("long_ago"));

    // Put aside without internet: the gift waits for the clock by which it is claimed.
    Get<NetworkCheck>()->SetFakeNoConnection(true);
    Pass(seconds(1));
    // Longer than the gift's two hours, so a timer that followed the device's clock would have run
    // out here.
    Clock::SetNow(Clock::Now() + hours(3));
    Pass(seconds(1));
    EXPECT_TRUE(ticker->IsTimerRunning("rewardTimer"));
    EXPECT_NEAR(std::stoi(ticker->TimerCounterInSeconds("rewardTimer")), 7200, 5);
    Get<NetworkCheck>()->SetFakeNoConnection(false);

    // The server knows that it is later.
    SetClock("2026-12-24T19:30:00Z");
    Pass(seconds(1));
    // From 18:00 to 19:30 are 5400 seconds, which leaves 1800 of the 7200.
    EXPECT_NEAR(std::stoi(ticker->TimerCounterInSeconds("rewardTimer")), 1800, 2);

    // The timer begins by itself with the game.
    Start();
    EXPECT_NEAR(Get<TickerService>()->RewardTimerCooldown(), 1800, 2);
    EXPECT_TRUE(Get<TickerService>()->IsTimerRunning("rewardTimer"));
    // One frame as long as the rest of the wait, after which the gift can be collected again.
    Pass(minutes(30));
    EXPECT_TRUE(Get<TickerService>()->RewardTimerExpired());
    EXPECT_EQ(Get<RewardService>()->CollectReward("gifts").size(), 1u);
}

}  // namespace
}  // namespace game
