#include "publishing/privacy/BirthYear.h"

#include <algorithm>

#include "engine/resource/Preferences.h"
#include "engine/routine/Clock.h"
#include "publishing/sdk/DravoMgr.h"

namespace game {
namespace {

constexpr const char* YearKey = "GameAgeGateBirthYear";
// No clock is believed that shows an earlier year. It stays as it is: with a later one in its place
// an update would make children younger.
constexpr int EarliestYear = 2025;

int ThisYear() {
    const auto today = std::chrono::floor<std::chrono::days>(Clock::Now() + Clock::ZoneOffset());
    return std::max(static_cast<int>(std::chrono::year_month_day(today).year()), EarliestYear);
}

}  // namespace

void BirthYear::SetAge(int age) {
    const int year = ThisYear() - age;
    Preferences::SetInt(YearKey, year);
    TellDravo(&DravoMgr::GetAudience,
              [year](IDravoAudience& audience) { audience.SetBirthYear(year); });
}

std::optional<int> BirthYear::Get() {
    // One that is missing is worked out anew, and one from a clock that isn't believed: it would
    // make a child an adult.
    const int age = Preferences::GetInt(ageGateAgeKey, -1);
    if (age >= 0 && Preferences::GetInt(YearKey) + age < EarliestYear)
        Preferences::SetInt(YearKey, ThisYear() - age);
    if (!Preferences::HasKey(YearKey)) return std::nullopt;
    const int year = Preferences::GetInt(YearKey);
    // One that is still to come isn't put right for good: it may be today's clock that is wrong.
    return year > ThisYear() && age >= 0 ? ThisYear() - age : year;
}

}  // namespace game
