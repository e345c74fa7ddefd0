#pragma once

#include <string>

#include "core/Namespace.h"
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

}  // namespace game
