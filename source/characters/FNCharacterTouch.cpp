/*
 * Sorts the point that was touched into head, body or one of the feet by its height against two
 * bones, which OnCreate looks up once by name. With the neck at 1.5 and the spine at 1.0, a hit at
 * 1.2 is Body.
 */
#include "characters/FNCharacterTouch.h"

#include "game/utilities/FNCollider.h"

namespace game {

void FNCharacterTouch::OnCreate() {
    for (const auto& bone : GetComponentsInChildren<Transform>(true)) {
        if (!m_neck && bone->GetName() == "Bip001 Neck1") m_neck = bone;
        if (!m_body && bone->GetName() == "Bip001 Spine") m_body = bone;
        if (m_neck && m_body) return;
    }
}

CharacterPart FNCharacterTouch::GetTouchPart() const {
    if (!m_neck || !m_body) return CharacterPart::Non;
    const RayHit hit = FNCollider::GetTouchHit();
    // The collider must sit on this object's parent, so a touch on another character gives Non.
    if (!hit || &hit.collider->GetTransform() != GetTransform().GetParent())
        return CharacterPart::Non;
    if (hit.point.y >= m_neck->GetPosition().y) return CharacterPart::Head;
    const glm::vec3 body = m_body->GetPosition();
    if (hit.point.y >= body.y) return CharacterPart::Body;
    return hit.point.x >= body.x ? CharacterPart::Right_Foot : CharacterPart::Left_Foot;
}

}  // namespace game
