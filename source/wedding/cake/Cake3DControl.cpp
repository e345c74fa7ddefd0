/*
 * Finds where a carried decoration meets the cake, puts its model there and counts what was
 * placed. Place() casts through a point beside the finger, turns the model to the surface and
 * hangs it on the slice or the rest. AddCount() is separate: it reports the step and lets the
 * cake's panel react.
 */
#include "wedding/cake/Cake3DControl.h"

#include "engine/ioc/Injector.h"
#include "game/utilities/FNCollider.h"
#include "wedding/cake/CakeControl.h"
#include "wedding/cake/CakeData.h"
#include "wedding/cake/CakeUIControl.h"

namespace game {
namespace {

constexpr glm::vec2 CarriedOffset{-20, 30};  // in pixels
constexpr float CarriedDistance = 0.8f;
constexpr int LastStep = 5;
// Models lie on their backs.
constexpr glm::vec3 Upright{-90, 0, 0};

}  // namespace

void Cake3DControl::Describe(Fields& fields) {
    GameView::Describe(fields);
    fields("m_Collider_01", m_Collider_01);
    fields("m_Collider_02", m_Collider_02);
    fields("m_Collider", m_Collider);
}

void Cake3DControl::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(m_StepSingal);
}

glm::vec2 Cake3DControl::CarriedPoint() {
    // A finger at (200, 100) carries the model at (180, 130).
    return Input::PointerPosition() + CarriedOffset;
}

RayHit Cake3DControl::GetRaycastHit() const {
    return m_Collider ? FNCollider::GetColliderHit(*m_Collider, CarriedPoint()) : RayHit();
}

// Whichever of the two colliders comes first in the hit list decides; other hits are passed over,
// and no hit at all counts as not on the slice.
bool Cake3DControl::IsTouchPiece() const {
    for (const RayHit& hit : FNCollider::GetHitList(CarriedPoint())) {
        if (hit.collider == m_Collider_01) return false;
        if (hit.collider == m_Collider_02) return true;
    }
    return false;
}

// Tests the finger itself, without the offset of carried things.
bool Cake3DControl::IsTouch() const {
    return m_Collider && FNCollider::GetHitEnable(*m_Collider, Input::PointerPosition());
}

bool Cake3DControl::Place(SceneObject& model) const {
    Transform& place = model.GetTransform();
    const RayHit hit = GetRaycastHit();
    if (!hit) {
        place.SetParent(nullptr);
        if (const Ref<Camera> camera = Camera::Main())
            place.SetPosition(camera->ScreenToWorld({CarriedPoint(), CarriedDistance}));
        place.SetLocalAngles(Upright);
        return false;
    }
    // It faces away from the cake, its upper side towards the middle's height.
    glm::vec3 up = hit.collider->GetTransform().GetPosition() - hit.point;
    up.y = 3;
    place.SetPosition(hit.point);
    place.LookAt(hit.point + hit.normal, up);
    // Has to follow LookAt(), which sets the whole rotation and would undo it.
    place.Rotate(Upright);
    const Ref<CakeControl> cake = GetComponentInParent<CakeControl>();
    // On the slice the model becomes a child of the slice's object and so moves with it. Without a
    // cake above, or without a slice object, it hangs on the collider that was hit.
    const Ref<SceneObject> piece = cake && IsTouchPiece() ? cake->CakePiect() : nullptr;
    place.SetParent(piece ? &piece->GetTransform() : &hit.collider->GetTransform());
    return true;
}

void Cake3DControl::AddCount() {
    ++m_Count;
    m_StepSingal->Dispatch(LastStep);
    const Ref<CakeUIControl> panel = CakeData::CakeUI;
    if (!panel) return;
    // The first decoration plays the completion, later ones the pingpong. The flag is set only
    // when there is a panel, so a count without one doesn't use up the first time.
    if (std::exchange(m_PlayedFinished, true))
        panel->PlayPingpong();
    else
        panel->PlayNextButtonComplete();
}

}  // namespace game
