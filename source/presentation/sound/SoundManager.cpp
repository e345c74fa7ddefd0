#include "presentation/sound/SoundManager.h"

#include "data/database/MVPlayerPrefs.h"
#include "engine/ioc/Injector.h"
#include "engine/object/World.h"
#include "presentation/sound/SoundMapping.h"

namespace game {
namespace {

constexpr const char* PlayerName = "SoundManagerPlayer";

std::string MuteKey(SoundLayer layer) {
    return "soundMute/" + EnumText(layer);
}

}  // namespace

void SoundManager::Inject(Injector& injector) {
    injector(soundManagerReadySignal);
}

void SoundManager::Init() {
    for (const SoundLayer layer : SoundLayers) {
        m_channelMute[layer] = MVPlayerPrefs::GetValue(MuteKey(layer), false);
        m_channelPaused[layer] = false;
    }
    Ref<SceneObject> object = World::Find(PlayerName);
    if (!object) {
        object = &SceneObject::Create(PlayerName);
        object->Persist();
    }
    m_player = object->GetComponent<SoundManagerPlayer>();
    if (!m_player) m_player = &object->AddComponent<SoundManagerPlayer>();
    soundManagerReadySignal->Dispatch();
}

void SoundManager::PlaySound(const std::vector<std::string>& names, SoundLayer layer,
                             bool isLooping) {
    const std::string path = SoundMapping::GetSoundClipPathForEventType(names);
    if (!path.empty()) Adjust(m_player->PlaySound(path, layer, isLooping));
}

void SoundManager::PlayTimedSound(const std::vector<std::string>& names, SoundLayer layer,
                                  float timeToPlay) {
    const std::string path = SoundMapping::GetSoundClipPathForEventType(names);
    if (!path.empty()) Adjust(m_player->PlayTimedSound(path, layer, timeToPlay));
}

void SoundManager::Adjust(SoundManagerPlayer::SoundManagerClip& clip) const {
    if (m_isSilent || m_channelMute.at(clip.Layer())) clip.MuteClip();
    if (m_channelPaused.at(clip.Layer())) clip.PauseClip();
}

void SoundManager::StopSound(const std::vector<std::string>& names, SoundLayer layer) {
    for (const std::string& name : names)
        m_player->StopSound(SoundMapping::GetSoundClipPathForEventType(name), layer);
}

void SoundManager::StopSoundLayer(SoundLayer layer) {
    m_player->StopAllSoundsOnLayer(layer);
}

void SoundManager::StartSoundLayer(SoundLayer layer) {
    m_player->StartAllSoundsOnLayer(layer);
}

bool SoundManager::IsClipPlaying(const std::string& clipName, SoundLayer layer) const {
    return m_player->IsPlaying(clipName, layer);
}

void SoundManager::SetMuted(SoundLayer layer, bool muted) {
    m_channelMute[layer] = muted;
    UpdateMute(layer);
    MVPlayerPrefs::SetValue(MuteKey(layer), muted);
    MVPlayerPrefs::Save();
}

void SoundManager::UpdateMute(SoundLayer layer) {
    if (m_isSilent || m_channelMute[layer])
        m_player->MuteLayer(layer);
    else
        m_player->UnmuteLayer(layer);
}

void SoundManager::SetSilent(bool silent) {
    m_isSilent = silent;
    for (const SoundLayer layer : SoundLayers) UpdateMute(layer);
}

void SoundManager::MuteAllLayers() {
    for (const SoundLayer layer : SoundLayers) MuteSoundLayer(layer);
}

void SoundManager::UnMuteAllLayers(bool) {
    for (const SoundLayer layer : SoundLayers) UnMuteSoundLayer(layer);
}

bool SoundManager::IsLayerMuted(SoundLayer layer) const {
    return m_channelMute.at(layer);
}

void SoundManager::PauseSoundLayer(SoundLayer layer) {
    m_channelPaused[layer] = true;
    m_player->PauseSoundsOnLayer(layer);
}

void SoundManager::UnPauseSoundLayer(SoundLayer layer) {
    m_channelPaused[layer] = false;
    m_player->UnPauseSoundsOnLayer(layer);
}

void SoundManager::PauseAllLayers() {
    for (const SoundLayer layer : SoundLayers) PauseSoundLayer(layer);
}

void SoundManager::UnPauseAllLayers() {
    for (const SoundLayer layer : SoundLayers) UnPauseSoundLayer(layer);
}

}  // namespace game
