/*
 * Answers questions about catalogue rows by id, category or asset. Most getters look the row up
 * with FindConfig and pass the result, found or not, to MemberOf together with a pointer to the
 * wanted member, so an unknown id is dealt with in one place. Lists are returned as values, which
 * lets the filtering methods erase from them without touching the catalogue. ToGameElement turns a
 * row into the typed amount that a grant of it is worth.
 */
#include "data/economy/ItemConfigModel.h"

#include "data/economy/ConfigRows.h"

namespace game {

std::optional<ItemConfigData> ItemConfigModel::GetItem(const std::string& itemId) const {
    return CopyOf(FindConfig(itemId));
}

std::vector<ItemConfigData> ItemConfigModel::GetItemsByCategory(const EnumKey& category) const {
    std::vector<ItemConfigData> items = GetAllItems();
    // Erasing keeps the order of what remains, so the sorting by index from GetAllItems survives.
    std::erase_if(items, [&](const auto& item) { return item.category != category.name; });
    return items;
}

std::vector<ItemConfigData> ItemConfigModel::GetAllItems() const {
    return SortedBy(_configs, &ItemConfigData::index);
}

std::string ItemConfigModel::GetName(const std::string& itemId) const {
    return MemberOf(FindConfig(itemId), &ItemConfigData::name);
}

int ItemConfigModel::GetQuantity(const std::string& itemId) const {
    return MemberOf(FindConfig(itemId), &ItemConfigData::quantity);
}

std::string ItemConfigModel::GetCategory(const std::string& itemId) const {
    return MemberOf(FindConfig(itemId), &ItemConfigData::category);
}

int ItemConfigModel::GetIndex(const std::string& itemId) const {
    return MemberOf(FindConfig(itemId), &ItemConfigData::index);
}

std::string ItemConfigModel::GetCurrencyKey(const std::string& itemId) const {
    return MemberOf(FindConfig(itemId), &ItemConfigData::currencyKey);
}

ItemType ItemConfigModel::GetItemType(const std::string& itemId) const {
    return MemberOf(FindConfig(itemId), &ItemConfigData::itemType);
}

std::string ItemConfigModel::GetItemTypeKey(const std::string& itemId) const {
    return MemberOf(FindConfig(itemId), &ItemConfigData::itemTypeKey);
}

std::vector<GameElementData> ItemConfigModel::GetCosts(const std::string& itemId) const {
    return MemberOf(FindConfig(itemId), &ItemConfigData::costs);
}

std::vector<GameElementData> ItemConfigModel::GetAlternativeCosts(const std::string& itemId) const {
    return MemberOf(FindConfig(itemId), &ItemConfigData::alternativeCosts);
}

std::vector<GameElementData> ItemConfigModel::GetRestrictions(const std::string& itemId) const {
    return MemberOf(FindConfig(itemId), &ItemConfigData::restrictions);
}

std::vector<AssetData> ItemConfigModel::GetAssets(const std::string& itemId) const {
    return MemberOf(FindConfig(itemId), &ItemConfigData::assets);
}

std::vector<AssetData> ItemConfigModel::GetAssets(const std::string& itemId,
                                                  AssetType assetType) const {
    std::vector<AssetData> assets = GetAssets(itemId);
    std::erase_if(assets, [&](const AssetData& asset) { return asset.assetType != assetType; });
    return assets;
}

std::optional<AssetData> ItemConfigModel::GetAsset(const std::string& itemId,
                                                   const std::string& assetId) const {
    // The list returned by GetAssets lives until the loop ends, and the match is copied into the
    // result before that.
    for (const AssetData& asset : GetAssets(itemId))
        if (asset.id == assetId) return asset;
    return std::nullopt;
}

std::vector<GenericPropertyData> ItemConfigModel::GetProperties(const std::string& itemId) const {
    return MemberOf(FindConfig(itemId), &ItemConfigData::properties);
}

bool ItemConfigModel::HasAnyCosts(const ItemConfigData& item) {
    return !item.costs.empty() || !item.alternativeCosts.empty();
}

GameElementData ItemConfigModel::ToGameElement(const ItemConfigData& item) {
    // A currency row with the key hard and a quantity of 50 gives 50 hard. A pack's price row
    // gives 0 soft, an amount that raises no balance. Item and Reward rows share the default and
    // are keyed by the row's id, not by itemTypeKey.
    switch (item.itemType) {
        case ItemType::Currency:
            return {GameElementType::Currency, item.itemTypeKey, item.quantity};
        case ItemType::PackCost:
            return GameElementData::CreateCurrency(CurrenciesType::soft, 0);
        default:
            return GameElementData::CreateItem(item.id, item.quantity);
    }
}

}  // namespace game
