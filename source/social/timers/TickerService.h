#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>

#include "core/tasks/IRoutineRunner.h"
#include "online/NetworkCheck.h"
#include "social/events/EventSystemService.h"
#include "social/rewards/RewardStateModel.h"

namespace game {

// With the name of a timer that has run out; a looping one has begun anew.
class TimerLoopCompleteSignal : public Signal<std::string> {};

// Timers that count down, and stopwatches, by their names. Timers go by the server's clock, while
// there is no internet by the device's; only that of gifts always goes by the one by which they are
// claimed. None outlives the game: those of rewards and events are counted anew from what is
// stored.
class TickerService : public Object {
public:
    static constexpr const char* RewardTimerID = "rewardTimer";
    static constexpr const char* EnergyTimerID = "energyTimer";
    // Stands for all of them where it is asked whether one runs.
    static constexpr const char* AnyID = "any";

    void Inject(Injector& injector) override;
    void OnInjected() override { Init(); }
    void Init();

    // Until the next gift can be claimed, and until a live event ends, under the event's id.
    void StartRewardTimer();
    void StartEventTimer(const std::string& eventID);
    // Seconds. A name that is taken raises an error, here and above, and its timer runs on.
    void StartTimer(double from, const std::string& id, bool looping);
    void StopTimer(const std::string& id);
    void StopAllTimers();
    bool IsTimerRunning(const std::string& id) const;

    // What is left: "2:05", as whole seconds, or as whole days once there is one.
    std::string TimerCounter(const std::string& id) const;
    std::string TimerCounterInSeconds(const std::string& id) const;
    std::string TimeInDays(const std::string& id) const;

    void StartStopwatch(const std::string& id);
    void StopStopwatch(const std::string& id) { _runningStopwatches.erase(id); }
    bool IsStopwatchRunning(const std::string& id) const;
    // Seconds with one decimal.
    std::string StopwatchCounter(const std::string& id) const;

    // Seconds; 0 when the gift can be claimed, or the event has ended.
    double RewardTimerCooldown() const;
    double EventTimerCooldown(const std::string& eventID) const;
    double GetRewardDelayInSeconds() const;
    bool RewardTimerExpired() const;

    // 0 for a text that doesn't begin with a number.
    static float GetFloat(const std::string& text);

private:
    struct TickerObject {
        RoutineHandle routine;
        std::optional<Date> lastSystemTime;  // of the last step
        bool isByServer = false;             // by which clock that was
        bool stop = false;
        double timeLeft = 0;  // seconds
        std::string timerCounter;
    };
    using Ticker = std::shared_ptr<TickerObject>;

    Routine Run(Ticker ticker, double from, std::string id, bool looping);
    void CountDown(TickerObject& ticker, bool byServer) const;
    void OnClockMoved(Date before, Date after);
    const TickerObject* Find(const std::string& id) const;
    // What a counter shows that doesn't run.
    static std::string Resting(const std::string& id, const char* other);
    // Seconds since the last gift was claimed.
    double SinceLastReward() const;

    Ref<ServerTime> serverTime;
    Ref<NetworkCheck> networkCheck;
    Ref<IRoutineRunner> routineRunner;
    Ref<TimerLoopCompleteSignal> onTimerLoopCompleteSignal;
    Ref<RewardConfigModel> rewardConfigModel;
    Ref<RewardStateModel> rewardStateModel;
    Ref<EventConfigModel> eventConfigModel;
    Ref<EventSystemService> eventSystemService;
    Ref<TaggedLogger> logger;
    std::map<std::string, Ticker> _runningTickers;
    std::map<std::string, double> _runningStopwatches;  // the real times of their starts
};

}  // namespace game
