#pragma once

#include <string>

#include "engine/object/SceneObject.h"
#include "game/audio/GameAudioType.h"
#include "game/ids/GameSceneID.h"

namespace game {

// The game's sounds: music by scene, effects by kind or by the sound's name, and sounds that an
// object plays itself. One switch turns all of them off.
class FNSound {
public:
    static void PlayBgMusic(GameSceneID id);
    static void PlayBgMusic(GameAudioType type);
    // Unheard while the music is muted, so that it is there when that ends.
    static void PlayBgMusic(const std::string& name);
    static void StopBgMusic();

    static void Play(GameAudioType type);
    static void Play(const std::string& name);
    static void PlayTimedSound(GameAudioType type, float timeToPlay);

    // On the object's own source, in the place of what it played before.
    static void Play(SceneObject& object, GameAudioType type, bool loop);
    static void Play(SceneObject& object, const std::string& name, bool loop);
    static void Stop(SceneObject& object);
    static void StopObjectSounds();

    static void SetSoundEnable(bool enable);
    static bool GetSoundEnable();

    // For a new run within one program.
    static void Reset();
};

}  // namespace game
