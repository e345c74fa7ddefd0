#pragma once

#include "core/Namespace.h"
#include "engine/object/Enums.h"

namespace game {

// The places at which one item is used several times.
enum class GameItemChildID {
    Non = 0,
    thron_001 = 1001,
    thron_002 = 1002,
    thron_003 = 1003,
    Xray_001 = 1011,
    Xray_002 = 1012,
    Xray_003 = 1013,
    Scary_001 = 1021,
    Scary_002 = 1022,
    Scary_003 = 1023,
    Worm_001 = 1031,
    Worm_002 = 1032,
    Worm_003 = 1033,
    Worm_004 = 1034,
    Worm_005 = 1035,
};

}  // namespace game

template <>
inline constexpr auto engine::EnumRanges<game::GameItemChildID> =
    std::array{engine::EnumRange{0, 0}, engine::EnumRange{1001, 1035}};
