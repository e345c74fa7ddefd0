#pragma once

#include <chrono>
#include <optional>
#include <string>

#include "engine/routine/Clock.h"
#include "kernel/signals/LifecycleSignals.h"
#include "online/sync/ISyncService.h"

namespace game {

// The clock of everything that must not follow the device's date: the last time that the game
// server told, and the real seconds in which the game has run since then, also over several runs.
// Without a server it begins with the first day of the year 1.
//
// Dates are in the device's zone and whole seconds. The server's texts are in universal time:
// "2015-01-01T12:00:00Z".
class ServerTime : public Object {
public:
    using Seconds = std::chrono::seconds;

    void Inject(Injector& injector) override;
    void OnInjected() override { Init(); }
    void Init();

    // Now.
    Date GetLocalTime() const;
    // Takes a time that the server tells. A text that is no date is reported and changes nothing.
    void Set(const std::string& serverTime);
    // The same for a time that may lie in the past: the clock is never turned back by it.
    void SetAtLeast(const std::string& serverTime);
    // Begins to count anew, on top of what was counted.
    void ReCalculateTimeDiffFromServer();
    // Asks the server.
    void Refresh() { syncService->GetServerTime(); }

    // A text that is no date reads as the first day of all.
    static Date ToLocal(const std::string& serverTime);
    static Date ToLocal(Date date) { return TruncateMillisecs(date); }
    static std::string ToServerString(Date date);
    std::string GetAsServerString() const { return ToServerString(GetLocalTime()); }

    static Date TruncateMillisecs(Date date) { return std::chrono::floor<Seconds>(date); }
    // The date's day at noon, and at the hour at which a day of the game begins.
    static Date TruncateTime(Date date) { return DayAt(date, 12); }
    static Date GetDateStart(Date date) { return DayAt(date, _newDayHour); }
    std::string GetTodayStart() const { return ToServerString(GetDateStart(GetLocalTime())); }
    // Whether a day of the game has begun since then.
    bool IsNewDay(const std::string& lastStoredDay) const;
    // The server's time as it was kept at the last pause or quit.
    static Date GetPersistedServerTime();

    // Whether a server has told the time since the game was started. Until then the clock is late
    // by all the time for which the game was closed.
    bool IsSet() const { return _aheadOfDevice.has_value(); }
    // How much later it is at the server than by the device's date; 0 until it has told.
    Date::duration AheadOfDevice() const { return _aheadOfDevice.value_or(Length()); }
    // After the clock was set: with what it showed before and shows now.
    Event<Date, Date>& HasMoved() { return _hasMoved; }

    // Lets the game believe that it is so much later.
    Seconds SkipTimeForDebug() const { return _skipTimeForDebug; }
    void SetSkipTimeForDebug(Seconds skipped) { _skipTimeForDebug = skipped; }

private:
    using Length = Date::duration;

    static constexpr int _newDayHour = 6;

    static Date DayAt(Date date, int hour);
    void Move(Date date);
    Length Counted() const;
    void OnGamePausedOrQuit();
    void OnGamePaused();
    void OnPauseChanged(bool isPaused);

    Ref<ISyncService> syncService;
    Ref<GamePausedSignal> gamePausedSignal;
    Ref<GameQuitSignal> gameQuitSignal;
    Date _serverTime;         // in universal time
    Length _timeDiff{};       // counted until the clock was last saved or set
    double _countedFrom = 0;  // real time since which it counts on
    bool _isPaused = false;
    Seconds _skipTimeForDebug{};
    std::optional<Length> _aheadOfDevice;
    Event<Date, Date> _hasMoved;
};

}  // namespace game
