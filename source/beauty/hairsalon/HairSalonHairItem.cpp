/*
 * Gives the comb and the dye bottles what they have in common: the start of a drag, the test for
 * the hair under the tip, and the win. The derived tools check first whether a drag is allowed.
 */
#include "beauty/hairsalon/HairSalonHairItem.h"

#include "engine/ioc/Injector.h"
#include "engine/physics/PolygonCollider2D.h"
#include "engine/physics/Rays.h"
#include "game/data/GameData.h"

namespace game {

void HairSalonHairItem::Describe(Fields& fields) {
    HairSalonBaseItem::Describe(fields);
    fields("mCollider", mCollider);
    fields("sound", sound);
}

void HairSalonHairItem::Inject(Injector& injector) {
    HairSalonBaseItem::Inject(injector);
    injector(completePsSignal);
}

void HairSalonHairItem::OnEnable() {
    HairSalonBaseItem::OnEnable();
    mCollider->SetActive(true);
}

void HairSalonHairItem::OnFNDragStart(const PointerEvent& event) {
    HairSalonBaseItem::OnFNDragStart(event);
    // Set here and taken back in the OnFNDragEnd of the derived tools, which do nothing without
    // it.
    canDragOnStart = true;
    switchAnimation->Dispatch(GameData::Instance().CA_Salon_Standby, true);
    skipPos(true);
}

bool HairSalonHairItem::IsOverHair() const {
    const glm::vec2 tip = Trigger->GetPosition();
    // A line of no length tests a single point. Another collider found there doesn't count as
    // hair.
    const auto hit = Rays::CastLine(tip, tip);
    return hit && &hit->GetObject() == mCollider;
}

void HairSalonHairItem::PlayWin() const {
    switchAnimation->Dispatch(GameData::Instance().CA_Salon_Win, true);
    skipPos(false);
}

}  // namespace game
