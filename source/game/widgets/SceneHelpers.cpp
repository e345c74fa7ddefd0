/*
 * Small components that let animation clips trigger sounds, templates and the end of an object, or
 * that end the object by themselves. The first two publish their methods by name through Offer;
 * the other two look each frame whether their animation or particles are over.
 */
#include "game/widgets/SceneHelpers.h"

#include "engine/object/Operations.h"
#include "engine/render/ParticleSystem.h"
#include "engine/routine/Clock.h"
#include "game/audio/FNSound.h"
#include "game/utilities/FNLoad.h"

namespace game {

void AnimatorSoundEvent::Offer(Operations& operations) {
    Component::Offer(operations);
    operations("PlaySound", this, &AnimatorSoundEvent::PlaySound);
    operations("LoadPrefab", this, &AnimatorSoundEvent::LoadPrefab);
}

void AnimatorSoundEvent::PlaySound(const std::string& name) {
    if (!name.empty()) FNSound::Play(name);
}

void AnimatorSoundEvent::LoadPrefab(const std::string& path) {
    if (!path.empty()) FNLoad::LoadSceneObject(path, glm::vec3(0));
}

void DestroySelf::Offer(Operations& operations) {
    Component::Offer(operations);
    operations("KillPopup", this, &DestroySelf::KillPopup);
}

void DestroySelf::KillPopup() {
    GetObject().Destroy();
}

void AnimationAutoDestory::OnCreate() {
    m_animation = GetComponentInChildren<Animation>(true);
    // Automatic playing goes off because OnFrame samples the clip by its own m_time. Without a
    // clip there is no length to read there, so the object goes now.
    if (m_animation && m_animation->GetClip())
        m_animation->SetPlayAutomatically(false);
    else
        GetObject().Destroy();
}

void AnimationAutoDestory::OnFrame() {
    // Checked before sampling, so no time at or past the clip's length is shown.
    if (!m_animation || m_time >= m_animation->GetClip()->GetLength()) return GetObject().Destroy();
    m_animation->Sample(m_time);
    m_time += Clock::FrameTime();
}

void ParticleAutoDestory::OnFrame() {
    const Ref<ParticleSystem> particles = GetComponent<ParticleSystem>();
    if (particles && !particles->IsAlive()) GetObject().Destroy();
}

}  // namespace game
