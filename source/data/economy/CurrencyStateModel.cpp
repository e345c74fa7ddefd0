/*
 * Keeps the player's balances and announces their changes. The overloads with a key or a list end
 * in the one that takes a single element, where the order is fixed: a signal before the change,
 * the change, a signal with the new data, then the save. Decreases first pass SufficientCurrency,
 * which may send a signal itself.
 */
#include "data/economy/CurrencyStateModel.h"

#include "core/utilities/ICollectionExtensions.h"

namespace game {

void CurrencyStateData::Describe(Fields& fields) {
    fields("currencies", currencies);
}

std::string CurrencyStateData::ToLogString() const {
    return "CurrencyStateData: Currencies:" + ICollectionExtensions::ArrayString(currencies);
}

void CurrencyStateModel::Inject(Injector& injector) {
    StateModel::Inject(injector);
    injector(updateCurrencySignal);
    injector(insufficientCurrencySignal);
    injector(currencyIncreasingSignal);
    injector(currencyDecreasingSignal);
}

std::optional<GameElementData> CurrencyStateModel::GetCurrency(const EnumKey& key) const {
    const int index = GetIndex(key.name);
    // Gives a copy of the entry; changing it leaves the balance alone.
    return index < 0 ? std::nullopt : std::optional(_data.currencies[index]);
}

int CurrencyStateModel::GetIndex(const std::string& key) const {
    return GameElementListExtensions::GetIndex(_data.currencies, key);
}

int CurrencyStateModel::GetCurrencyAmount(const std::string& key) const {
    const int index = GetIndex(key);
    return index < 0 ? 0 : _data.currencies[index].value;
}

bool CurrencyStateModel::IncreaseCurrency(const GameElementData& amount) {
    // Sent first, so listeners still find the old balance in the model.
    currencyIncreasingSignal->Dispatch(amount);
    GameElementListExtensions::Increase(_data.currencies, amount);
    updateCurrencySignal->Dispatch(_data);
    return Save();
}

bool CurrencyStateModel::IncreaseCurrency(const EnumKey& key, int value) {
    return IncreaseCurrency(GameElementData::CreateCurrency(key, value));
}

bool CurrencyStateModel::IncreaseCurrency(const std::vector<GameElementData>& currencyAmounts) {
    for (const GameElementData& amount : currencyAmounts) IncreaseCurrency(amount);
    // Each amount has already been saved by its own call. The result is that of this last save
    // alone.
    return Save();
}

bool CurrencyStateModel::DecreaseCurrency(const GameElementData& amount) {
    if (SufficientCurrency(amount)) {
        currencyDecreasingSignal->Dispatch(amount);
        // A listener may have changed the list.
        const int index = GetIndex(amount);
        if (index >= 0) _data.currencies[index] -= amount;
        updateCurrencySignal->Dispatch(_data);
    }
    return Save();
}

bool CurrencyStateModel::DecreaseCurrency(const EnumKey& key, int value) {
    return DecreaseCurrency(GameElementData::CreateCurrency(key, value));
}

bool CurrencyStateModel::DecreaseCurrency(const std::vector<GameElementData>& currencyAmounts) {
    // With a balance of 8 and two entries of 5 for the same currency, the first leaves 3 and the
    // second is skipped, so a list can be taken in part.
    for (const GameElementData& amount : currencyAmounts) DecreaseCurrency(amount);
    return Save();
}

bool CurrencyStateModel::SufficientCurrency(const GameElementData& amount) {
    const int index = GetIndex(amount);
    // An entry that is too small gives false without a signal. Only a currency with no entry gets
    // as far as the dispatch, even for an amount of 0.
    if (index >= 0) return _data.currencies[index].value >= amount.value;
    insufficientCurrencySignal->Dispatch(_data);
    return false;
}

bool CurrencyStateModel::SufficientCurrency(const EnumKey& key, int value) {
    return SufficientCurrency(GameElementData::CreateCurrency(key, value));
}

bool CurrencyStateModel::SufficientCurrency(const std::vector<GameElementData>& currencyAmounts) {
    // Stops at the first amount that fails, so at most one signal goes out. An empty list is
    // sufficient.
    return std::all_of(currencyAmounts.begin(), currencyAmounts.end(),
                       [this](const auto& amount) { return SufficientCurrency(amount); });
}

bool CurrencyStateModel::VerifyRestriction(const GameElementData& restriction) const {
    // Sends no signal, and a currency without an entry counts as 0, so a restriction of 0 is met.
    return GetCurrencyAmount(restriction.key) >= restriction.value;
}

}  // namespace game
