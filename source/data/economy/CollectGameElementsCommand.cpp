/*
 * Hands out a list of game elements one by one, each to the state model that keeps its kind.
 * Execute logs an element and passes it to Collect, which chooses by type; items take a further
 * step through CollectItem, because the item's row decides between inventory and balance.
 */
#include "data/economy/CollectGameElementsCommand.h"

namespace game {

void CollectGameElementsCommand::Inject(Injector& injector) {
    GameCommand::Inject(injector);
    injector(gameElements);
    injector(inventoryStateModel);
    injector(currencyStateModel);
    injector(progressStateModel);
    injector(itemConfigModel);
}

void CollectGameElementsCommand::Execute() {
    Log(Tag(), "Execute");
    for (const GameElementData& element : gameElements) {
        Log(Tag(), "<color=green>Collecting game element :</color> " + element.ToString());
        Collect(element);
    }
}

void CollectGameElementsCommand::Collect(const GameElementData& element) {
    // There is no default branch: an element of a type not named here is logged by Execute and
    // changes nothing.
    switch (element.type) {
        case GameElementType::State:
            progressStateModel->IncreaseProgress(element);
            break;
        case GameElementType::Item:
            CollectItem(element);
            break;
        case GameElementType::Currency:
            currencyStateModel->IncreaseCurrency(element);
            break;
    }
}

void CollectGameElementsCommand::CollectItem(const GameElementData& element) {
    const std::optional<ItemConfigData> row = itemConfigModel->GetItem(element.key);
    // Some items stand for an amount of a currency.
    if (row && row->itemType == ItemType::Currency)
        currencyStateModel->IncreaseCurrency(ItemConfigModel::ToGameElement(*row));
    else
        inventoryStateModel->IncreaseQuantity(element);
}

}  // namespace game
