/*
 * Answers questions about the groups of the catalogue. Lookups by id go through FindConfig, whose
 * pointer to a row, or null, is turned into a copy, a member or an empty answer. Chains and packs
 * have questions of their own, which log an error when the group is of the other type. The used
 * item of a chain comes from the inventory and the price of a pack from the item catalogue, so
 * both models must be injected before those calls.
 */
#include "data/economy/ItemGroupConfigModel.h"

#include "core/utilities/ICollectionExtensions.h"
#include "data/economy/ConfigRows.h"

namespace game {
namespace {

// Lets only chains through and logs an error for another type, so that callers just have to return
// an empty answer.
bool IsChain(const ItemGroupConfigData& group) {
    if (group.type == ItemGroupConfigType::Upgrades) return true;
    Console::Error("Attempted to get next item upgrade for an item group of type: " +
                   EnumText(group.type));
    return false;
}

}  // namespace

void ItemGroupConfigData::Describe(Fields& fields) {
    fields("id", id);
    fields("name", name);
    fields("category", category);
    fields("index", index);
    // The enum goes in as its number, so renumbering Pack or Upgrades changes what is described.
    fields("type", AsNumber(type));
    fields("items", items);
    fields("restrictions", restrictions);
    fields("assets", assets);
    fields("properties", properties);
}

std::string ItemGroupConfigData::ToLogString() const {
    using Lists = ICollectionExtensions;
    return fmt::format(
        "ItemGroupConfigData: Id: {}, Name: {},  Category: {}, Index: {}\n\tType: {},\n"
        "\tRestrictions: {},\n\tItemIds: {}\n\tAssets: {},\n\tProperties: {}",
        id, name, category, index, EnumText(type), Lists::ArrayString(restrictions),
        Lists::ArrayString(items), Lists::ArrayString(assets), Lists::ArrayString(properties));
}

void ItemGroupConfigModel::Inject(Injector& injector) {
    ConfigModel::Inject(injector);
    injector(itemConfigModel);
    injector(inventoryStateModel);
}

std::optional<ItemGroupConfigData> ItemGroupConfigModel::GetGroup(const std::string& id) const {
    return CopyOf(FindConfig(id));
}

std::optional<ItemGroupConfigData> ItemGroupConfigModel::GetGroupByName(
    const std::string& name) const {
    // When two groups share a name, the first in the order of the configs wins.
    for (const ItemGroupConfigData& group : _configs)
        if (group.name == name) return group;
    return std::nullopt;
}

std::optional<ItemGroupConfigData> ItemGroupConfigModel::GetGroupByCategory(
    const EnumKey& category) const {
    // The group holds its category as plain text, so the name of the key is what is compared.
    for (const ItemGroupConfigData& group : _configs)
        if (group.category == category.name) return group;
    return std::nullopt;
}

std::vector<ItemGroupConfigData> ItemGroupConfigModel::GetAllGroups() const {
    return SortedBy(_configs, &ItemGroupConfigData::index);
}

int ItemGroupConfigModel::GetIndex(const std::string& id) const {
    return MemberOf(FindConfig(id), &ItemGroupConfigData::index);
}

ItemGroupConfigType ItemGroupConfigModel::GetItemGroupType(const std::string& id) const {
    return MemberOf(FindConfig(id), &ItemGroupConfigData::type);
}

std::vector<std::string> ItemGroupConfigModel::GetItemIds(const std::string& id) const {
    return MemberOf(FindConfig(id), &ItemGroupConfigData::items);
}

std::vector<GameElementData> ItemGroupConfigModel::GetRestrictions(const std::string& id) const {
    return MemberOf(FindConfig(id), &ItemGroupConfigData::restrictions);
}

std::vector<AssetData> ItemGroupConfigModel::GetAssets(const std::string& id) const {
    return MemberOf(FindConfig(id), &ItemGroupConfigData::assets);
}

std::string ItemGroupConfigModel::GetUsedItemId(const std::string& groupId) const {
    const ItemGroupConfigData* group = FindConfig(groupId);
    // An unknown id gives an empty answer without reaching the error of IsChain.
    return group ? GetUsedItemId(*group) : std::string();
}

// Goes through the items in use, not along the chain: with the items {a, b, c} and b in use the
// answer is b. Were two of them in use, the one that the inventory lists first would win.
std::string ItemGroupConfigModel::GetUsedItemId(const ItemGroupConfigData& itemGroup) const {
    if (!IsChain(itemGroup)) return {};
    for (const ItemData& item : inventoryStateModel->GetItemsInUse())
        if (std::ranges::count(itemGroup.items, item.itemConfigId)) return item.itemConfigId;
    return {};
}

std::string ItemGroupConfigModel::GetNextUpgradeItemId(const std::string& itemId,
                                                       const std::string& groupId) const {
    const ItemGroupConfigData* group = FindConfig(groupId);
    if (!group || !IsChain(*group)) return {};
    const auto end = group->items.end();
    const auto item = std::find(group->items.begin(), end, itemId);
    // With the items {a, b, c}, a gives b, while c, the last, and an id outside the chain both
    // give an empty id. The test for end must come first, because item + 1 may not be formed from
    // end.
    return item == end || item + 1 == end ? std::string() : *(item + 1);
}

std::optional<ItemConfigData> ItemGroupConfigModel::GetPackCost(const std::string& groupId) const {
    const ItemGroupConfigData* group = FindConfig(groupId);
    if (!group) return std::nullopt;
    if (group->type != ItemGroupConfigType::Pack) {
        Console::Error("Attempted to get cost for an item group type that is not a pack: " +
                       EnumText(group->type));
        return std::nullopt;
    }
    // The price row may stand anywhere among the items, and the first one found counts. A pack
    // without such a row ends in the error below, even with a single item; StoreManager doesn't
    // ask for the cost of those.
    for (const std::string& itemId : group->items)
        if (itemConfigModel->GetItemType(itemId) == ItemType::PackCost)
            return itemConfigModel->GetItem(itemId);
    Console::Error("Cannot find a pack cost item for item group with id " + groupId);
    return std::nullopt;
}

}  // namespace game
