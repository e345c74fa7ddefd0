/*
 * Turns sound names into clip paths and hands them to a player object that outlives level loads.
 * The mute and pause flags of each layer are kept here, because the player only changes the slots
 * it already has; Adjust applies the flags to each newly started sound. Init has to run before
 * anything else, as it fills both maps and finds the player.
 */
#include "presentation/sound/SoundManager.h"

#include "data/database/MVPlayerPrefs.h"
#include "engine/ioc/Injector.h"
#include "engine/object/World.h"
#include "presentation/sound/SoundMapping.h"

namespace game {
namespace {

constexpr const char* PlayerName = "SoundManagerPlayer";

// The layer's text is part of the saved key, so after renaming a layer its saved choice is no
// longer found and it starts unmuted.
std::string MuteKey(SoundLayer layer) {
    return "soundMute/" + EnumText(layer);
}

}  // namespace

void SoundManager::Inject(Injector& injector) {
    injector(soundManagerReadySignal);
}

void SoundManager::Init() {
    for (const SoundLayer layer : SoundLayers) {
        channelMute[layer] = MVPlayerPrefs::GetValue(MuteKey(layer), false);
        // Unlike muting, a pause is not saved, so layers start unpaused.
        channelPaused[layer] = false;
    }
    // An existing player object is used again, so a second manager does not create another one.
    Ref<SceneObject> object = World::Find(PlayerName);
    if (!object) {
        object = &SceneObject::Create(PlayerName);
        object->Persist();
    }
    _player = object->GetComponent<SoundManagerPlayer>();
    if (!_player) _player = &object->AddComponent<SoundManagerPlayer>();
    // Sent last, since a listener may play a sound at once and needs the player and the maps.
    soundManagerReadySignal->Dispatch();
}

void SoundManager::PlaySound(const std::vector<std::string>& names, SoundLayer layer,
                             bool isLooping) {
    const std::string path = SoundMapping::GetSoundClipPathForEventType(names);
    // Names without a clip give an empty path, and nothing is played.
    if (!path.empty()) Adjust(_player->PlaySound(path, layer, isLooping));
}

void SoundManager::PlayTimedSound(const std::vector<std::string>& names, SoundLayer layer,
                                  float timeToPlay) {
    const std::string path = SoundMapping::GetSoundClipPathForEventType(names);
    if (!path.empty()) Adjust(_player->PlayTimedSound(path, layer, timeToPlay));
}

// Runs after the sound has started. Pausing it here also marks the slot, so that unpausing the
// layer later lets the sound go on.
void SoundManager::Adjust(SoundManagerPlayer::SoundManagerClip& clip) const {
    if (channelMute.at(clip.Layer())) clip.MuteClip();
    if (channelPaused.at(clip.Layer())) clip.PauseClip();
}

// PlaySound does not tell which of the names it picked, so each one is looked up and stopped.
void SoundManager::StopSound(const std::vector<std::string>& names, SoundLayer layer) {
    for (const std::string& name : names)
        _player->StopSound(SoundMapping::GetSoundClipPathForEventType(name), layer);
}

void SoundManager::StopSoundLayer(SoundLayer layer) {
    _player->StopAllSoundsOnLayer(layer);
}

void SoundManager::StartSoundLayer(SoundLayer layer) {
    _player->StartAllSoundsOnLayer(layer);
}

bool SoundManager::IsClipPlaying(const std::string& clipName, SoundLayer layer) const {
    return _player->IsPlaying(clipName, layer);
}

// The flag covers sounds to come, the player those in its slots. The choice is saved at once, so
// muting all layers saves once for each.
void SoundManager::SetMuted(SoundLayer layer, bool muted) {
    channelMute[layer] = muted;
    if (muted)
        _player->MuteLayer(layer);
    else
        _player->UnmuteLayer(layer);
    MVPlayerPrefs::SetValue(MuteKey(layer), muted);
    MVPlayerPrefs::Save();
}

void SoundManager::MuteAllLayers() {
    for (const SoundLayer layer : SoundLayers) MuteSoundLayer(layer);
}

void SoundManager::UnMuteAllLayers(bool) {
    for (const SoundLayer layer : SoundLayers) UnMuteSoundLayer(layer);
}

bool SoundManager::IsLayerMuted(SoundLayer layer) const {
    return channelMute.at(layer);
}

void SoundManager::PauseSoundLayer(SoundLayer layer) {
    // The flag makes sounds that start during the pause wait as well.
    channelPaused[layer] = true;
    _player->PauseSoundsOnLayer(layer);
}

void SoundManager::UnPauseSoundLayer(SoundLayer layer) {
    channelPaused[layer] = false;
    _player->UnPauseSoundsOnLayer(layer);
}

void SoundManager::PauseAllLayers() {
    for (const SoundLayer layer : SoundLayers) PauseSoundLayer(layer);
}

void SoundManager::UnPauseAllLayers() {
    for (const SoundLayer layer : SoundLayers) UnPauseSoundLayer(layer);
}

}  // namespace game
