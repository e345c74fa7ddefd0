#include "presentation/sound/SoundManagerPlayer.h"

#include "engine/audio/AudioClip.h"
#include "engine/device/Console.h"
#include "engine/object/SceneObject.h"
#include "engine/resource/Resources.h"
#include "engine/routine/Clock.h"
#include "kernel/boot/GameApplication.h"

namespace game {

bool SoundManagerPlayer::SoundManagerClip::IsPlaying() const {
    return m_source->IsPlaying();
}

void SoundManagerPlayer::SoundManagerClip::LoadSoundClip(const std::string& path) {
    m_path = path;
    m_source->SetClip(Resources::Load<AudioClip>(path));
}

void SoundManagerPlayer::SoundManagerClip::Play(bool isLooping, double from) {
    Stop();
    m_source->SetLoop(isLooping);
    m_source->Play(from);
}

// A slot that was stopped is forgotten by pauses and time limits, which would else reach the next
// sound in it.
void SoundManagerPlayer::SoundManagerClip::Stop() {
    m_isPaused = false;
    m_isTimed = false;
    m_source->Stop();
}

void SoundManagerPlayer::SoundManagerClip::PauseClip() {
    m_isPaused = true;
    m_source->Pause();
}

void SoundManagerPlayer::SoundManagerClip::UnPauseClip() {
    m_isPaused = false;
    m_source->Play();
}

void SoundManagerPlayer::SoundManagerClip::MuteClip() {
    m_source->SetMuted(true);
}

void SoundManagerPlayer::SoundManagerClip::UnmuteClip() {
    m_source->SetMuted(false);
}

void SoundManagerPlayer::OnCreate() {
    m_masterMixer = GameApplication::LoadFrameworkResource<AudioMixer>("MVMasterMixer");
    if (!m_masterMixer) m_masterMixer = Resources::Load<AudioMixer>("MVMasterMixer");
}

void SoundManagerPlayer::OnFrame() {
    for (auto& [layer, clips] : m_layers)
        for (SoundManagerClip& clip : clips)
            if (clip.m_isTimed && (clip.m_playUntil < Clock::Time() || !clip.IsPlaying()))
                clip.Stop();
}

SoundManagerPlayer::SoundManagerClip& SoundManagerPlayer::PlaySound(const std::string& path,
                                                                    SoundLayer layer,
                                                                    bool isLooping) {
    SoundManagerClip& clip = FindFreeAudioSource(layer, path);
    clip.LoadSoundClip(path);
    clip.Play(isLooping, m_left[path]);
    return clip;
}

SoundManagerPlayer::SoundManagerClip& SoundManagerPlayer::PlayTimedSound(const std::string& path,
                                                                         SoundLayer layer,
                                                                         float seconds) {
    const double end = Clock::Time() + seconds;
    for (auto& [otherLayer, clips] : m_layers)
        for (SoundManagerClip& clip : clips)
            if (clip.m_isTimed && clip.m_path == path) {
                clip.m_playUntil = end;
                return clip;
            }
    SoundManagerClip& clip = PlaySound(path, layer, true);
    clip.m_isTimed = true;
    clip.m_playUntil = end;
    return clip;
}

// The same sound starts over when every slot is busy, instead of piling up.
SoundManagerPlayer::SoundManagerClip& SoundManagerPlayer::FindFreeAudioSource(
    SoundLayer layer, const std::string& path) {
    std::deque<SoundManagerClip>& clips = m_layers.at(layer);
    SoundManagerClip* same = nullptr;
    for (SoundManagerClip& clip : clips) {
        if (clip.IsFree()) return clip;
        if (clip.m_path == path) same = &clip;
    }
    if (same) return *same;
    AudioSource& source = GetObject().AddComponent<AudioSource>();
    source.SetOutput(SetAudioGroup(layer));
    return clips.emplace_back(layer, source);
}

std::shared_ptr<const AudioGroup> SoundManagerPlayer::SetAudioGroup(SoundLayer layer) const {
    const auto group = m_masterMixer ? m_masterMixer->FindGroup(EnumText(layer)) : nullptr;
    if (group) Console::Log("SetAudioGroup to: " + group->name);
    return group;
}

bool SoundManagerPlayer::IsPlaying(const std::string& path, SoundLayer layer) const {
    const std::deque<SoundManagerClip>& clips = m_layers.at(layer);
    return std::any_of(clips.begin(), clips.end(), [&](const SoundManagerClip& clip) {
        return clip.m_path == path && clip.IsPlaying();
    });
}

void SoundManagerPlayer::StopSound(const std::string& path, SoundLayer layer) {
    for (SoundManagerClip& clip : m_layers.at(layer))
        if (clip.m_path == path) clip.Stop();
}

void SoundManagerPlayer::StopAllSoundsOnLayer(SoundLayer layer) {
    for (SoundManagerClip& clip : m_layers.at(layer)) {
        if (clip.IsPlaying()) m_left[clip.m_path] = clip.m_source->GetTime();
        clip.Stop();
    }
}

void SoundManagerPlayer::StartAllSoundsOnLayer(SoundLayer layer) {
    for (SoundManagerClip& clip : m_layers.at(layer)) clip.UnPauseClip();
}

void SoundManagerPlayer::MuteLayer(SoundLayer layer) {
    for (SoundManagerClip& clip : m_layers.at(layer)) clip.MuteClip();
}

void SoundManagerPlayer::UnmuteLayer(SoundLayer layer) {
    for (SoundManagerClip& clip : m_layers.at(layer)) clip.UnmuteClip();
}

void SoundManagerPlayer::PauseSoundsOnLayer(SoundLayer layer) {
    for (SoundManagerClip& clip : m_layers.at(layer))
        if (clip.IsPlaying()) clip.PauseClip();
}

void SoundManagerPlayer::UnPauseSoundsOnLayer(SoundLayer layer) {
    for (SoundManagerClip& clip : m_layers.at(layer))
        if (clip.m_isPaused) clip.UnPauseClip();
}

}  // namespace game
