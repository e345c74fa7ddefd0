/*
 * Declares the command that shares out collected elements among the inventory, currency and
 * progress models.
 */
#pragma once

#include <vector>

#include "data/economy/CurrencyStateModel.h"
#include "data/economy/InventoryStateModel.h"
#include "data/economy/ProgressStateModel.h"
#include "kernel/ioc/GameCommand.h"

namespace game {

// Gives the player what the CollectGameElementsSignal lists.
class CollectGameElementsCommand : public GameCommand {
public:
    void Inject(Injector& injector) override;
    void Execute() override;

private:
    void Collect(const GameElementData& element);
    void CollectItem(const GameElementData& element);

    // Held by value, so the list doesn't depend on the sender's while the models dispatch signals
    // of their own.
    std::vector<GameElementData> gameElements;
    Ref<InventoryStateModel> inventoryStateModel;
    Ref<CurrencyStateModel> currencyStateModel;
    Ref<ProgressStateModel> progressStateModel;
    // Only read, to find out whether an item stands for currency.
    Ref<ItemConfigModel> itemConfigModel;
};

}  // namespace game
