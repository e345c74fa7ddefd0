#pragma once

#include <vector>

#include "data/economy/CurrencyStateModel.h"
#include "data/economy/InventoryStateModel.h"
#include "data/economy/ProgressStateModel.h"

namespace game {

// Tells whether the player has what something requires.
class RestrictionVerifier : public Object {
public:
    void Inject(Injector& injector) override;

    // Sends those that are not met on the RestrictionsNotMetSignal. Takes nothing from the player.
    bool VerifyRestrictions(const std::vector<GameElementData>& restrictions);

private:
    bool IsMet(const GameElementData& restriction) const;

    Ref<CurrencyStateModel> currencyStateModel;
    Ref<InventoryStateModel> inventoryStateModel;
    Ref<ProgressStateModel> progressStateModel;
    Ref<RestrictionsNotMetSignal> restrictionsNotMetSignal;
};

}  // namespace game
