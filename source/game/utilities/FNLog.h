#pragma once

#include <string>

namespace game {

class FNLog {
public:
    // A short message over everything, also over the way to another scene. How long it stays is the
    // same for all.
    static void ShowPopMsg(const std::string& text, float seconds = 0);
};

}  // namespace game
