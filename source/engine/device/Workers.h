#pragma once

#include <functional>

namespace engine {

// The device's other cores. What they run touches nothing else of the game, and writes nothing to
// the console: who needs the result says what went wrong.
class Workers {
public:
    // Runs it as soon as a core is free, in the order of the calls.
    static void Do(std::function<void()> work);
};

}  // namespace engine
