#pragma once

#include "core/Namespace.h"
#include "engine/animation/Animation.h"
#include "engine/object/Component.h"

namespace game {

// Shows the clip of its object, or of one below it, once, and ends the object.
class AnimationAutoDestory : public Component {
public:
    void OnCreate() override;
    void OnFrame() override;

private:
    Ref<Animation> m_animation;
    float m_time = 0;
};

}  // namespace game
