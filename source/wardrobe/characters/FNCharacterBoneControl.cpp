#include "wardrobe/characters/FNCharacterBoneControl.h"

#include "engine/render/Camera.h"
#include "game/scenes/GameMainController.h"

namespace game {

void FNCharacterBoneControl::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("MainBone", MainBone);
    fields("Neck", Neck);
    fields("Body_Center", Body_Center);
    fields("personalGlass", personalGlass);
    fields("personalWing", personalWing);
    fields("personalBag", personalBag);
    fields("walkWanBag", walkWanBag);
    fields("walkTiBag", walkTiBag);
    fields("HandBone", HandBone);
    fields("rightHand", rightHand);
    fields("RingFinger", RingFinger);
}

glm::vec3 FNCharacterBoneControl::BodyMiddlePos() const {
    const Ref<Camera> scene = Camera::Main(), interface = GameMainController::UICamera();
    if (!scene || !interface || !Body_Center) return glm::vec3(0);
    glm::vec3 point = interface->ScreenToWorld(scene->WorldToScreen(Body_Center->GetPosition()));
    point.z = 0;
    return point;
}

}  // namespace game
