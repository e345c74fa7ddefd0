#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "data/economy/CurrencyStateModel.h"
#include "data/models/GeneralParameterConfigModel.h"
#include "online/clock/ServerTime.h"
#include "social/energy/EnergyStateModel.h"

namespace game {

// Energy was added, and energy was spent.
class EnergyChargeCompleteSignal : public Signal<> {};
class EnergyConsumedCompleteSignal : public Signal<> {};

// Energy to play with: a currency that comes back with time, one by one, up to a limit. What is due
// is given when somebody asks how long the next one takes.
class EnergySystemService : public Object {
public:
    // How a number of seconds is shown.
    using Stringifier = std::function<std::string(int seconds)>;

    void Inject(Injector& injector) override;
    void OnInjected() override { Init(); }
    void Init() { AdjustForShiftInServerTime(); }

    // The first question fills it up.
    int EnergyAmount();
    bool IsEnergyEmpty() { return EnergyAmount() == 0; }
    // A gift may have brought more than comes back by itself.
    bool IsEnergyFull() { return EnergyAmount() >= MaxEnergy(); }
    bool IsEnergyPartial() { return !IsEnergyFull() && !IsEnergyEmpty(); }
    int MaxEnergy() const;
    // Seconds until one comes back.
    int MaxCooldownTimer() const;

    // Nothing happens when there is less.
    void ConsumeEnergy(int energyToConsume);
    void ChargeEnergy(int energyToCharge, bool allowOvercharge);
    // Gives what is due, and the time that is left until the next one: "4:59".
    std::string TimeLeftUntilNextCharge(const Stringifier& timeLeftStringifer = {});
    Date::duration CalcTimeSinceLastCharge() const;
    // A clock that has jumped by more than a year was set for the first time: then the time for
    // which the player was away stands for what has passed.
    void AdjustForShiftInServerTime();
    // True once in the life of an installation.
    static bool FirstTimeRun();

private:
    std::int64_t SecondsSinceLastCharge() const;

    Ref<CurrencyStateModel> currencyStateModel;
    Ref<EnergyStateModel> energyStateModel;
    Ref<EnergyChargeCompleteSignal> energyChargeCompleteSignal;
    Ref<EnergyConsumedCompleteSignal> energyConsumedCompleteSignal;
    Ref<GeneralParameterConfigModel> generalParameterConfigModel;
    Ref<ServerTime> serverTime;
    Ref<TaggedLogger> logger;
};

}  // namespace game
