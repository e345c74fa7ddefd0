/*
 * Looks up a character's bones and attachment points by name when it is created, and turns the
 * body's centre into a point for the interface camera.
 */
#include "wardrobe/characters/FNCharacterBoneControl.h"

#include <algorithm>

#include "engine/device/Console.h"
#include "engine/render/Camera.h"
#include "game/scenes/GameMainController.h"

namespace game {

void FNCharacterBoneControl::OnCreate() {
    const auto bones = GetComponentsInChildren<Transform>(true);
    const auto find = [&](Ref<Transform>& place, std::string_view name) {
        const auto bone = std::find_if(bones.begin(), bones.end(), [&](const Ref<Transform>& one) {
            return one->GetName() == name;
        });
        // A missing bone is logged and nothing more: the others are still searched for, and its
        // reference stays as it was. Whoever uses one has to allow for that, as BodyMiddlePos
        // does.
        if (bone != bones.end())
            place = *bone;
        else
            Console::Error(fmt::format("{} has no {}", GetName(), name));
    };
    find(MainBone, "Bip001");
    find(Neck, "Bip001 Neck1");
    find(Body_Center, "Point Center");
    find(personalGlass, "Point Glass");
    find(personalWing, "Point Wing");
    find(personalBag, "Point Bag");
    find(walkWanBag, "Point Walk Wan");
    find(walkTiBag, "Point Walk Ti");
    find(HandBone, "Point Hand");
    find(rightHand, "Point Right Hand");
    find(RingFinger, "Point Ring");
}

glm::vec3 FNCharacterBoneControl::BodyMiddlePos() const {
    const Ref<Camera> scene = Camera::Main(), interface = GameMainController::UICamera();
    if (!scene || !interface || !Body_Center) return glm::vec3(0);
    // The way leads over the screen, where both cameras share a position; whatever depth comes
    // back is then dropped.
    glm::vec3 point = interface->ScreenToWorld(scene->WorldToScreen(Body_Center->GetPosition()));
    point.z = 0;
    return point;
}

}  // namespace game
