#pragma once

#include <string>
#include <vector>

#include "data/economy/GameElementData.h"

namespace game {

// What opening a mystery box gave.
struct MysteryBoxData {
    std::vector<GameElementData> rewards;
    std::string rewardItemId;
};

}  // namespace game
