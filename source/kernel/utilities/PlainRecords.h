#pragma once

#include <string>

#include "core/Namespace.h"

namespace game {

// What a game is called, where its scores are kept, and a text that carries bytes.
struct GameIdentity {
    std::string title;
};
struct GameProperties {
    std::string leaderboardId;
};
struct Base64Data {
    std::string data;
};

}  // namespace game
