#pragma once

#include "data/economy/CurrencyStateModel.h"
#include "data/economy/ItemConfigData.h"
#include "engine/ioc/Command.h"

namespace game {

// Follow the signals of the same name. Nothing is to be done at this time.
class CurrencyIncreasingCommand : public Command {
public:
    void Inject(Injector& injector) override { injector(amount); }
    void Execute() override {}

private:
    GameElementData amount;
};
class CurrencyDecreasingCommand : public Command {
public:
    void Inject(Injector& injector) override { injector(amount); }
    void Execute() override {}

private:
    GameElementData amount;
};

// Adds what a row costs to the balances; for a signal with such a row. None is bound to it.
class PurchaseCurrencyCommand : public Command {
public:
    void Inject(Injector& injector) override;
    void Execute() override;

private:
    Ref<CurrencyStateModel> currencyStateModel;
    ItemConfigData itemConfigData;
};

}  // namespace game
