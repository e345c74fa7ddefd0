#pragma once

#include "engine/object/Transform.h"
#include "game/ids/GameItemID.h"

namespace game {

// Something in a scene that stands for an item: hints point at it until the item is finished.
class IGameItem {
public:
    virtual ~IGameItem() = default;
    virtual GameItemID ItemID() const = 0;
    virtual Transform& ItemTrans() const = 0;
};

}  // namespace game
