#pragma once

#include "core/Namespace.h"
#include "engine/routine/Routine.h"

namespace game {

// Tells when a child that plays may like some help.
class Idleness {
public:
    // Until no finger has done anything for so long, and nothing else wants the child's attention.
    // One that only rests on the glass may do so.
    static Routine Wait(float seconds);
    // The scene isn't played now, a popup is open, or the guide's finger shows something.
    static bool IsBusy();
};

}  // namespace game
