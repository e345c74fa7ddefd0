/*
 * Keeps a clock as a base time in universal time plus the real seconds counted since; the zone
 * offset is added only when the time is read. Init restores both parts from the preferences, and a
 * pause or quit folds the running stretch into _timeDiff and saves them. A time from the server
 * replaces the base through Move, which drops the count and tells the listeners of HasMoved.
 */
#include "online/clock/ServerTime.h"

#include <fmt/format.h>

#include "data/database/MVPlayerPrefs.h"
#include "engine/device/Application.h"
#include "engine/device/Console.h"
#include "engine/ioc/Injector.h"
#include "engine/object/DateText.h"

namespace game {
namespace {

using namespace std::chrono;

constexpr const char* Tag = "ServerTime";
constexpr const char* ServerTimeKey = "ServerTime";
constexpr const char* TimeDiff = "ServerTime_TimeDiff";
constexpr Date FirstDay = sys_days(year(1) / 1 / 1);

int WholeSeconds(Date::duration length) {
    return static_cast<int>(duration_cast<seconds>(length).count());
}

}  // namespace

void ServerTime::Inject(Injector& injector) {
    injector(syncService);
    injector(gamePausedSignal);
    injector(gameQuitSignal);
}

void ServerTime::Init() {
    // The persisted time comes back in the device's zone, so the offset is taken off again to get
    // the universal base.
    _serverTime = GetPersistedServerTime() - Clock::ZoneOffset();
    _timeDiff = seconds(MVPlayerPrefs::GetValue(TimeDiff, 0));
    _countedFrom = Clock::RealTime();
    TaggedLogger().Log(Tag, fmt::format("Init - Set server time to: {} Set time diff to: {}",
                                        DateText(_serverTime), WholeSeconds(_timeDiff)));
    gamePausedSignal->AddListener(this, &ServerTime::OnGamePaused);
    Application::PauseChanged().Add(this, &ServerTime::OnPauseChanged);
    gameQuitSignal->AddListener(this, &ServerTime::OnGamePausedOrQuit);
}

// With _timeDiff at 100 s, _countedFrom at 50 and the real time at 80 this gives 130 s; during a
// pause it stays at what was folded in.
Date::duration ServerTime::Counted() const {
    if (_isPaused) return _timeDiff;
    return _timeDiff + duration_cast<Length>(duration<double>(Clock::RealTime() - _countedFrom));
}

void ServerTime::ReCalculateTimeDiffFromServer() {
    // Counted() reads _countedFrom, so it must come before the restart below, or the running
    // stretch is lost.
    _timeDiff = Counted();
    _countedFrom = Clock::RealTime();
}

Date ServerTime::GetLocalTime() const {
    return TruncateMillisecs(_serverTime + Counted() + _skipTimeForDebug + Clock::ZoneOffset());
}

void ServerTime::Set(const std::string& serverTime) {
    const auto date = ParseDate(serverTime);
    if (!date) {
        TaggedLogger().LogWarning(Tag, "The server's time is no date: " + serverTime);
        return;
    }
    // Set before Move, so that listeners of HasMoved already find IsSet() true.
    _aheadOfDevice = *date - Clock::Now();
    Move(*date);
}

void ServerTime::SetAtLeast(const std::string& serverTime) {
    const auto date = ParseDate(serverTime);
    // Leaves _aheadOfDevice alone: such a time doesn't make IsSet() true.
    if (date && *date > _serverTime + Counted()) Move(*date);
}

void ServerTime::Move(Date date) {
    const Date before = GetLocalTime();
    _serverTime = TruncateMillisecs(date);
    // Needed for its restart of _countedFrom; the sum it leaves in _timeDiff belongs to the old
    // base and is cleared next.
    ReCalculateTimeDiffFromServer();
    _timeDiff = {};
    TaggedLogger().Log(
        Tag, fmt::format("ServerTime.Set: serverTime={} timeDiff=0", DateText(_serverTime)));
    _hasMoved.Invoke(before, GetLocalTime());
}

Date ServerTime::ToLocal(const std::string& serverTime) {
    const auto date = ParseDate(serverTime);
    return TruncateMillisecs(date.value_or(FirstDay) + Clock::ZoneOffset());
}

std::string ServerTime::ToServerString(Date date) {
    return DateText(date - Clock::ZoneOffset());
}

// Stays within the calendar day: for 03:00 and hour 6 the result is 06:00 of that same day, thus
// later than the date given.
Date ServerTime::DayAt(Date date, int hour) {
    return floor<days>(date) + hours(hour);
}

// With a stored start of 1 January 06:00, 2 January is one whole day away and counts from 07:00
// on, while 3 January counts from midnight, being two days away.
bool ServerTime::IsNewDay(const std::string& lastStoredDay) const {
    const Date now = GetLocalTime();
    const auto wholeDays = duration_cast<days>(GetDateStart(now) - ToLocal(lastStoredDay));
    if (wholeDays != days(1)) return wholeDays > days(1);
    // A day that has just begun counts from the next hour on.
    return now - floor<days>(now) >= hours(_newDayHour + 1);
}

Date ServerTime::GetPersistedServerTime() {
    return ToLocal(MVPlayerPrefs::GetValue(ServerTimeKey, ""));
}

void ServerTime::OnGamePaused() {
    // Must precede the flag: once _isPaused is set, Counted() leaves out the running stretch.
    OnGamePausedOrQuit();
    _isPaused = true;
}

void ServerTime::OnPauseChanged(bool isPaused) {
    // The exchange lets only a resume that follows a noted pause restart the count; another one
    // would throw away running seconds.
    if (!isPaused && std::exchange(_isPaused, false)) _countedFrom = Clock::RealTime();
}

void ServerTime::OnGamePausedOrQuit() {
    ReCalculateTimeDiffFromServer();
    const int counted = WholeSeconds(_timeDiff);
    TaggedLogger().Log(Tag, fmt::format("OnGamePaused - Saving Server Time {} ,time difference: {}",
                                        DateText(_serverTime), counted));
    MVPlayerPrefs::SetValue(ServerTimeKey, DateText(_serverTime));
    MVPlayerPrefs::SetValue(TimeDiff, counted);
    MVPlayerPrefs::Save();
}

}  // namespace game
