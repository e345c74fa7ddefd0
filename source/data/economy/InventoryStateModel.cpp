/*
 * Keeps the player's items in one list, where GetIndex finds them by catalogue id. Readers hand
 * out copies, so callers can't alter the stored state through them; writers change the entry
 * itself and then call Save. Raising or setting an item without an entry goes to AddItem, which
 * asks the injected catalogue for the row and refuses an unknown id. Inject therefore has to run
 * before the first item is added.
 */
#include "data/economy/InventoryStateModel.h"

#include "core/utilities/EnumerableExtensions.h"

namespace game {

void InventoryStateData::Describe(Fields& fields) {
    fields("items", items);
}

std::string InventoryStateData::ToLogString() const {
    std::string text = "InventoryStateData: ";
    for (const ItemData& item : items) text += item.ToString() + "\n";
    return text;
}

void InventoryStateModel::Inject(Injector& injector) {
    StateModel::Inject(injector);
    injector(itemConfigModel);
}

int InventoryStateModel::GetIndex(const std::string& itemConfigId) const {
    return EnumerableExtensions::FirstIndex(
        _data.items, [&](const ItemData& item) { return item.itemConfigId == itemConfigId; });
}

ItemData* InventoryStateModel::Find(const std::string& itemConfigId) {
    const int index = GetIndex(itemConfigId);
    // The pointer leads into the vector, so it holds only until AddItem appends and may move the
    // entries.
    return index < 0 ? nullptr : &_data.items[index];
}

std::optional<ItemData> InventoryStateModel::GetItem(const std::string& itemConfigId) const {
    const int index = GetIndex(itemConfigId);
    return index < 0 ? std::nullopt : std::optional(_data.items[index]);
}

int InventoryStateModel::GetQuantity(const std::string& itemConfigId) const {
    // Without an entry the answer comes from a default ItemData, so callers need no check of their
    // own.
    return GetItem(itemConfigId).value_or(ItemData()).quantity;
}

std::vector<ItemData> InventoryStateModel::GetItemsByCategory(const EnumKey& category) const {
    std::vector<ItemData> items = _data.items;
    std::erase_if(items, [&](const ItemData& item) { return item.category != category.name; });
    return items;
}

std::vector<ItemData> InventoryStateModel::GetItemsInUse() const {
    std::vector<ItemData> items = _data.items;
    std::erase_if(items, [](const ItemData& item) { return !item.inUse; });
    return items;
}

bool InventoryStateModel::ItemInUse(const std::string& itemConfigId) const {
    return GetItem(itemConfigId).value_or(ItemData()).inUse;
}

bool InventoryStateModel::SetItemUsability(const std::string& itemConfigId, bool isUsable) {
    ItemData* item = Find(itemConfigId);
    if (!item) return false;
    item->inUse = isUsable;
    return Save();
}

bool InventoryStateModel::SetAllItemsUnUsed() {
    for (ItemData& item : _data.items) item.inUse = false;
    return Save();
}

bool InventoryStateModel::AddItem(const std::string& itemConfigId, int quantity) {
    const std::optional<ItemConfigData> row = itemConfigModel->GetItem(itemConfigId);
    if (!row) {
        Console::Error("Attempted to access non existing item config");
        return false;
    }
    // The category is copied from the row, which lets GetItemsByCategory filter later without the
    // catalogue.
    _data.items.push_back({itemConfigId, quantity, row->category});
    return Save();
}

bool InventoryStateModel::IncreaseQuantity(const std::string& itemConfigId, int amount) {
    ItemData* item = Find(itemConfigId);
    // The catalogue is consulted just for a new entry; an existing one is raised without looking
    // at its row.
    if (!item) return AddItem(itemConfigId, amount);
    item->quantity = Saturate(std::int64_t{item->quantity} + amount);
    return Save();
}

bool InventoryStateModel::SetQuantity(const std::string& itemConfigId, int amount) {
    ItemData* item = Find(itemConfigId);
    if (!item) return AddItem(itemConfigId, amount);
    item->quantity = amount;
    return Save();
}

bool InventoryStateModel::DecreaseQuantity(const std::string& itemConfigId, int amount) {
    if (ItemData* item = Find(itemConfigId)) {
        // With 3 in stock, a decrease by 5 is logged and leaves 3, and one by 3 leaves an entry
        // with 0.
        if (item->quantity >= amount)
            item->quantity = Saturate(std::int64_t{item->quantity} - amount);
        else
            Console::Warning(fmt::format("Tried to decrease {} by {} when only {} are available",
                                         itemConfigId, amount, item->quantity));
    }
    // Reached on every path, so the result is the save's and doesn't tell whether the quantity
    // went down.
    return Save();
}

bool InventoryStateModel::VerifyRestriction(const GameElementData& restriction) const {
    return restriction.type == GameElementType::Item &&
           GetQuantity(restriction.key) >= restriction.value;
}

}  // namespace game
