/*
 * Numbers the items of the scenes in blocks and lists those blocks for the engine. The values also
 * serve as keys in PromptBubbleManager's map of unfinished items.
 */
#pragma once

#include <array>

#include "core/Namespace.h"
#include "engine/object/Enums.h"

namespace game {

// Things that the player uses in a scene.
enum class GameItemID {
    // An item with this value is left out when PromptBubbleManager searches the scene.
    None = 0,
    spa_brush = 301,
    spa_soap = 302,
    spa_nozzle = 303,
    spa_towel = 304,
    spa_perfume = 305,
    Clinic_Clip = 1301,
    Clinic_Inject = 1302,
    Clinic_Xray = 1303,
    Clinic_Temp = 1304,
    Clinic_Heart = 1305,
    Clinic_Zoom = 1306,
    // For this one, the prompt bubble shows the picture of the parent object, if there is a
    // parent.
    Clinic_Pill = 1307,
    Clinic_Spary = 1308,
    Feed_001 = 1701,
    Feed_002 = 1702,
    Feed_003 = 1703,
    Feed_004 = 1704,
    Feed_005 = 1705,
    Feed_006 = 1706,
    Feed_007 = 1707,
    Feed_008 = 1708,
    Feed_009 = 1709,
    Feed_010 = 1710,
    Party_Caidai = 2101,
    Party_Hat = 2102,
    Party_Bubble = 2103,
    Party_Bell = 2104,
    Party_Fangk = 2105,
    Party_Star = 2106,
    Homeplay_Baozhi = 3001,
    Homeplay_Juanzhi = 3002,
    Homeplay_Penhu = 3003,
    Homeplay_Phone = 3004,
    Homeplay_Shouyinji = 3006,
    Homeplay_Skate = 3007,
    Homeplay_TV = 3008,
    Homeplay_Xiezi = 3009,
    Homeplay_Phone_01 = 3011,
    Homeplay_Phone_02 = 3012,
    Homeplay_TV_01 = 3013,
    Homeplay_TV_02 = 3014,
};

}  // namespace game

// Every enumerator has to lie in one of these ranges. The last one also spans 3005 and 3010, which
// have no name.
template <>
inline constexpr auto engine::EnumRanges<game::GameItemID> = std::array{
    engine::EnumRange{0, 0},       engine::EnumRange{301, 305},   engine::EnumRange{1301, 1308},
    engine::EnumRange{1701, 1710}, engine::EnumRange{2101, 2106}, engine::EnumRange{3001, 3014}};
