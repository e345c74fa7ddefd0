#pragma once

#include <optional>
#include <string>
#include <vector>

#include "data/economy/ItemConfigModel.h"
#include "data/economy/ItemData.h"
#include "data/models/StateModel.h"

namespace game {

// The player's items, as stored, in the order in which they were first owned.
struct InventoryStateData : IStateData {
    std::vector<ItemData> items;

    void Describe(Fields& fields) override;
    std::string GetStateName() const override { return "inventoryState"; }
    std::string ToLogString() const override;
};

// The player's items. An item that was used up stays in the list, with the quantity 0. Operations
// that change something save at once and give the save's result.
class InventoryStateModel : public StateModel<InventoryStateData> {
public:
    void Inject(Injector& injector) override;

    int ItemsCount() const { return static_cast<int>(_data.items.size()); }
    // -1 for an item that was never owned.
    int GetIndex(const std::string& itemConfigId) const;
    int GetIndex(const ItemData& itemData) const { return GetIndex(itemData.itemConfigId); }
    std::optional<ItemData> GetItem(const std::string& itemConfigId) const;
    bool HasItem(const std::string& itemConfigId) const { return GetIndex(itemConfigId) >= 0; }
    int GetQuantity(const std::string& itemConfigId) const;
    std::vector<ItemData> GetItemsByCategory(const EnumKey& category) const;

    std::vector<ItemData> GetItemsInUse() const;
    bool ItemInUse(const std::string& itemConfigId) const;
    // False for an item that was never owned.
    bool SetItemUsability(const std::string& itemConfigId, bool isUsable);
    bool SetItemInUse(const std::string& itemConfigId) {
        return SetItemUsability(itemConfigId, true);
    }
    bool SetItemUnUsed(const std::string& itemConfigId) {
        return SetItemUsability(itemConfigId, false);
    }
    bool SetAllItemsUnUsed();

    // These two give false for an id that neither the player nor the catalogue has.
    bool IncreaseQuantity(const std::string& itemConfigId, int amount);
    bool IncreaseQuantity(const GameElementData& gameElement) {
        return IncreaseQuantity(gameElement.key, gameElement.value);
    }
    bool SetQuantity(const std::string& itemConfigId, int amount);
    // Changes nothing when there are fewer.
    bool DecreaseQuantity(const std::string& itemConfigId, int amount);

    // Whether it asks for an item, and for no more than there are.
    bool VerifyRestriction(const GameElementData& restriction) const;

private:
    // Null for an item that was never owned.
    ItemData* Find(const std::string& itemConfigId);
    // Of a row of the catalogue.
    bool AddItem(const std::string& itemConfigId, int quantity);

    Ref<ItemConfigModel> itemConfigModel;
};

}  // namespace game
