#pragma once

#include <string>

#include "game/data/GameData.h"

namespace game {

// What each character is made from.
class GameCharacterIDExtensions {
public:
    // The template with the skeleton and the character's parts.
    static std::string GetTemplatesName(GameCharacterID id);
    // The template of the body; empty for those whose body comes with the clothes or the skeleton.
    static std::string GetBodyName(GameCharacterID id);
    static std::string GetCharterName(GameCharacterID id);
};

}  // namespace game
