#pragma once

#include "core/Namespace.h"
#include "engine/object/Component.h"

namespace game {

// The sound of a coin that flies to the bag.
class GoldPrefabSound : public Component {
public:
    void OnFirstFrame() override;
};

}  // namespace game
