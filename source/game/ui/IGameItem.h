#pragma once

#include "engine/object/Transform.h"
#include "game/ids/GameItemID.h"

namespace game {

// What stands for no thing of its own, such as the tab of a list, is numbered by its scene.
template <class E>
constexpr GameItemID SceneItem(E kind) {
    return static_cast<GameItemID>(100000 + static_cast<int>(kind));
}

// Something in a scene that stands for an item: hints point at it until the item is finished.
class IGameItem {
public:
    virtual ~IGameItem() = default;
    // None while no hint should point at it.
    virtual GameItemID ItemID() const = 0;
    virtual Transform& ItemTrans() const = 0;
};

}  // namespace game
