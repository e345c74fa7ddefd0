#include "game/audio/FNSound.h"

#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioSource.h"
#include "engine/resource/Resources.h"
#include "game/audio/GameAudioData.h"
#include "game/utilities/GameServices.h"
#include "presentation/sound/SoundManager.h"

namespace game {
namespace {

struct State {
    Ref<SoundManager> manager;
    std::string music;                      // the last one asked for
    std::vector<Ref<SceneObject>> objects;  // with a sound of their own
    bool enabled = true;
    bool hasMusic = false;  // some was started, and may play unheard
    bool isSetUp = false;
};

State& The() {
    static State state;
    if (!state.isSetUp || !state.manager) {
        state.manager = FindGameService<SoundManager>();
        // The layers remember that they were muted: the switch begins where it was left.
        if (state.manager && !state.isSetUp) {
            state.enabled = !state.manager->IsLayerMuted(SoundLayer::Main);
            state.isSetUp = true;
        }
    }
    return state;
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
    state.music = name;
    // In a run that begins muted the first music plays unheard, or the switch would bring none
    // back.
    if ((!state.enabled && state.hasMusic) || !state.manager) return;
    state.hasMusic = true;
    state.manager->StopSoundLayer(SoundLayer::Music);
    if (!name.empty()) state.manager->PlaySound({name}, SoundLayer::Music, true);
}

void FNSound::StopBgMusic() {
    if (The().manager) The().manager->StopSoundLayer(SoundLayer::Music);
}

void FNSound::Play(GameAudioType type) {
    Play(GameAudioData::GetAudioName(type));
}

void FNSound::Play(const std::string& name) {
    if (The().manager && !name.empty()) The().manager->PlaySound({name}, SoundLayer::Main, false);
}

void FNSound::PlayTimedSound(GameAudioType type, float timeToPlay) {
    const std::string name = GameAudioData::GetAudioName(type);
    if (The().manager && !name.empty())
        The().manager->PlayTimedSound({name}, SoundLayer::Main, timeToPlay);
}

void FNSound::Play(SceneObject& object, GameAudioType type, bool loop) {
    Play(object, GameAudioData::GetAudioName(type), loop);
}

void FNSound::Play(SceneObject& object, const std::string& name, bool loop) {
    State& state = The();
    if (name.empty() || !state.enabled) return;
    Ref<AudioSource> source = object.GetComponent<AudioSource>();
    if (!source) source = &object.AddComponent<AudioSource>();
    const auto clip = Resources::Load<AudioClip>("Sounds/" + name);
    if (!clip) return;
    if (source->GetClip() != clip) DropClip(*source);
    source->SetLoop(loop);
    source->SetClip(clip);
    source->Play();
    std::erase_if(state.objects, [&](const auto& other) { return !other || other == &object; });
    state.objects.push_back(&object);
}

void FNSound::Stop(SceneObject& object) {
    const Ref<AudioSource> source = object.GetComponent<AudioSource>();
    if (!source) return;
    DropClip(*source);
    std::erase(The().objects, Ref<SceneObject>(&object));
}

void FNSound::StopObjectSounds() {
    for (const Ref<SceneObject>& object : std::exchange(The().objects, {}))
        if (object) Stop(*object);
}

void FNSound::SetSoundEnable(bool enable) {
    State& state = The();
    if (!state.manager) return;
    if (enable) {
        state.manager->UnMuteAllLayers(true);
    } else {
        state.manager->MuteAllLayers();
        StopObjectSounds();
    }
    state.enabled = enable;
}

bool FNSound::GetSoundEnable() {
    return The().enabled;
}

}  // namespace game
