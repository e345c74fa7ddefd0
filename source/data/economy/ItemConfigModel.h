/*
 * Gives read access to the item catalogue on top of the rows that ConfigModel holds. Rows and
 * their parts are handed out by value, so a caller may sort, filter or change what it gets without
 * affecting the catalogue. To read several fields of one row, GetItem finds it once, while each
 * single getter looks it up again.
 */
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "data/economy/ItemConfigData.h"
#include "data/models/ConfigModel.h"

namespace game {

// The item catalogue. What is asked of an id that no row has is empty.
class ItemConfigModel : public ConfigModel<ItemConfigData> {
public:
    std::optional<ItemConfigData> GetItem(const std::string& itemId) const;
    // Both in the order of their indexes.
    std::vector<ItemConfigData> GetItemsByCategory(const EnumKey& category) const;
    std::vector<ItemConfigData> GetAllItems() const;

    std::string GetName(const std::string& itemId) const;
    int GetQuantity(const std::string& itemId) const;
    std::string GetCategory(const std::string& itemId) const;
    int GetIndex(const std::string& itemId) const;
    std::string GetCurrencyKey(const std::string& itemId) const;
    ItemType GetItemType(const std::string& itemId) const;
    std::string GetItemTypeKey(const std::string& itemId) const;
    std::vector<GameElementData> GetCosts(const std::string& itemId) const;
    std::vector<GameElementData> GetAlternativeCosts(const std::string& itemId) const;
    std::vector<GameElementData> GetRestrictions(const std::string& itemId) const;
    std::vector<AssetData> GetAssets(const std::string& itemId) const;
    std::vector<AssetData> GetAssets(const std::string& itemId, AssetType assetType) const;
    // Asset ids are compared exactly, and the first match in the row's list wins.
    std::optional<AssetData> GetAsset(const std::string& itemId, const std::string& assetId) const;
    std::vector<GenericPropertyData> GetProperties(const std::string& itemId) const;

    // An entry with the value 0 still counts, since just the presence of entries in either price
    // list is checked.
    static bool HasAnyCosts(const ItemConfigData& item);
    // What granting the row gives.
    static GameElementData ToGameElement(const ItemConfigData& item);
};

}  // namespace game
