#pragma once

#include "core/Namespace.h"
#include "engine/object/Component.h"

namespace game {

// The bones and places of a character where things are held, hung or followed. It lies on the
// skeleton, whose model has them under fixed names.
class FNCharacterBoneControl : public Component {
public:
    void OnCreate() override;

    Ref<Transform> MainBone, Neck, Body_Center;
    Ref<Transform> personalGlass, personalWing, personalBag;
    // For bags that are carried while walking.
    Ref<Transform> walkWanBag, walkTiBag;
    Ref<Transform> HandBone;   // holds the flower basket or the ring
    Ref<Transform> rightHand;  // holds the bouquet
    Ref<Transform> RingFinger;

    // The middle of the body as the interface's camera sees it.
    glm::vec3 BodyMiddlePos() const;
};

}  // namespace game
