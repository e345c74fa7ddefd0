/*
 * Runs named countdowns and stopwatches, and works out how long gifts and live events still have
 * to wait. StartTimer puts a shared ticker into _runningTickers and starts a routine that updates
 * it about once a second; the text methods only read that ticker. Time is measured between clock
 * readings, not by counting passes, so a long pause is made up for on the next pass. Stopping sets
 * a flag that the routine sees when it resumes. Reward and event timers start with a cooldown
 * worked out from dates, which is computed again when the server clock moves.
 */
#include "social/timers/TickerService.h"

#include <cmath>

#include "core/document/NumberText.h"
#include "engine/object/DateText.h"
#include "engine/routine/Clock.h"
#include "kernel/settings/VeskSettingsData.h"

namespace game {
namespace {

constexpr const char* Gifts = "gifts";

double Seconds(Date::duration length) {
    return std::chrono::duration<double>(length).count();
}

// Whole minutes and seconds, the last one begun counts: 59.5 seconds are "1:00".
std::string CounterText(double timeLeft) {
    // Minutes aren't split into hours, so two hours are "120:00"; TimeInDays relies on that.
    const auto seconds = static_cast<std::int64_t>(std::ceil(timeLeft));
    return fmt::format("{}:{:02}", seconds / 60, seconds % 60);
}

}  // namespace

void TickerService::Inject(Injector& injector) {
    injector(serverTime);
    injector(networkCheck);
    injector(routineRunner);
    injector(onTimerLoopCompleteSignal);
    injector(rewardConfigModel);
    injector(rewardStateModel);
    injector(eventConfigModel);
    injector(eventSystemService);
    injector(logger);
}

void TickerService::Init() {
    serverTime->HasMoved().Add(this, &TickerService::OnClockMoved);
    StartRewardTimer();
}

// ---- timers

void TickerService::StartTimer(double from, const std::string& id, bool looping) {
    Debugger::Assert(!_runningTickers.contains(id), "There is a timer already: " + id);
    const auto ticker = std::make_shared<TickerObject>();
    // Entered before the routine starts, so the ticker can be found from its first pass on.
    _runningTickers[id] = ticker;
    ticker->routine = routineRunner->StartCoroutine(Run(ticker, from, id, looping));
}

Routine TickerService::Run(Ticker ticker, double from, std::string id, bool looping) {
    ticker->timeLeft = from;
    while (!ticker->stop) {
        // The first pass only takes a clock reading, so the full time is shown at first. The
        // reward timer stays on server time even when offline, because its cooldown is worked out
        // from that clock.
        CountDown(*ticker, id == RewardTimerID || networkCheck->HasInternetConnection());
        const bool isOver = ticker->timeLeft <= 0;
        // Starts again from the full length; time past the end is dropped, so a 10 second timer at
        // -3 goes back to 10, not 7.
        if (isOver && looping) ticker->timeLeft = from;
        if (isOver && !looping) ticker->stop = true;
        ticker->timerCounter = CounterText(std::max(ticker->timeLeft, 0.0));
        // A finished timer is still in the map here and leaves it when the routine resumes. A
        // listener that wants to start the same id again must call StopTimer first, or the
        // assertion in StartTimer fails.
        if (isOver) onTimerLoopCompleteSignal->Dispatch(id);
        co_yield engine::Seconds(1);
    }
    const auto entry = _runningTickers.find(id);
    // The id may belong to a newer timer by now, which must stay; hence the comparison of tickers.
    if (entry != _runningTickers.end() && entry->second == ticker) _runningTickers.erase(entry);
}

// The two clocks may lie far apart, and each can be turned back.
void TickerService::CountDown(TickerObject& ticker, bool byServer) const {
    const Date now = byServer ? serverTime->GetLocalTime()
                              : ServerTime::TruncateMillisecs(Clock::Now() + Clock::ZoneOffset());
    // After a change of clock, as when the connection drops, this pass only takes a new reading,
    // since a difference between two clocks means nothing. A clock turned back counts as 0, so
    // time is never added.
    if (ticker.lastSystemTime && ticker.isByServer == byServer)
        ticker.timeLeft -= std::max(Seconds(now - *ticker.lastSystemTime), 0.0);
    ticker.lastSystemTime = now;
    ticker.isByServer = byServer;
}

// What is counted in stored dates stands differently now; the others just go on.
void TickerService::OnClockMoved(Date before, Date after) {
    for (const auto& [id, ticker] : _runningTickers) {
        // Moves the last reading along with the clock: if it jumps from 10:00 to 10:05, those five
        // minutes aren't counted as elapsed. Readings of the device clock stay as they are.
        if (ticker->isByServer && ticker->lastSystemTime) *ticker->lastSystemTime += after - before;
        if (id == RewardTimerID) ticker->timeLeft = RewardTimerCooldown();
        if (eventConfigModel->EventExists(id)) ticker->timeLeft = EventTimerCooldown(id);
    }
}

void TickerService::StopTimer(const std::string& id) {
    const auto entry = _runningTickers.find(id);
    if (entry == _runningTickers.end()) return;
    // The routine ends by itself when it next resumes. The entry goes at once, so the id is free
    // again, and stopping sends no completion signal.
    entry->second->stop = true;
    _runningTickers.erase(entry);
}

void TickerService::StopAllTimers() {
    for (const auto& [id, ticker] : _runningTickers) ticker->stop = true;
    _runningTickers.clear();
}

bool TickerService::IsTimerRunning(const std::string& id) const {
    return id == AnyID ? !_runningTickers.empty() : Find(id) != nullptr;
}

const TickerService::TickerObject* TickerService::Find(const std::string& id) const {
    const auto entry = _runningTickers.find(id);
    return entry == _runningTickers.end() ? nullptr : entry->second.get();
}

// What is shown for an id without a timer; the caller gives the text for ordinary ids.
std::string TickerService::Resting(const std::string& id, const char* other) {
    if (id == RewardTimerID) return " ";
    return id == EnergyTimerID ? "Full" : other;
}

std::string TickerService::TimerCounter(const std::string& id) const {
    const TickerObject* ticker = Find(id);
    return ticker ? ticker->timerCounter : Resting(id, "00:00");
}

std::string TickerService::TimerCounterInSeconds(const std::string& id) const {
    const TickerObject* ticker = Find(id);
    // Cuts off the fraction where TimerCounter rounds up: 59.5 seconds are "59" here and "1:00"
    // there.
    return ticker ? std::to_string(static_cast<std::int64_t>(std::max(ticker->timeLeft, 0.0)))
                  : Resting(id, "0");
}

std::string TickerService::TimeInDays(const std::string& id) const {
    const std::string text = TimerCounter(id);
    // The text before the colon is in minutes: "3000:00" gives 3000 / 1440, so "2D left". Below
    // one day, or when the text holds no number, the counter's text is returned unchanged.
    const int days = static_cast<int>(GetFloat(text.substr(0, text.find(':')))) / (24 * 60);
    return days < 1 ? text : fmt::format("{}D left", days);
}

float TickerService::GetFloat(const std::string& text) {
    return ParseFloat(text).value_or(0);
}

// ---- stopwatches

void TickerService::StartStopwatch(const std::string& id) {
    Debugger::Assert(!_runningStopwatches.contains(id), "There is a stopwatch already: " + id);
    _runningStopwatches[id] = Clock::RealTime();
}

bool TickerService::IsStopwatchRunning(const std::string& id) const {
    return id == AnyID ? !_runningStopwatches.empty() : _runningStopwatches.contains(id);
}

std::string TickerService::StopwatchCounter(const std::string& id) const {
    const auto started = _runningStopwatches.find(id);
    return started == _runningStopwatches.end()
               ? "-"
               : fmt::format("{:.1f}", Clock::RealTime() - started->second);
}

// ---- gifts

void TickerService::StartRewardTimer() {
    if (!VeskSettingsData::Instance().IsRewardSystemEnabled()) return;
    logger->Log("<color=yellow>RewardTimer</color>", "Init");
    // If the gift is already due, no timer starts and no completion signal comes.
    if (const double cooldown = RewardTimerCooldown(); cooldown > 0)
        StartTimer(cooldown, RewardTimerID, false);
}

double TickerService::GetRewardDelayInSeconds() const {
    const auto delay = rewardStateModel->NextDelay(Gifts);
    // Without a next delay the wait is 0, so the reward counts as expired. Otherwise the type sets
    // the unit: 4 with Hours gives 14400 seconds.
    if (!delay) return 0;
    switch (rewardConfigModel->GetDelayType(Gifts)) {
        case DelayType::Hours:
            return *delay * 3600.0;
        case DelayType::Days:
            return *delay * 86400.0;
        case DelayType::Minutes:
            return *delay * 60.0;
        default:
            return 1;
    }
}

double TickerService::SinceLastReward() const {
    return Seconds(serverTime->GetLocalTime() -
                   ServerTime::ToLocal(rewardStateModel->GetLastRewardedDate(Gifts)));
}

bool TickerService::RewardTimerExpired() const {
    const double elapsed = SinceLastReward();
    // A negative time means that the last reward lies in the future by the present clock. It
    // counts as expired, so the wait can't grow beyond the delay.
    return elapsed < 0 || elapsed >= GetRewardDelayInSeconds();
}

double TickerService::RewardTimerCooldown() const {
    const double delay = GetRewardDelayInSeconds(), elapsed = SinceLastReward();
    logger->Log("<color=yelow>RewardTimer: Last rewarded date </color> ",
                rewardStateModel->GetLastRewardedDate(Gifts));
    logger->Log("<color=yelow>RewardTimer: Reward cooldown </color> ", NumberText(delay));
    logger->Log("<color=yelow>RewardTimer: Difference in time </color>", NumberText(elapsed));
    if (RewardTimerExpired()) {
        logger->Log("<color=yelow> RewardTimer: </color>", "Timer expired");
        return 0;
    }
    logger->Log("<color=yelow>RewardTimer: New time </color>", NumberText(delay - elapsed));
    // With a delay of 14400 seconds and 3600 elapsed, 10800 are left.
    return delay - elapsed;
}

// ---- live events

void TickerService::StartEventTimer(const std::string& eventID) {
    logger->Log("<color=blue>EventTimer </color>", "Start");
    if (const double cooldown = EventTimerCooldown(eventID); cooldown > 0)
        StartTimer(cooldown, eventID, false);
}

double TickerService::EventTimerCooldown(const std::string& eventID) const {
    const auto left = eventSystemService->TimeUntilEventEnds(eventID);
    logger->Log("<color=blue>EventTimer: </color> End Event Date",
                DateText(serverTime->GetLocalTime() + left));
    logger->Log("<color=blue>EventTimer: </color> Difference in time", NumberText(Seconds(left)));
    // An event that is over gives 0, which keeps StartEventTimer from starting a timer and makes a
    // running one end on its next pass after the clock has moved.
    if (left.count() <= 0) {
        logger->Log("<color=blue>EventTimer: </color>", "Event " + eventID + " expired!");
        return 0;
    }
    logger->Log("<color=blue>EventTimer: </color> New time", NumberText(Seconds(left)));
    return Seconds(left);
}

}  // namespace game
