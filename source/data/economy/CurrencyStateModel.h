#pragma once

#include <optional>
#include <string>
#include <vector>

#include "data/economy/EconomySignals.h"
#include "data/economy/GameElementData.h"
#include "data/models/StateModel.h"

namespace game {

// The player's balances, as stored: one entry for each currency.
struct CurrencyStateData : IStateData {
    std::vector<GameElementData> currencies;

    void Describe(Fields& fields) override;
    std::string GetStateName() const override { return "currencyState"; }
    std::string ToLogString() const override;
};

// The player's balances. Operations that change them save at once and give the save's result, also
// when a balance didn't suffice and nothing changed.
class CurrencyStateModel : public StateModel<CurrencyStateData> {
public:
    void Inject(Injector& injector) override;

    std::optional<GameElementData> GetCurrency(const EnumKey& key) const;
    // -1 for a currency that the player has never had.
    int GetIndex(const std::string& key) const;
    int GetIndex(const GameElementData& currency) const { return GetIndex(currency.key); }
    int GetCurrencyAmount(const std::string& key) const;
    int GetCurrencyAmount(const EnumKey& key) const { return GetCurrencyAmount(key.name); }

    bool IncreaseCurrency(const GameElementData& amount);
    bool IncreaseCurrency(const EnumKey& key, int value);
    bool IncreaseCurrency(const std::vector<GameElementData>& currencyAmounts);

    // A balance that doesn't suffice stays as it is. In a list each is taken by itself.
    bool DecreaseCurrency(const GameElementData& amount);
    bool DecreaseCurrency(const EnumKey& key, int value);
    bool DecreaseCurrency(const std::vector<GameElementData>& currencyAmounts);

    // Tests each by itself: two amounts of one currency may be too much together.
    bool SufficientCurrency(const GameElementData& amount);
    bool SufficientCurrency(const EnumKey& key, int value);
    bool SufficientCurrency(const std::vector<GameElementData>& currencyAmounts);

    // Whether there is as much as that, whatever the element's type is.
    bool VerifyRestriction(const GameElementData& restriction) const;

private:
    Ref<UpdateCurrencySignal> updateCurrencySignal;
    Ref<InsufficientCurrencySignal> insufficientCurrencySignal;
    Ref<CurrencyIncreasingSignal> currencyIncreasingSignal;
    Ref<CurrencyDecreasingSignal> currencyDecreasingSignal;
};

}  // namespace game
