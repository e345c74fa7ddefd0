/*
 * Offers two operations by name, so that a call carrying a string can start an effect through
 * FNSound or load an object at the world's origin; an empty string does nothing.
 */
#include "game/audio/AnimatorSoundEvent.h"

#include "engine/object/Operations.h"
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

}  // namespace game
