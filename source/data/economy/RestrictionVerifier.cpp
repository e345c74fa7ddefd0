/*
 * Asks the currency, inventory or progress model about each requirement, by its type, and reports
 * all that are not met in a single signal instead of stopping at the first.
 */
#include "data/economy/RestrictionVerifier.h"

namespace game {

void RestrictionVerifier::Inject(Injector& injector) {
    injector(currencyStateModel);
    injector(inventoryStateModel);
    injector(progressStateModel);
    injector(restrictionsNotMetSignal);
}

bool RestrictionVerifier::VerifyRestrictions(const std::vector<GameElementData>& restrictions) {
    // Works on a copy, from which the met ones are dropped: of three with one met, the signal
    // carries two. An empty list counts as met and sends nothing.
    std::vector<GameElementData> notMet = restrictions;
    std::erase_if(notMet, [this](const GameElementData& one) { return IsMet(one); });
    if (notMet.empty()) return true;
    restrictionsNotMetSignal->Dispatch(notMet);
    return false;
}

bool RestrictionVerifier::IsMet(const GameElementData& restriction) const {
    switch (restriction.type) {
        case GameElementType::Currency:
            return currencyStateModel->VerifyRestriction(restriction);
        case GameElementType::Item:
            return inventoryStateModel->VerifyRestriction(restriction);
        case GameElementType::State:
            return progressStateModel->VerifyRestriction(restriction);
    }
    return false;  // a type that there isn't
}

}  // namespace game
