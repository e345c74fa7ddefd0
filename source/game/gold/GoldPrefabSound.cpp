/*
 * Plays the coin's flight sound once, on the component's first frame.
 */
#include "game/gold/GoldPrefabSound.h"

#include "game/audio/FNSound.h"

namespace game {

void GoldPrefabSound::OnFirstFrame() {
    FNSound::Play(GameAudioType::Contest_GoldFlyToTarget);
}

}  // namespace game
