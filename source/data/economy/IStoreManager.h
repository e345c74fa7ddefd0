#pragma once

#include <string>

#include "core/Namespace.h"
#include "engine/ioc/Promise.h"

namespace game {

// How to pay. So far there is only game currency.
enum class CurrencyType { AutoDetect = 0, VirtualCurrency = 1 };

enum class BuyItemResultCode {
    Success = 0,
    RestrictionsNotMet = 1,
    InsufficientCurrency = 2,
    Error = 4,
};

struct BuyItemResult {
    BuyItemResultCode resultCode = BuyItemResultCode::Error;
};

// Sells the catalogue's items for game currency. Every purchase is complete when its call returns.
class IStoreManager {
public:
    virtual ~IStoreManager() = default;

    virtual Promise<BuyItemResult> BuyItem(const std::string& itemId,
                                           CurrencyType currencyType) = 0;
    // A whole pack, or the next item of a chain, which is then in use instead of the one before.
    virtual Promise<BuyItemResult> BuyItemGroup(const std::string& itemGroupId) = 0;
    // Whether the player could pay for an item that he never owned.
    virtual bool AnyItemAvailableToBuy(CurrencyType currencyType) = 0;
};

}  // namespace game
