#pragma once

#include "core/Namespace.h"
#include "engine/object/Component.h"
#include "game/data/FNAnimationData.h"

namespace game {

// Tells which part of a character the pointer is on. It lies below the object with the character's
// collider, and above the bones.
class FNCharacterTouch : public Component {
public:
    void OnCreate() override;

    CharacterPart GetTouchPart() const;

private:
    Ref<Transform> m_neck, m_body;
};

}  // namespace game
