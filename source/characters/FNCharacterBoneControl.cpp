/*
 * Looks up the bones and holding places below the object by name, once, when it is made. The
 * fields then stay as they are for those who hang things on them or follow them.
 */
#include "characters/FNCharacterBoneControl.h"

#include <algorithm>

#include "engine/device/Console.h"
#include "game/utilities/FNTool.h"

namespace game {

void FNCharacterBoneControl::OnCreate() {
    const auto bones = GetComponentsInChildren<Transform>(true);
    const auto find = [&](Ref<Transform>& place, std::string_view name) {
        // The name must match in full, and the first match counts. A missing bone is reported and
        // its field stays empty, which is why HoldBouquet and FollowBody check before use.
        const auto bone = std::find_if(bones.begin(), bones.end(), [&](const Ref<Transform>& one) {
            return one->GetName() == name;
        });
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

// Needs Body_Center to have been found.
glm::vec3 FNCharacterBoneControl::BodyMiddlePos() const {
    return FNTool::GetSceneToUIWorldPos(Body_Center->GetPosition());
}

}  // namespace game
