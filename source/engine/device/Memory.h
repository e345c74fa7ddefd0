#pragma once

namespace engine {

// What the game has from the system.
class Memory {
public:
    // Gives back what was freed, if that is much. Another core does it.
    static void GiveBack();
};

}  // namespace engine
