/*
 * Decides when to ask for a rating and opens the store. Points, refusal and last display are
 * loaded at construction and written to Preferences at each change, so they outlast a restart. A
 * satisfaction event first lets UpdateInfo clear the points of another version, then raises them
 * and asks ShouldShow without using them up; ShouldShowRateUs does use them up when the answer is
 * yes.
 */
#include "publishing/rateus/DravoRateUsService.h"

#include <algorithm>
#include <charconv>

#include "engine/device/Console.h"
#include "engine/object/DateText.h"
#include "engine/resource/Preferences.h"
#include "publishing/sdk/DravoMgr.h"
#include "publishing/sdk/DravoUtils.h"

namespace game {
namespace {

constexpr const char* NeverShowKey = "neverShow";
constexpr const char* PointsKey = "satisfactionPoints";
constexpr const char* LastDisplayedKey = "lastDisplayed";
constexpr const char* VersionKey = "lastUpdatedVersion";

// 123 for "1.2.3"; -1 for a version without any number.
int VersionNumber() {
    std::string digits = DravoUtils::bundleVersion();
    std::erase_if(digits, [](char c) { return c < '0' || c > '9'; });
    int number = -1;
    // With no digits, or more than an int can hold, from_chars leaves the number at -1.
    std::from_chars(digits.data(), digits.data() + digits.size(), number);
    return number;
}

int Setting(const char* name) {
    // The upper bound leaves room for the threshold + 1 in LargeSatisfactionPointReached.
    return static_cast<int>(std::clamp<std::int64_t>(
        DravoMgr::Instance()->LocalConfig().GetLong({"rateUs", name}, 0), 0, 1 << 30));
}

}  // namespace

// The settings are read just once, so the local config must be there before this is constructed. A
// date that can't be parsed counts as never displayed.
DravoRateUsService::DravoRateUsService(const Ref<IDravoServiceManager>&)
    : _satisfactionPointsThreshold(Setting("satisfactionPointsThreshold")),
      _coolDown(Setting("coolDown")),
      _satisfactionPoints(Preferences::GetInt(PointsKey)),
      _neverShow(Preferences::GetInt(NeverShowKey) == 1),
      _lastDisplayed(ParseDate(Preferences::GetString(LastDisplayedKey)).value_or(Date::min())) {}

void DravoRateUsService::SetPoints(int points) {
    _satisfactionPoints = points;
    Preferences::SetInt(PointsKey, points);
}

void DravoRateUsService::UpdateInfo() {
    const int version = VersionNumber();
    const int last = Preferences::GetInt(VersionKey, -1);
    if (last == -1)
        Console::Warning(
            "[RateUsService] Warning - Could not parse last version updated by rate us service");
    // Not only a higher one: 2.0 gives a lower number than 1.10. An unreadable one is none.
    if (version < 0 || last == version) return;
    Preferences::SetInt(VersionKey, version);
    SetPoints(0);
}

bool DravoRateUsService::SmallSatisfactionPointReached() {
    UpdateInfo();
    SetPoints(_satisfactionPoints + 1);
    return ShouldShow(false);
}

bool DravoRateUsService::LargeSatisfactionPointReached() {
    UpdateInfo();
    // Passes the threshold in one step: with 5 the points become 6, whatever they were.
    SetPoints(_satisfactionPointsThreshold + 1);
    return ShouldShow(false);
}

bool DravoRateUsService::ShouldShow(bool resetPoints) {
    if (_neverShow) {
        Console::Log("ShouldShow return false since _neverShow = true");
        return false;
    }
    // The smallest date means never displayed and is kept out of the subtraction, which could
    // overflow with it.
    if (_lastDisplayed != Date::min() &&
        Clock::Now() - _lastDisplayed < std::chrono::minutes(_coolDown)) {
        Console::Log("ShouldShow return false since CoolDown is not over");
        return false;
    }
    if (_satisfactionPoints < _satisfactionPointsThreshold) {
        Console::Log(
            fmt::format("ShouldShow return false since _satisfactionPoints '{}' < "
                        "_satisfactionPointsThreshold '{}'",
                        _satisfactionPoints, _satisfactionPointsThreshold));
        return false;
    }
    // Comes after all the checks, so a no costs no points.
    if (resetPoints) SetPoints(0);
    return true;
}

void DravoRateUsService::Show(bool) {
    // Set before the store is tried, so the cool-down also starts when the launcher is missing.
    _lastDisplayed = Clock::Now();
    Preferences::SetString(LastDisplayedKey, DateText(_lastDisplayed));
    const JavaObject launcher = JavaObject::New("com.morvane.dravosdk.core.AppLauncher");
    if (launcher)
        launcher.Call("OpenAppImpl", "google", nullptr, nullptr, DravoUtils::CurrentActivity());
    else
        Console::Log("DravoRateUsService:: Could not initiate appLauncher - class not found");
}

void DravoRateUsService::NeverShow() {
    _neverShow = true;
    Preferences::SetInt(NeverShowKey, 1);
}

}  // namespace game
