#pragma once

#include <string>
#include <vector>

#include "core/Namespace.h"

namespace game {

class BaseContext;

// One entry of the contexts that is not there, or not as it should be.
struct BindingGap {
    std::string step;
    std::string room;     // that brings it
    std::string key;      // for commands "Signal:Command"
    std::string problem;  // empty when nothing binds the key yet
};

// The list of all that the two contexts are to hold, against which a test checks them. What is
// missing belongs to rooms that are not finished; the list of it shrinks until it is empty.
class MissingBindings {
public:
    // In the order of the steps. To be asked before the start-up: its commands leave with it.
    static std::vector<BindingGap> Find(BaseContext& mainContext, BaseContext& gameContext);
};

}  // namespace game
