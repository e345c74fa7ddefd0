/*
 * Works out regained energy from the stored time of the last charge instead of running a timer.
 * TimeLeftUntilNextCharge corrects that time after a clock jump, turns the whole cooldowns that
 * have passed into a charge, and formats the rest. Charging stamps the time anew, while spending
 * leaves it alone. The amount itself lives in the currency model, and changes made here are
 * announced by signals.
 */
#include "social/energy/EnergySystemService.h"

#include <algorithm>

#include "core/document/NumberText.h"
#include "data/database/MVPlayerPrefs.h"
#include "engine/object/DateText.h"
#include "kernel/utilities/StringLoggingExtensions.h"
#include "social/StoredDate.h"

namespace game {
namespace {

// Stands in for a recharge time that can't be used, and for a remaining time that comes out
// negative.
constexpr int DefaultCooldown = 300;  // seconds

const std::string& Tag() {
    static const std::string tag =
        StringLoggingExtensions::Colored("EnergySystemService", Colors::green);
    return tag;
}

// Minutes aren't split into hours: 65 gives "1:05" and 3700 gives "61:40".
std::string DefaultTimeUntilNextChargeStringfier(int seconds) {
    return fmt::format("{}:{:02}", seconds / 60, seconds % 60);
}

}  // namespace

void EnergySystemService::Inject(Injector& injector) {
    injector(currencyStateModel);
    injector(energyStateModel);
    injector(energyChargeCompleteSignal);
    injector(energyConsumedCompleteSignal);
    injector(generalParameterConfigModel);
    injector(serverTime);
    injector(logger);
}

// Without the parameter the limit is 0, so an amount of 0 already counts as full and nothing is
// charged.
int EnergySystemService::MaxEnergy() const {
    return generalParameterConfigModel->GetInt("EnergySystemMaxCharge", 0);
}

// The setting is text. If it is missing, no number, zero or negative, 300 is used, so the result
// is above zero and can be divided by.
int EnergySystemService::MaxCooldownTimer() const {
    const std::string configured =
        generalParameterConfigModel->GetString("EnergySystemRechargeTime", "");
    const int seconds = ParseInt(configured).value_or(DefaultCooldown);
    return seconds > 0 ? seconds : DefaultCooldown;
}

int EnergySystemService::EnergyAmount() {
    const EnumKey energy = CurrenciesType::energy;
    // A negative index means that the player has no entry for energy yet. The increase goes before
    // the signal because listeners such as EnergyCounterView ask for the amount again.
    if (currencyStateModel->GetIndex(energy.name) < 0) {
        currencyStateModel->IncreaseCurrency(energy, MaxEnergy());
        energyChargeCompleteSignal->Dispatch();
    }
    return currencyStateModel->GetCurrencyAmount(energy);
}

// All or nothing: with 3 left, a request for 5 takes none and sends no signal.
void EnergySystemService::ConsumeEnergy(int energyToConsume) {
    if (EnergyAmount() < energyToConsume) return;
    currencyStateModel->DecreaseCurrency(CurrenciesType::energy, energyToConsume);
    logger->Log(Tag(), fmt::format("Consuming energy by {}", energyToConsume));
    energyConsumedCompleteSignal->Dispatch();
}

// Overcharge lets a charge pass the limit, but not start at it. With a limit of 5 and 3 in store,
// a charge of 10 adds 2, or 10 when overcharge is allowed.
void EnergySystemService::ChargeEnergy(int energyToCharge, bool allowOvercharge) {
    if (IsEnergyFull()) return logger->Log(Tag(), "Energy full - skipping charge");
    if (!allowOvercharge) energyToCharge = std::min(energyToCharge, MaxEnergy() - EnergyAmount());
    energyToCharge = std::max(energyToCharge, 0);
    // The cooldown starts again here, before the first-run check, so the first run also leaves a
    // valid time behind although it adds nothing.
    energyStateModel->SetLastChargeTime(serverTime->GetAsServerString());
    if (FirstTimeRun()) return logger->Log(Tag(), "First time run - skipping charge");
    logger->Log(Tag(), fmt::format("Charging energy by {}", energyToCharge));
    currencyStateModel->IncreaseCurrency(CurrenciesType::energy, energyToCharge);
    energyChargeCompleteSignal->Dispatch();
}

std::string EnergySystemService::TimeLeftUntilNextCharge(const Stringifier& timeLeftStringifer) {
    // This has to come before the measuring, or a clock jump would count as years of waiting.
    AdjustForShiftInServerTime();
    std::int64_t passed = SecondsSinceLastCharge();
    if (passed < 0) {
        logger->Log(Tag(), fmt::format("TimeLeftUntilNextCharge - possible time manipulation, time "
                                       "since last charge : {}",
                                       passed % 60));
        energyStateModel->SetLastChargeTime(serverTime->GetAsServerString());
    }
    const int cooldown = MaxCooldownTimer();
    if (passed > cooldown && !IsEnergyFull()) {
        // Whole cooldowns are paid at once: 950 seconds at 300 each give 3, which ChargeEnergy
        // cuts to what fits. The time is then measured again, since the charge has moved its
        // start.
        ChargeEnergy(Saturate(passed / cooldown), false);
        passed = SecondsSinceLastCharge();
    }
    int left = Saturate(cooldown - passed);
    // Full energy isn't charged, so the time can run past the cooldown: 1000 seconds of 300 leave
    // -700, and the default is shown instead.
    if (left < 0) {
        logger->LogError(Tag(), fmt::format("TimeLeftUntilNextCharge ERROR : {}", passed % 60));
        left = DefaultCooldown;
    }
    return timeLeftStringifer ? timeLeftStringifer(left)
                              : DefaultTimeUntilNextChargeStringfier(left);
}

Date::duration EnergySystemService::CalcTimeSinceLastCharge() const {
    return serverTime->GetLocalTime() - StoredDate::Read(energyStateModel->LastChargeTime());
}

// The cast cuts fractions towards zero, so a clock less than a second behind doesn't count as
// negative.
std::int64_t EnergySystemService::SecondsSinceLastCharge() const {
    return std::chrono::duration_cast<std::chrono::seconds>(CalcTimeSinceLastCharge()).count();
}

void EnergySystemService::AdjustForShiftInServerTime() {
    if (CalcTimeSinceLastCharge() <= std::chrono::days(365)) return;
    logger->Log(Tag(), "AdjustForShiftInServerTime - shift in time since last charge");
    const Date last = StoredDate::Read(energyStateModel->LastChargeTime());
    const Date persisted = ServerTime::GetPersistedServerTime();
    // Say the last charge was at 10:00 and the persisted time is 10:20. The new last charge is
    // then 20 minutes before the present clock, which is worth 4 charges at 300 seconds each.
    const auto shift = persisted - last;
    if (shift <= Date::duration(0)) return;
    logger->Log(Tag(), "Restting last charge time due to shift in server time");
    energyStateModel->SetLastChargeTime(
        ServerTime::ToServerString(serverTime->GetLocalTime() - shift));
    logger->Log(
        Tag(),
        fmt::format("Adjusted for shift in server time - lastCharge:{}, "
                    "serverTimeWhenLastWentToBackground:{} difference:{} setting last charge time "
                    "to: {}",
                    DateText(last), DateText(persisted),
                    std::chrono::duration_cast<std::chrono::seconds>(shift).count(),
                    energyStateModel->LastChargeTime()));
}

// Asking changes the answer: the key is written on the first call, and its presence counts, not
// its value. A call made elsewhere would use up the first run that ChargeEnergy looks for.
bool EnergySystemService::FirstTimeRun() {
    if (MVPlayerPrefs::HasKey("firstTimer")) return false;
    MVPlayerPrefs::SetValue("firstTimer", 1);
    return true;
}

}  // namespace game
