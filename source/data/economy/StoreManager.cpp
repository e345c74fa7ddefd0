/*
 * Carries out purchases of single items, packs and chain upgrades, all of them inside Whole. Buy
 * does the paying: it checks restrictions and currency, takes the price and hands the item out
 * through a signal; the pack and upgrade paths build on it. A refused purchase returns before
 * anything is taken. After a success both state models are saved together, and when that fails
 * they are reverted and the result becomes Error. The signal for a bought reward waits until the
 * purchase is stored.
 */
#include "data/economy/StoreManager.h"

namespace game {

using enum BuyItemResultCode;

void StoreManager::Inject(Injector& injector) {
    injector(gameDB);
    injector(itemConfigModel);
    injector(itemGroupConfigModel);
    injector(inventoryStateModel);
    injector(currencyStateModel);
    injector(restrictionVerifier);
    injector(collectGameElementsSignal);
    injector(rewardItemBoughtSignal);
    injector(updateCurrencySignal);
    injector(logger);
}

Promise<BuyItemResult> StoreManager::BuyItem(const std::string& itemId, CurrencyType currencyType) {
    // The lambda holds references to the arguments, which is enough because Whole runs it before
    // returning.
    return Whole([&] { return Buy(itemId, currencyType); });
}

Promise<BuyItemResult> StoreManager::BuyItemGroup(const std::string& itemGroupId) {
    return Whole([&] { return BuyGroup(itemGroupId); });
}

Promise<BuyItemResult> StoreManager::Whole(const std::function<BuyItemResultCode()>& purchase) {
    // One that fails takes back whatever isn't saved: that must be no more than its own.
    if (!currencyStateModel->SaveWaiting() || !inventoryStateModel->SaveWaiting())
        return Promise<BuyItemResult>::Resolved({Error});
    // Starts as Error, so that a purchase that never begins or throws midway isn't reported as a
    // success.
    BuyItemResultCode result = Error;
    m_boughtReward.reset();
    // Tells a purchase that never ran, and left nothing to revert, from one that ran but wasn't
    // stored.
    bool isBegun = false;
    const bool isStored = gameDB->Together([&] {
        isBegun = true;
        result = purchase();
        // A refusal leaves without a save, as the checks in BuyItemByCostArray come before any
        // change.
        if (result != Success) return;
        // Both go in whole: once they are saved, so is all that the purchase changed.
        if (!currencyStateModel->Save() || !inventoryStateModel->Save())
            throw std::runtime_error("StoreManager - the purchase can't be saved");
    });
    if (isBegun && !isStored) {
        Revert();
        // The purchase itself may have succeeded before the saving failed, so its result has to be
        // corrected.
        if (result == Success) result = Error;
    }
    // Taken out before the signal, so that a purchase started by a listener can't replace the
    // reward being announced.
    const std::optional<ItemConfigData> reward = std::exchange(m_boughtReward, std::nullopt);
    if (result == Success && reward) rewardItemBoughtSignal->Dispatch(*reward);
    return Promise<BuyItemResult>::Resolved({result});
}

void StoreManager::Revert() {
    currencyStateModel->Revert();
    inventoryStateModel->Revert();
    // Sent last, so that listeners get the restored amounts.
    updateCurrencySignal->Dispatch(currencyStateModel->GetState());
}

BuyItemResultCode StoreManager::Buy(const std::string& itemId, CurrencyType currencyType) {
    const std::optional<ItemConfigData> item = itemConfigModel->GetItem(itemId);
    if (!item) return Error;
    // The alternative costs are the price only when costs is empty. An item with neither ends in
    // Error.
    if (ItemConfigModel::HasAnyCosts(*item))
        return BuyItemByCostArray(*item,
                                  item->costs.empty() ? item->alternativeCosts : item->costs);
    if (currencyType == CurrencyType::AutoDetect)
        Console::Error("Attempted to purchase an item with no defined costs");
    return Error;
}

BuyItemResultCode StoreManager::BuyItemByCostArray(const ItemConfigData& item,
                                                   const std::vector<GameElementData>& costs) {
    // Restrictions come before currency, so a player who fails both gets RestrictionsNotMet. Both
    // checks must stay ahead of DecreaseCurrency, because Whole takes a refusal as having changed
    // nothing.
    if (!restrictionVerifier->VerifyRestrictions(item.restrictions)) {
        Console::Log("StoreManager.BuyItemByCostArray - Restrictions not met for item - " +
                     item.id);
        return RestrictionsNotMet;
    }
    if (!currencyStateModel->SufficientCurrency(costs)) {
        Console::Log("StoreManager.BuyItemByCostArray - Insufficient currency for item - " +
                     item.id);
        return InsufficientCurrency;
    }
    currencyStateModel->DecreaseCurrency(costs);
    Collect(item);
    // Only noted here, because the purchase isn't stored yet; Whole sends the signal.
    if (item.itemType == ItemType::Reward) m_boughtReward = item;
    return Success;
}

// Whole saves right after the purchase, so listeners must have added the item by the time Dispatch
// returns.
void StoreManager::Collect(const ItemConfigData& item) {
    collectGameElementsSignal->Dispatch({ItemConfigModel::ToGameElement(item)});
}

BuyItemResultCode StoreManager::BuyGroup(const std::string& itemGroupId) {
    const std::optional<ItemGroupConfigData> group = itemGroupConfigModel->GetGroup(itemGroupId);
    if (!group) {
        logger->LogError(Tag, "Attempted to buy a non existing group with id " + itemGroupId);
        return Error;
    }
    return group->type == ItemGroupConfigType::Pack ? BuyItemPack(*group) : BuyUpgrade(*group);
}

// Gives the id of the item whose costs are the price of the pack: a single item is its own price,
// several need a PackCost row. An empty id means that the error has been logged already.
std::string StoreManager::GetPricedItemId(const ItemGroupConfigData& pack) {
    if (pack.items.size() == 1) return pack.items.front();
    if (pack.items.empty()) {
        logger->LogError(Tag, "BuyItemPack - Group contains no items");
        return {};
    }
    const std::optional<ItemConfigData> packCost = itemGroupConfigModel->GetPackCost(pack.id);
    if (packCost) return packCost->id;
    logger->LogError(Tag,
                     "Cannot find Pack cost - item groups with more than one item require a pack "
                     "cost item");
    return {};
}

BuyItemResultCode StoreManager::BuyItemPack(const ItemGroupConfigData& group) {
    const std::string pricedId = GetPricedItemId(group);
    if (pricedId.empty()) return Error;
    const BuyItemResultCode result = Buy(pricedId, CurrencyType::AutoDetect);
    if (result != Success)
        logger->Log(Tag,
                    "BuyItemPack - Will not collect game elements since buy attempt failed. "
                    "Result code: " +
                        EnumText(result));
    // A single item came with its purchase.
    else if (group.items.size() > 1)
        CollectPack(group);
    return result;
}

// For a pack {a, b, price}, Buy has already paid for and collected price, so a and b are left.
// Skipping the PackCost row keeps it from being collected twice. An id that the catalogue lacks is
// logged, and the rest is still handed out.
void StoreManager::CollectPack(const ItemGroupConfigData& pack) {
    for (const std::string& itemId : pack.items) {
        const std::optional<ItemConfigData> item = itemConfigModel->GetItem(itemId);
        if (!item)
            logger->LogError(Tag, "BuyItemPack - The catalogue lacks the item " + itemId);
        else if (item->itemType != ItemType::PackCost)
            Collect(*item);
    }
}

// In the chain {a, b, c}, a is bought when nothing is in use and b when a is in use, while c in
// use ends in Error because nothing follows it.
BuyItemResultCode StoreManager::BuyUpgrade(const ItemGroupConfigData& group) {
    const std::string current = itemGroupConfigModel->GetUsedItemId(group);
    std::string next;
    if (!current.empty())
        next = itemGroupConfigModel->GetNextUpgradeItemId(current, group.id);
    else if (!group.items.empty())
        next = group.items.front();
    if (next.empty()) {
        logger->LogError(
            Tag, "Cannot upgrade item since - no upgrade available for item in group " + group.id);
        return Error;
    }

    const BuyItemResultCode result = Buy(next, CurrencyType::AutoDetect);
    if (result != Success) {
        logger->Log(Tag,
                    "BuyUpgrade - Will not collect item since buy attempt failed. Result code: " +
                        EnumText(result));
        return result;
    }
    // The old item is put down because GetUsedItemId takes the first of the chain that it meets,
    // and could otherwise find the old one again. Whole saves both changes along with the payment.
    if (!current.empty()) inventoryStateModel->SetItemUnUsed(current);
    inventoryStateModel->SetItemInUse(next);
    return result;
}

bool StoreManager::HasSufficientCurrencyForItem(const ItemConfigData& item) {
    // An empty list means no price, not a free item, so an item with neither list can't be paid
    // for.
    const auto canPay = [this](const std::vector<GameElementData>& costs) {
        return !costs.empty() && currencyStateModel->SufficientCurrency(costs);
    };
    return canPay(item.costs) || canPay(item.alternativeCosts);
}

// All prices are in currencies of the game, whichever of the two is asked for.
bool StoreManager::AnyItemAvailableToBuy(CurrencyType) {
    // Items that the player has don't count, and the search ends at the first other one that can
    // be paid for.
    return std::ranges::any_of(itemConfigModel->GetAllItems(), [this](const ItemConfigData& item) {
        return !inventoryStateModel->HasItem(item.id) && HasSufficientCurrencyForItem(item);
    });
}

}  // namespace game
