/*
 * Plays sounds through slots, each an audio source that serves one sound after another. PlaySound
 * looks for a slot on the layer, loads the clip and starts it; PlayTimedSound adds an end time,
 * which OnFrame watches. The path kept in a slot is how stopping, querying and extending find a
 * sound again. Slots sit in deques, where adding one at the end leaves references to the others
 * valid, so a returned clip can be held while more sounds start.
 */
#include "presentation/sound/SoundManagerPlayer.h"

#include "engine/audio/AudioClip.h"
#include "engine/device/Console.h"
#include "engine/object/SceneObject.h"
#include "engine/resource/Resources.h"
#include "engine/routine/Clock.h"
#include "kernel/boot/GameApplication.h"

namespace game {

bool SoundManagerPlayer::SoundManagerClip::IsPlaying() const {
    return _audiSource->IsPlaying();
}

void SoundManagerPlayer::SoundManagerClip::LoadSoundClip(const std::string& path) {
    // The path stays after the sound has ended, so a match alone does not mean that it is playing.
    _audioClipPath = path;
    _audiSource->SetClip(AudioClip::Find(path));
}

void SoundManagerPlayer::SoundManagerClip::Play(bool isLooping) {
    // Stop clears the pause and time marks of the previous sound, so a new time limit has to be
    // set after Play.
    Stop();
    _audiSource->SetLoop(isLooping);
    _audiSource->Play();
}

// A slot that was stopped is forgotten by pauses and time limits, which would else reach the next
// sound in it.
void SoundManagerPlayer::SoundManagerClip::Stop() {
    _isPaused = false;
    m_isTimed = false;
    _audiSource->Stop();
}

void SoundManagerPlayer::SoundManagerClip::PauseClip() {
    // The mark tells a paused slot from one that has ended; UnPauseSoundsOnLayer goes by it.
    _isPaused = true;
    _audiSource->Pause();
}

void SoundManagerPlayer::SoundManagerClip::UnPauseClip() {
    _isPaused = false;
    _audiSource->Play();
}

void SoundManagerPlayer::SoundManagerClip::MuteClip() {
    _audiSource->SetMuted(true);
}

void SoundManagerPlayer::SoundManagerClip::UnmuteClip() {
    _audiSource->SetMuted(false);
}

void SoundManagerPlayer::OnCreate() {
    masterMixer = GameApplication::LoadFrameworkResource<AudioMixer>("MVMasterMixer");
    // The second place is tried only if the first has no mixer. Without either, sounds get no
    // group.
    if (!masterMixer) masterMixer = Resources::Load<AudioMixer>("MVMasterMixer");
}

// A sound timed for 5 seconds at 20 is stopped in the first frame after 25. Stop clears the time
// mark, so a slot is handled once.
void SoundManagerPlayer::OnFrame() {
    for (auto& [layer, clips] : _layers)
        for (SoundManagerClip& clip : clips)
            if (clip.m_isTimed && (clip._playUntil < Clock::Time() || !clip.IsPlaying()))
                clip.Stop();
}

SoundManagerPlayer::SoundManagerClip& SoundManagerPlayer::PlaySound(const std::string& path,
                                                                    SoundLayer layer,
                                                                    bool isLooping) {
    SoundManagerClip& clip = FindFreeAudioSource(layer, path);
    clip.LoadSoundClip(path);
    clip.Play(isLooping);
    return clip;
}

// A timed sound that is already running gets a new end instead of a second slot. The new end
// replaces the old one even if it is earlier: with an end at 30, a call at 22 for 5 seconds gives
// 27. The search covers all layers, and the sound stays on the layer it started on.
SoundManagerPlayer::SoundManagerClip& SoundManagerPlayer::PlayTimedSound(const std::string& path,
                                                                         SoundLayer layer,
                                                                         float seconds) {
    const double end = Clock::Time() + seconds;
    for (auto& [otherLayer, clips] : _layers)
        for (SoundManagerClip& clip : clips)
            if (clip.m_isTimed && clip._audioClipPath == path) {
                clip._playUntil = end;
                return clip;
            }
    // Looped, because the end time and not the length of the clip decides when it stops.
    SoundManagerClip& clip = PlaySound(path, layer, true);
    clip.m_isTimed = true;
    clip._playUntil = end;
    return clip;
}

// The same sound starts over when every slot is busy, instead of piling up.
SoundManagerPlayer::SoundManagerClip& SoundManagerPlayer::FindFreeAudioSource(
    SoundLayer layer, const std::string& path) {
    // The layer must already have an entry, or at() throws.
    std::deque<SoundManagerClip>& clips = _layers.at(layer);
    SoundManagerClip* same = nullptr;
    for (SoundManagerClip& clip : clips) {
        if (clip.IsFree()) return clip;
        // The last match is kept: with busy slots A, B, A, a new A starts over in the third.
        if (clip._audioClipPath == path) same = &clip;
    }
    if (same) return *same;
    // Reached when all slots are busy with other sounds. The new source stays as a slot for later
    // ones.
    AudioSource& source = GetObject().AddComponent<AudioSource>();
    source.SetOutput(SetAudioGroup(layer));
    return clips.emplace_back(layer, source);
}

// Looks the group up and returns it; the caller sets it on the source. The group in the mixer has
// to be named like the layer's text, else the result is null.
std::shared_ptr<const AudioGroup> SoundManagerPlayer::SetAudioGroup(SoundLayer layer) const {
    const auto group = masterMixer ? masterMixer->FindGroup(EnumText(layer)) : nullptr;
    if (group) Console::Log("SetAudioGroup to: " + group->name);
    return group;
}

bool SoundManagerPlayer::IsPlaying(const std::string& path, SoundLayer layer) const {
    const std::deque<SoundManagerClip>& clips = _layers.at(layer);
    return std::any_of(clips.begin(), clips.end(), [&](const SoundManagerClip& clip) {
        return clip._audioClipPath == path && clip.IsPlaying();
    });
}

void SoundManagerPlayer::StopSound(const std::string& path, SoundLayer layer) {
    for (SoundManagerClip& clip : _layers.at(layer))
        if (clip._audioClipPath == path) clip.Stop();
}

void SoundManagerPlayer::StopAllSoundsOnLayer(SoundLayer layer) {
    for (SoundManagerClip& clip : _layers.at(layer)) clip.Stop();
}

// Reaches every slot of the layer, also stopped ones, so each plays the clip it last held.
void SoundManagerPlayer::StartAllSoundsOnLayer(SoundLayer layer) {
    for (SoundManagerClip& clip : _layers.at(layer)) clip.UnPauseClip();
}

// Idle slots are included, since Play does not touch the muted state and a slot takes it along to
// its next sound.
void SoundManagerPlayer::MuteLayer(SoundLayer layer) {
    for (SoundManagerClip& clip : _layers.at(layer)) clip.MuteClip();
}

void SoundManagerPlayer::UnmuteLayer(SoundLayer layer) {
    for (SoundManagerClip& clip : _layers.at(layer)) clip.UnmuteClip();
}

// Slots that are not playing stay unmarked, so unpausing the layer does not bring back sounds that
// had ended.
void SoundManagerPlayer::PauseSoundsOnLayer(SoundLayer layer) {
    for (SoundManagerClip& clip : _layers.at(layer))
        if (clip.IsPlaying()) clip.PauseClip();
}

void SoundManagerPlayer::UnPauseSoundsOnLayer(SoundLayer layer) {
    for (SoundManagerClip& clip : _layers.at(layer))
        if (clip._isPaused) clip.UnPauseClip();
}

}  // namespace game
