#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "data/economy/IStoreManager.h"
#include "data/economy/ItemGroupConfigModel.h"
#include "data/economy/RestrictionVerifier.h"

namespace game {

// The store. A purchase checks the item's restrictions and the player's balances, takes the price
// and gives the item; one that fails a check, or can't be stored, has changed nothing.
class StoreManager : public Object, public IStoreManager {
public:
    static constexpr const char* Tag = "StoreManager";

    void Inject(Injector& injector) override;

    Promise<BuyItemResult> BuyItem(const std::string& itemId, CurrencyType currencyType) override;
    Promise<BuyItemResult> BuyItemGroup(const std::string& itemGroupId) override;
    bool AnyItemAvailableToBuy(CurrencyType currencyType) override;
    // For the price or for the alternative one.
    bool HasSufficientCurrencyForItem(const ItemConfigData& item);

private:
    // Price and goods are stored together, or the player has neither paid nor got anything.
    Promise<BuyItemResult> Whole(const std::function<BuyItemResultCode()>& purchase);
    void Revert();
    BuyItemResultCode Buy(const std::string& itemId, CurrencyType currencyType);
    BuyItemResultCode BuyItemByCostArray(const ItemConfigData& item,
                                         const std::vector<GameElementData>& costs);
    BuyItemResultCode BuyGroup(const std::string& itemGroupId);
    BuyItemResultCode BuyItemPack(const ItemGroupConfigData& group);
    // The pack's only item, or the row with the price of all; empty, with an error, without one.
    std::string GetPricedItemId(const ItemGroupConfigData& pack);
    void CollectPack(const ItemGroupConfigData& pack);
    BuyItemResultCode BuyUpgrade(const ItemGroupConfigData& group);
    void Collect(const ItemConfigData& item);

    Ref<IGameDB> gameDB;
    Ref<ItemConfigModel> itemConfigModel;
    Ref<ItemGroupConfigModel> itemGroupConfigModel;
    Ref<InventoryStateModel> inventoryStateModel;
    Ref<CurrencyStateModel> currencyStateModel;
    Ref<RestrictionVerifier> restrictionVerifier;
    Ref<CollectGameElementsSignal> collectGameElementsSignal;
    Ref<RewardItemBoughtSignal> rewardItemBoughtSignal;
    Ref<UpdateCurrencySignal> updateCurrencySignal;
    Ref<TaggedLogger> logger;
    std::optional<ItemConfigData> m_boughtReward;  // by the purchase under way
};

}  // namespace game
