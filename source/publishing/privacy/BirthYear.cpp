#include "publishing/privacy/BirthYear.h"

#include "engine/resource/Preferences.h"
#include "engine/routine/Clock.h"
#include "publishing/sdk/DravoMgr.h"

namespace game {
namespace {

constexpr const char* YearKey = "GameAgeGateBirthYear";

int ThisYear() {
    const auto today = std::chrono::floor<std::chrono::days>(Clock::Now() + Clock::ZoneOffset());
    return static_cast<int>(std::chrono::year_month_day(today).year());
}

}  // namespace

void BirthYear::SetAge(int age) {
    const int year = ThisYear() - age;
    Preferences::SetInt(YearKey, year);
    TellDravo(&DravoMgr::GetAudience,
              [year](IDravoAudience& audience) { audience.SetBirthYear(year); });
}

std::optional<int> BirthYear::Get() {
    if (!Preferences::HasKey(YearKey)) {
        if (!Preferences::HasKey(ageGateAgeKey)) return std::nullopt;
        Preferences::SetInt(YearKey, ThisYear() - Preferences::GetInt(ageGateAgeKey));
    }
    return Preferences::GetInt(YearKey);
}

}  // namespace game
