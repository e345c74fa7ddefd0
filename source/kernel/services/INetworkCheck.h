#pragma once

#include "core/Namespace.h"

namespace game {

// Whether the device has the internet.
class INetworkCheck {
public:
    virtual ~INetworkCheck() = default;
    virtual bool HasInternetConnection() = 0;
    // Tells the player that there is none.
    virtual void ShowNoConnectionPopup() = 0;
};

}  // namespace game
