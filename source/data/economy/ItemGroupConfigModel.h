#pragma once

#include <optional>
#include <string>
#include <vector>

#include "data/economy/InventoryStateModel.h"
#include "data/economy/ItemConfigModel.h"

namespace game {

// Items that are sold together, or a chain of items that are bought one after another.
enum class ItemGroupConfigType { Pack = 0, Upgrades = 1 };

// A group of items of the catalogue.
struct ItemGroupConfigData : IConfigData {
    std::string id;
    std::string name;
    std::string category;
    int index = 1;
    ItemGroupConfigType type = ItemGroupConfigType::Pack;
    // In the order of the chain. A pack of several items has a row of the type PackCost among them.
    std::vector<std::string> items;
    std::vector<GameElementData> restrictions;  // nobody checks them
    std::vector<AssetData> assets;
    std::vector<GenericPropertyData> properties;

    void Describe(Fields& fields) override;
    std::string GetTableName() const override { return "item_group_config"; }
    std::string GetId() const override { return id; }
    std::string ToLogString() const override;
};

// The groups of the catalogue. What is asked of an id that no group has is empty.
class ItemGroupConfigModel : public ConfigModel<ItemGroupConfigData> {
public:
    void Inject(Injector& injector) override;

    std::optional<ItemGroupConfigData> GetGroup(const std::string& id) const;
    std::optional<ItemGroupConfigData> GetGroupByName(const std::string& name) const;
    std::optional<ItemGroupConfigData> GetGroupByCategory(const EnumKey& category) const;
    // In the order of their indexes.
    std::vector<ItemGroupConfigData> GetAllGroups() const;

    int GetIndex(const std::string& id) const;
    ItemGroupConfigType GetItemGroupType(const std::string& id) const;
    std::vector<std::string> GetItemIds(const std::string& id) const;
    std::vector<GameElementData> GetRestrictions(const std::string& id) const;
    std::vector<AssetData> GetAssets(const std::string& id) const;

    // For chains: the item that the player uses, and the one that follows an item. Empty without
    // one.
    std::string GetUsedItemId(const std::string& groupId) const;
    std::string GetUsedItemId(const ItemGroupConfigData& itemGroup) const;
    std::string GetNextUpgradeItemId(const std::string& itemId, const std::string& groupId) const;
    // For packs: the row with the price.
    std::optional<ItemConfigData> GetPackCost(const std::string& groupId) const;

private:
    Ref<ItemConfigModel> itemConfigModel;
    Ref<InventoryStateModel> inventoryStateModel;
};

}  // namespace game
