/*
 * Credits the costs of an item row to the player's balances.
 */
#include "data/economy/CurrencyCommands.h"

namespace game {

void PurchaseCurrencyCommand::Inject(Injector& injector) {
    injector(currencyStateModel);
    injector(itemConfigData);
}

void PurchaseCurrencyCommand::Execute() {
    // Leaves early because the list form of IncreaseCurrency saves even when the list is empty.
    if (itemConfigData.costs.empty()) return;
    Console::Log("PurchaseCurrencyCommand of " + EnumText(itemConfigData.itemType));
    currencyStateModel->IncreaseCurrency(itemConfigData.costs);
}

}  // namespace game
