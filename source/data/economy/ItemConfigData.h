#pragma once

#include <string>
#include <vector>

#include "data/economy/GameElementData.h"
#include "data/models/AssetData.h"
#include "data/models/GenericPropertyData.h"
#include "data/models/IConfigData.h"

namespace game {

// What being granted a row of the catalogue gives: the item itself, an amount of a currency, the
// item with an announcement when it is bought, or nothing, since the row is only a pack's price.
enum class ItemType { Item = 0, Currency = 1, Reward = 2, PackCost = 3 };

// A row of the item catalogue: something that the player can own or be given.
struct ItemConfigData : IConfigData {
    std::string id;
    std::string name;
    int quantity = 1;  // of one grant
    std::string category;
    int index = 1;  // the place in lists
    std::string currencyKey;
    ItemType itemType = ItemType::Item;
    std::string itemTypeKey;  // of a currency row: the currency; of a reward row: the reward
    std::vector<GameElementData> costs;
    std::vector<GameElementData> alternativeCosts;  // the price when there are no costs
    std::vector<GameElementData> restrictions;      // what the player must have to buy it
    std::vector<AssetData> assets;
    std::vector<GenericPropertyData> properties;

    void Describe(Fields& fields) override;
    std::string GetTableName() const override { return "item_config"; }
    std::string GetId() const override { return id; }
    std::string ToLogString() const override;
};

}  // namespace game
