#pragma once

#include "core/Namespace.h"
#include "engine/object/Color.h"

namespace game {

// What the tools of the hair salon share.
class HairSalonData {
public:
    static HairSalonData& Instance();
    // What is in that bottle, 2 to 9; clear for any other.
    static Color getDefaultColorByIndex(int index);

    int hitBugs = 0;               // in the popup that is open
    int currentHireType = 1;       // the style that is worn
    int currentDrageHireType = 0;  // that of the comb that was dragged last
    Color currentHairColor;
};

}  // namespace game
