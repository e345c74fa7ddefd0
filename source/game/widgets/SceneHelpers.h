#pragma once

#include <string>

#include "core/Namespace.h"
#include "engine/animation/Animation.h"
#include "engine/object/Component.h"

namespace game {

// What animation clips call on their object: a sound by its name, and a template that appears in
// the middle of the world.
class AnimatorSoundEvent : public Component {
public:
    void Offer(Operations& operations) override;
    void PlaySound(const std::string& name);
    void LoadPrefab(const std::string& path);
};

// Lets clips and controls end the object.
class DestroySelf : public Component {
public:
    void Offer(Operations& operations) override;
    void KillPopup();
};

// Shows the clip of its object, or of one below it, once, and ends the object.
class AnimationAutoDestory : public Component {
public:
    void OnCreate() override;
    void OnFrame() override;

private:
    Ref<Animation> m_animation;
    float m_time = 0;
};

// Ends the object when its particles are gone.
class ParticleAutoDestory : public Component {
public:
    void OnFrame() override;
};

}  // namespace game
