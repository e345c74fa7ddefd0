#pragma once

#include <string>

#include "game/audio/GameAudioType.h"
#include "game/ids/GameSceneID.h"

namespace game {

// Which sound belongs to a kind, and which music to a scene.
class GameAudioData {
public:
    // Empty for a kind without a sound.
    static std::string GetAudioName(GameAudioType type);
    static std::string GetBgName(GameSceneID id);
};

}  // namespace game
