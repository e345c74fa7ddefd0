#pragma once

#include <deque>
#include <map>
#include <memory>
#include <string>

#include "core/Namespace.h"
#include "engine/audio/AudioMixer.h"
#include "engine/audio/AudioSource.h"

namespace game {

// Sounds are muted, paused and stopped by layer.
enum class SoundLayer { Music = 0, Main = 1 };
inline constexpr SoundLayer SoundLayers[] = {SoundLayer::Music, SoundLayer::Main};

// Owns the audio sources behind the sound manager, on an object that outlives all scenes. A source
// that has fallen silent takes the next sound of its layer.
class SoundManagerPlayer : public Component {
public:
    // One playback slot: a source, and what it was last given.
    class SoundManagerClip {
    public:
        SoundManagerClip(SoundLayer layer, AudioSource& source)
            : m_layer(layer), _audiSource(&source) {}

        SoundLayer Layer() const { return m_layer; }
        const std::string& Path() const { return _audioClipPath; }
        bool IsPlaying() const;
        // Neither playing nor about to go on.
        bool IsFree() const { return !_isPaused && !IsPlaying(); }
        // A missing clip plays nothing.
        void LoadSoundClip(const std::string& path);
        void Play(bool isLooping);
        void Stop();
        void PauseClip();
        void UnPauseClip();
        void MuteClip();
        void UnmuteClip();

    private:
        friend class SoundManagerPlayer;

        SoundLayer m_layer;
        Ref<AudioSource> _audiSource;
        std::string _audioClipPath;
        bool _isPaused = false;
        bool m_isTimed = false;
        double _playUntil = 0;  // of game time, when timed
    };

    void OnCreate() override;
    // Ends the timed sounds that are over, paused or stopped.
    void OnFrame() override;

    SoundManagerClip& PlaySound(const std::string& path, SoundLayer layer, bool isLooping);
    // Loops for so many seconds of game time; one that does so already goes on until then.
    SoundManagerClip& PlayTimedSound(const std::string& path, SoundLayer layer, float seconds);
    bool IsPlaying(const std::string& path, SoundLayer layer) const;
    void StopSound(const std::string& path, SoundLayer layer);
    void StopAllSoundsOnLayer(SoundLayer layer);
    // What the sources last held.
    void StartAllSoundsOnLayer(SoundLayer layer);
    void MuteLayer(SoundLayer layer);
    void UnmuteLayer(SoundLayer layer);
    void PauseSoundsOnLayer(SoundLayer layer);
    void UnPauseSoundsOnLayer(SoundLayer layer);

private:
    SoundManagerClip& FindFreeAudioSource(SoundLayer layer, const std::string& path);
    std::shared_ptr<const AudioGroup> SetAudioGroup(SoundLayer layer) const;

    // In the order of their making.
    std::map<SoundLayer, std::deque<SoundManagerClip>> _layers{{SoundLayer::Music, {}},
                                                               {SoundLayer::Main, {}}};
    std::shared_ptr<AudioMixer> masterMixer;
};

}  // namespace game
