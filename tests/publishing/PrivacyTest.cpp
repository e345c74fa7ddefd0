/*
 * Checks what the SDK learns of the player's age, when its consent settings are offered and when a
 * rating is asked for. The tests put the clock, the stored preferences or the device's answers in
 * place first, then read the outcome from the services or from the calls that the device recorded.
 * The clock stands at 25 December 2026 until a test moves it.
 */
#include "engine/resource/Preferences.h"
#include "engine/routine/Clock.h"
#include "publishing/DeviceFixture.h"
#include "publishing/privacy/BirthYear.h"
#include "publishing/rateus/RateUsService.h"

namespace game {
namespace {

using testing::Contains;

class PrivacyTest : public DeviceTest {
protected:
    PrivacyTest() {
        Clock::SetNow(std::chrono::sys_days(std::chrono::year(2026) / 12 / 25));
        Clock::SetZoneOffset(std::chrono::minutes(0));
    }
};

// Adverts must know that the player is a child, also when the SDK comes up after the answer.
TEST_F(PrivacyTest, TellsTheBirthYearAlsoLater) {
    // The age becomes a year by subtraction, 2026 - 6 = 2020. No call goes out before Start, so
    // the year has to be kept until then.
    BirthYear::SetAge(6);
    EXPECT_EQ(CountCalls("Audience.setBirthYear(2020)"), 0);
    Start();
    EXPECT_EQ(CountCalls("Audience.setBirthYear(2020)"), 1);
    BirthYear::SetAge(7);
    EXPECT_THAT(device->Calls(), Contains("Audience.setBirthYear(2019)"));
}

TEST_F(PrivacyTest, KnowsTheBirthYearOfEarlierVersions) {
    EXPECT_FALSE(BirthYear::Get());
    // Only an age is stored here. The first Get turns it into 2026 - 5 = 2021 and that year has to
    // stick: worked out again in 2028 it would be 2023.
    Preferences::SetInt(BirthYear::ageGateAgeKey, 5);
    EXPECT_EQ(BirthYear::Get(), 2021);
    Clock::SetNow(std::chrono::sys_days(std::chrono::year(2028) / 1 / 1));
    EXPECT_EQ(BirthYear::Get(), 2021);
}

// By a device's wrong clock a child would be an adult for good.
TEST_F(PrivacyTest, DoesNotBelieveAClockFromLongAgo) {
    // An empty time point is 1970, which would give 1964 for a child of six. The expected 2019 is
    // what a clock in 2025 would give.
    Clock::SetNow({});
    BirthYear::SetAge(6);
    EXPECT_EQ(BirthYear::Get(), 2019);
    Preferences::SetInt("GameAgeGateBirthYear", 1964);  // from an earlier version
    Preferences::SetInt(BirthYear::ageGateAgeKey, 6);
    Start();
    EXPECT_EQ(CountCalls("Audience.setBirthYear(2019)"), 1);
}

TEST_F(PrivacyTest, HasNoBirthYearStillToCome) {
    const auto set = [](int year) {
        Clock::SetNow(std::chrono::sys_days(std::chrono::year(year) / 12 / 25));
    };
    Preferences::SetInt(BirthYear::ageGateAgeKey, 6);
    set(2040);
    BirthYear::SetAge(6);
    // Storing in 2040 gives 2034. While that year lies ahead, Get counts from the stored age
    // instead, 2027 - 6 = 2021, but must not overwrite it: the rows for 2034 and 2041 want 2034
    // back.
    for (const auto& [now, born] :
         {std::pair(2026, 2020), {2027, 2021}, {2034, 2034}, {2041, 2034}}) {
        set(now);
        EXPECT_EQ(BirthYear::Get(), born) << now;
    }
}

TEST_F(PrivacyTest, OffersTheSdksOwnSettingsByTheConsent) {
    Start();
    const auto isOffered = [] {
        return DravoMgr::Instance()->GetConsentService()->ShouldShowPrivacyPolicyOption();
    };
    EXPECT_FALSE(isOffered());
    for (const auto& [answer, offered] :
         {std::pair("NPA", true), {"pa", true}, {"ne", false}, {"what", false}}) {
        device->Tell("Consent.getConsentStr", std::string(answer));
        EXPECT_EQ(isOffered(), offered) << answer;
    }
}

TEST_F(PrivacyTest, AsksForARatingWhenItIsTime) {
    files.Add("shipped/dravo_google.json",
              R"({"rateUs": {"coolDown": 60, "satisfactionPointsThreshold": 2}})");
    Start();
    RateUsService service;
    EXPECT_FALSE(service.ShouldShowRateUs());
    EXPECT_FALSE(service.SmallSatisfactionPointReached());
    EXPECT_TRUE(service.SmallSatisfactionPointReached());
    EXPECT_TRUE(service.ShouldShowRateUs());
    EXPECT_FALSE(service.ShouldShowRateUs()) << "A yes uses up the points.";
    EXPECT_TRUE(service.LargeSatisfactionPointReached());
    service.Show();
    EXPECT_FALSE(service.ShouldShowRateUs()) << "Not so soon after the last time.";
    // The refusals before and after this line leave the large point unspent, so the yes at the end
    // needs no new one.
    Clock::SetNow(Clock::Now() + std::chrono::minutes(61));
    service.SetActive(false);
    EXPECT_FALSE(service.ShouldShowRateUs());
    service.SetActive(true);
    EXPECT_TRUE(service.ShouldShowRateUs());
    service.LargeSatisfactionPointReached();
    service.DialogResultEvent(RateUsDialogResult::Later, true);
    EXPECT_FALSE(service.ShouldShowRateUs());
}

}  // namespace
}  // namespace game
