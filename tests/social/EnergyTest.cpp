#include "data/database/MVPlayerPrefs.h"
#include "social/SocialFixture.h"
#include "social/energy/EnergySystemService.h"

namespace game {
namespace {

class EnergyTest : public SocialFixture {
protected:
    // As after a charge: five at most, and one more every 300 seconds.
    void Set(int amount, const std::string& lastCharge, const std::string& now) {
        const int difference = amount - energy->EnergyAmount();
        Get<CurrencyStateModel>()->IncreaseCurrency(CurrenciesType::energy, difference);
        Get<EnergyStateModel>()->SetLastChargeTime(lastCharge);
        SetClock(now);
    }

    Ref<EnergySystemService> energy = Get<EnergySystemService>();
};

TEST_F(EnergyTest, ComesBackWithTime) {
    int charges = 0;
    Get<EnergyChargeCompleteSignal>()->AddListener([&] { ++charges; });
    EXPECT_EQ(energy->EnergyAmount(), 5);
    EXPECT_EQ(charges, 1);
    SetClock("2026-05-01T10:00:00Z");
    energy->ConsumeEnergy(2);
    // The very first charge of an installation only starts the clock.
    EXPECT_EQ(energy->TimeLeftUntilNextCharge(), "5:00");
    EXPECT_EQ(energy->EnergyAmount(), 3);

    const struct {
        int before;
        const char *lastCharge, *now;
        int after;
        const char* left;
    } cases[] = {
        {3, "2026-05-01T10:00:00Z", "2026-05-01T10:11:40Z", 5, "5:00"},
        {4, "2026-05-01T10:00:00Z", "2026-05-01T10:11:40Z", 5, "5:00"},
        {1, "2026-05-01T10:00:00Z", "2026-05-01T10:11:40Z", 3, "5:00"},
        {3, "2026-05-01T10:00:00Z", "2026-05-01T10:01:01Z", 3, "3:59"},
        // Written by a device that speaks English or German, in its own time.
        {1, "5/1/2026 10:00:00 AM", "2026-05-01T10:01:00Z", 1, "4:00"},
        {1, "01.05.2026 10:00:00", "2026-05-01T10:01:00Z", 1, "4:00"},
        // A clock that was turned back, and one that stood in the year 1.
        {1, "2026-05-01T10:02:00Z", "2026-05-01T10:00:00Z", 1, "7:00"},
        {0, "0001-01-01T00:00:00Z", "2026-05-01T10:00:00Z", 5, "5:00"},
    };
    for (const auto& one : cases) {
        Set(one.before, one.lastCharge, one.now);
        EXPECT_EQ(energy->TimeLeftUntilNextCharge(), one.left) << one.lastCharge;
        EXPECT_EQ(energy->EnergyAmount(), one.after) << one.lastCharge;
    }
    energy->ConsumeEnergy(6);
    EXPECT_TRUE(energy->IsEnergyFull());
    energy->ConsumeEnergy(1);
    energy->ChargeEnergy(3, true);
    EXPECT_EQ(energy->EnergyAmount(), 7);
    EXPECT_TRUE(energy->IsEnergyFull()) << "Nothing comes back by itself.";
}

// A year away from the game counts as what it was when the game was last seen.
TEST_F(EnergyTest, FollowsAClockThatJumps) {
    energy->ChargeEnergy(0, false);
    energy->ConsumeEnergy(5);
    MVPlayerPrefs::SetValue("ServerTime", "2024-05-03T10:00:00Z");
    Set(0, "2024-05-03T09:58:00Z", "2026-05-01T10:00:00Z");
    EXPECT_EQ(energy->TimeLeftUntilNextCharge(), "3:00");
    EXPECT_EQ(Get<EnergyStateModel>()->LastChargeTime(), "2026-05-01T09:58:00Z");
}

TEST_F(EnergyTest, TakesFiveMinutesWhenTheConfigurationIsWrong) {
    for (const char* value : {"0", "-5", "soon"}) {
        SetRows("general_parameter_config",
                {{"EnergySystemRechargeTime",
                  std::string(R"("type":"string","value":")") + value + "\""}});
        EXPECT_EQ(energy->MaxCooldownTimer(), 300) << value;
    }
}

}  // namespace
}  // namespace game
