/*
 * Holds the one set of values that the salon's tools share, made at the first call of Instance,
 * and the table of dyes.
 */
#include "beauty/hairsalon/HairSalonData.h"

#include "game/utilities/FNTool.h"

namespace game {

HairSalonData& HairSalonData::Instance() {
    static HairSalonData data;
    return data;
}

Color HairSalonData::getDefaultColorByIndex(int index) {
    constexpr int First = 2;
    static const Color bottles[] = {{99, 53, 8, 255},   {255, 20, 20, 255}, {255, 20, 248, 255},
                                    {0, 244, 255, 255}, {0, 76, 255, 255},  {135, 20, 255, 255},
                                    {167, 255, 0, 255}, {255, 227, 0, 255}};
    // Index 2 takes the first of the eight entries and 9 the last; 10 is already outside.
    if (index < First || index >= First + static_cast<int>(std::size(bottles))) return Color::Clear;
    return FNTool::Color255To1(bottles[index - First]);
}

}  // namespace game
