#pragma once

#include <memory>

#include "engine/audio/AudioMixer.h"
#include "engine/audio/AudioOutput.h"
#include "engine/object/Component.h"

namespace engine {

class AudioClip;

// Plays one sound at a time. It stops when its object is hidden. Sounds run on real time, also
// while the game's clock stands, and keep to it whatever the device does.
class AudioSource : public Component {
public:
    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnDisable() override;

    const std::shared_ptr<AudioClip>& GetClip() const { return m_clip; }
    // Another clip, or none, ends what is playing.
    void SetClip(std::shared_ptr<AudioClip> clip);
    float GetVolume() const { return m_volume; }
    void SetVolume(float volume);
    // Holds from the next start on.
    void SetLoop(bool loop) { m_loop = loop; }
    bool IsMuted() const { return m_mute; }
    // A muted sound runs on unheard.
    void SetMuted(bool muted);
    // The group that it plays in; none for none.
    void SetOutput(std::shared_ptr<const AudioGroup> group);

    // From the beginning, or on from where it was paused. Does nothing without a clip or while the
    // object is hidden.
    void Play();
    void Pause();
    void Stop();
    // Not when paused.
    bool IsPlaying() const;
    // The place in the clip, in seconds.
    float GetTime() const;

private:
    enum class State { Stopped, Playing, Paused };

    float Loudness() const;
    // Seconds since its start, through all rounds.
    double Elapsed() const;

    std::shared_ptr<AudioClip> m_clip;
    std::shared_ptr<const AudioGroup> m_group;
    float m_volume = 1;
    bool m_loop = false;
    bool m_mute = false;
    bool m_playOnAwake = false;  // whenever its object is shown

    State m_state = State::Stopped;
    bool m_isLooping = false;
    double m_startedAt = 0;  // when paused: how far it has come
    AudioOutput::Voice m_voice;
};

}  // namespace engine
