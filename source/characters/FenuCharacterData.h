#pragma once

#include <string>

#include "core/Namespace.h"
#include "engine/object/Transform.h"

namespace game {

enum class DressPersonType { none = 0, fenu = 1 };

// What somebody wears at first.
enum class GameDressGroup { None = -1, Basic = 0, Random_All = 1, Spa_Towel = 4 };

// Somebody who is to be dressed.
struct FenuCharacterData {
    Ref<Transform> targetBoneTrans;
    std::string targetPersonName;
    DressPersonType targetPersonType = DressPersonType::none;
    int targetPersonIndex = 0;
    GameDressGroup initDressGroup = GameDressGroup::None;
};

}  // namespace game
