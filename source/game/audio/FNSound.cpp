/*
 * Plays sounds in two ways: music and plain effects go by name to the layers of the SoundManager,
 * while an object's sound plays on an AudioSource of its own. Calls by scene or kind are first
 * turned into a name by GameAudioData and then take the same path as calls by name. Objects that
 * play their own sounds are kept in one shared list, so that switching sound off can stop them
 * besides muting the layers. Without a manager the layer calls do nothing and the switch reads as
 * on.
 */
#include "game/audio/FNSound.h"

#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioSource.h"
#include "engine/resource/Preferences.h"
#include "engine/resource/Resources.h"
#include "game/audio/GameAudioData.h"
#include "game/utilities/GameServices.h"
#include "presentation/sound/SoundManager.h"

namespace game {
namespace {

struct State {
    Ref<SoundManager> m_SoundManager;
    std::vector<Ref<SceneObject>> m_SoundList;  // objects with a sound of their own
};

// Searches for the manager again on each call until one is found, so a call made before the
// service exists doesn't leave the sounds without it for good.
State& The() {
    static State state;
    if (!state.m_SoundManager) state.m_SoundManager = FindGameService<SoundManager>();
    return state;
}

// The layers remember it from run to run, and the settings change it too.
bool IsMuted(SoundLayer layer) {
    return The().m_SoundManager && The().m_SoundManager->IsLayerMuted(layer);
}

void DropClip(AudioSource& source) {
    if (!source.GetClip()) return;
    Resources::Unload(source.GetClip());
    source.SetClip(nullptr);
}

}  // namespace

void FNSound::Reset() {
    The() = State();
}

void FNSound::PlayBgMusic(GameSceneID id) {
    PlayBgMusic(GameAudioData::GetBgName(id));
}

void FNSound::PlayBgMusic(GameAudioType type) {
    PlayBgMusic(GameAudioData::GetAudioName(type));
}

void FNSound::PlayBgMusic(const std::string& name) {
    State& state = The();
    if (!state.m_SoundManager) return;
    // Stopping comes before the check of the name, so a scene or kind with an empty name ends the
    // old music and leaves silence.
    state.m_SoundManager->StopSoundLayer(SoundLayer::Music);
    if (!name.empty()) state.m_SoundManager->PlaySound({name}, SoundLayer::Music, true);
}

void FNSound::StopBgMusic() {
    if (The().m_SoundManager) The().m_SoundManager->StopSoundLayer(SoundLayer::Music);
}

void FNSound::Play(GameAudioType type) {
    Play(GameAudioData::GetAudioName(type));
}

void FNSound::Play(const std::string& name) {
    if (The().m_SoundManager && !name.empty())
        The().m_SoundManager->PlaySound({name}, SoundLayer::Main, false);
}

void FNSound::PlayTimedSound(GameAudioType type, float timeToPlay) {
    const std::string name = GameAudioData::GetAudioName(type);
    if (The().m_SoundManager && !name.empty())
        The().m_SoundManager->PlayTimedSound({name}, SoundLayer::Main, timeToPlay);
}

void FNSound::Play(SceneObject& object, GameAudioType type, bool loop) {
    Play(object, GameAudioData::GetAudioName(type), loop);
}

void FNSound::Play(SceneObject& object, const std::string& name, bool loop) {
    State& state = The();
    if (name.empty() || IsMuted(SoundLayer::Main)) return;
    Ref<AudioSource> source = object.GetComponent<AudioSource>();
    if (!source) source = &object.AddComponent<AudioSource>();
    const auto clip = AudioClip::Find("Sounds/" + name);
    if (!clip) return;
    // Unloads the clip that is being replaced. The same clip played again has to stay loaded, as
    // it starts just below.
    if (source->GetClip() != clip) DropClip(*source);
    source->SetLoop(loop);
    source->SetClip(clip);
    source->Play();
    // Removing the object before adding it keeps it in the list once, however often it plays;
    // objects that are gone are dropped on the way.
    std::erase_if(state.m_SoundList, [&](const auto& other) { return !other || other == &object; });
    state.m_SoundList.push_back(&object);
}

void FNSound::Stop(SceneObject& object) {
    const Ref<AudioSource> source = object.GetComponent<AudioSource>();
    if (!source) return;
    DropClip(*source);
    std::erase(The().m_SoundList, Ref<SceneObject>(&object));
}

void FNSound::StopObjectSounds() {
    // The list is emptied before the loop because Stop erases from it, which would break an
    // iteration over the list itself.
    for (const Ref<SceneObject>& object : std::exchange(The().m_SoundList, {}))
        if (object) Stop(*object);
}

void FNSound::SetSoundEnable(bool enable) {
    State& state = The();
    if (!state.m_SoundManager || enable == GetSoundEnable()) return;
    // Music that was turned off by itself, in the settings, stays so, also in the next run.
    if (enable) {
        state.m_SoundManager->UnMuteSoundLayer(SoundLayer::Main);
        if (!Preferences::GetInt(SoundManager::MusicFollowsKey)) return;
        state.m_SoundManager->UnMuteSoundLayer(SoundLayer::Music);
        Preferences::DeleteKey(SoundManager::MusicFollowsKey);
    } else {
        // Has to run before MuteAllLayers, after which the music would read as muted whatever the
        // player had chosen. The key is what later lets enabling bring the music back.
        if (!IsMuted(SoundLayer::Music)) Preferences::SetInt(SoundManager::MusicFollowsKey, 1);
        state.m_SoundManager->MuteAllLayers();
        StopObjectSounds();
    }
}

bool FNSound::GetSoundEnable() {
    return !IsMuted(SoundLayer::Main);
}

}  // namespace game
