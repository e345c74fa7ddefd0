#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/ioc/Signal.h"
#include "presentation/sound/SoundManagerPlayer.h"

namespace game {

// The sound manager can be used.
class SoundManagerReadySignal : public Signal<> {};

// Plays sounds of the folder "Sounds" by name, one at random of a list of names, on two layers.
// Layers can be muted, which is remembered from game to game, and paused.
class SoundManager : public Object {
public:
    // The preference that is set while the music is off only because all sound was switched off.
    static constexpr const char* MusicFollowsKey = "MusicFollowsSoundSwitch";

    void Inject(Injector& injector) override;
    void OnInjected() override { Init(); }
    void Init();

    void PlaySound(const std::vector<std::string>& names, SoundLayer layer, bool isLooping);
    // Loops for so many seconds of game time from now.
    void PlayTimedSound(const std::vector<std::string>& names, SoundLayer layer, float timeToPlay);
    // All of these names.
    void StopSound(const std::vector<std::string>& names, SoundLayer layer);
    void StopSoundLayer(SoundLayer layer);
    // Starts again what the layer last played.
    void StartSoundLayer(SoundLayer layer);
    // By the whole path, "Sounds/general_button".
    bool IsClipPlaying(const std::string& clipName, SoundLayer layer) const;

    void MuteSoundLayer(SoundLayer layer) { SetMuted(layer, true); }
    void UnMuteSoundLayer(SoundLayer layer) { SetMuted(layer, false); }
    void MuteAllLayers();
    void UnMuteAllLayers(bool alsoPlayTheSoundsOnLayer);
    bool IsLayerMuted(SoundLayer layer) const;
    void PauseSoundLayer(SoundLayer layer);
    void UnPauseSoundLayer(SoundLayer layer);
    void PauseAllLayers();
    void UnPauseAllLayers();

private:
    void SetMuted(SoundLayer layer, bool muted);
    // A new sound is as muted and paused as its layer.
    void Adjust(SoundManagerPlayer::SoundManagerClip& clip) const;

    Ref<SoundManagerReadySignal> soundManagerReadySignal;
    Ref<SoundManagerPlayer> _player;
    std::map<SoundLayer, bool> channelMute;
    std::map<SoundLayer, bool> channelPaused;
};

}  // namespace game
