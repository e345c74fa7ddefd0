/*
 * Plays a clip through a voice of AudioOutput and works out its place from that class's clock,
 * without asking the device. While playing, m_startedAt is the time of the start; while paused, it
 * is the seconds already played. Play, Pause and Stop move between the states and pass the change
 * on to the voice.
 */
#include "engine/audio/AudioSource.h"

#include <cmath>

#include "engine/audio/AudioClip.h"

namespace engine {
namespace {

// Code waits for a sound's length and then finds it over.
constexpr double Early = 0.001;

}  // namespace

void AudioSource::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("clip", m_clip);
    fields("volume", m_volume);
    fields("loop", m_loop);
    fields("mute", m_mute);
    fields("playOnAwake", m_playOnAwake);
}

void AudioSource::OnEnable() {
    if (m_playOnAwake) Play();
}

void AudioSource::OnDisable() {
    Stop();
}

void AudioSource::SetClip(std::shared_ptr<AudioClip> clip) {
    if (clip == m_clip) return;
    // Must come before the exchange: while a sound plays or is paused, IsPlaying and GetTime ask
    // m_clip for its length.
    Stop();
    m_clip = std::move(clip);
}

float AudioSource::Loudness() const {
    return m_mute ? 0 : m_volume * (m_group ? m_group->volume : 1);
}

void AudioSource::SetVolume(float volume) {
    m_volume = volume;
    AudioOutput::SetVolume(m_voice, Loudness());
}

void AudioSource::SetMuted(bool muted) {
    m_mute = muted;
    AudioOutput::SetVolume(m_voice, Loudness());
}

void AudioSource::SetOutput(std::shared_ptr<const AudioGroup> group) {
    m_group = std::move(group);
    AudioOutput::SetVolume(m_voice, Loudness());
}

void AudioSource::Play() {
    if (m_state == State::Paused) {
        m_state = State::Playing;
        // Paused after 3 seconds and resumed at time 10, it becomes 7, so that Elapsed goes on
        // from 3.
        m_startedAt = AudioOutput::Time() - m_startedAt;
        AudioOutput::SetPaused(m_voice, false);
        return;
    }
    Stop();
    if (!m_clip || !IsActive()) return;
    m_state = State::Playing;
    m_isLooping = m_loop;
    m_startedAt = AudioOutput::Time();
    m_voice = m_clip->Start(m_isLooping, Loudness());
}

void AudioSource::Pause() {
    if (!IsPlaying()) return;
    // Read before the state changes, as Elapsed looks at the clock only while playing.
    m_startedAt = Elapsed();
    m_state = State::Paused;
    AudioOutput::SetPaused(m_voice, true);
}

void AudioSource::Stop() {
    m_state = State::Stopped;
    AudioOutput::Stop(m_voice);
    m_voice = {};
}

double AudioSource::Elapsed() const {
    return m_state == State::Playing ? AudioOutput::Time() - m_startedAt : m_startedAt;
}

bool AudioSource::IsPlaying() const {
    // Nothing resets the state when a sound runs out; the comparison of times finds it over.
    return m_state == State::Playing &&
           (m_isLooping || Elapsed() < static_cast<double>(m_clip->GetLength()) - Early);
}

float AudioSource::GetTime() const {
    if (m_state == State::Stopped) return 0;
    const double length = m_clip->GetLength(), elapsed = Elapsed();
    if (m_isLooping) return static_cast<float>(std::fmod(elapsed, length));
    return elapsed < length ? static_cast<float>(elapsed) : 0;
}

}  // namespace engine
