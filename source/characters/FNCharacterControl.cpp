/*
 * Builds a character from its template and ties its parts together: clips, clothes, touch, bones
 * and shadow. OnCreate collects the parts, and the other methods pass their work on to them. The
 * shadow hangs beside the character, below the same parent, so whatever hides the character or
 * changes its layer has to treat the shadow as well.
 */
#include "characters/FNCharacterControl.h"

#include "characters/GameCharacterIDExtensions.h"
#include "game/utilities/FNCollider.h"
#include "game/utilities/FNLoad.h"

namespace game {
namespace {

// A component that the template brings along is kept, with its settings; a new one is added only
// when there is none.
template <class T>
Ref<T> GetOrAdd(SceneObject& object) {
    if (const Ref<T> found = object.GetComponent<T>()) return found;
    return &object.AddComponent<T>();
}

}  // namespace

Ref<FNCharacterControl> FNCharacterControl::CreateCharacter(GameCharacterID id, Transform* parent) {
    const Ref<FNCharacterControl> character =
        FNLoad::Load<FNCharacterControl>(GameCharacterIDExtensions::GetTemplatesName(id), parent);
    if (!character) return nullptr;
    character->CharacterID = id;
    // Relies on OnCreate having run during the load, since that is where m_dress is set.
    character->m_dress->SetCharacter(id);
    return character;
}

void FNCharacterControl::OnCreate() {
    m_animation = GetOrAdd<FNCharacterAnimation>(GetObject());
    m_dress = GetOrAdd<FNCharacterDress>(GetObject());
    // These three may be missing from a template; the methods that use them check for that.
    m_touch = GetComponentInChildren<FNCharacterTouch>(true);
    m_bone = GetComponentInChildren<FNCharacterBoneControl>(true);
    m_collider = GetComponentInChildren<CapsuleCollider>(true);
    m_startRotation = GetTransform().GetRotation();
}

void FNCharacterControl::OnFirstFrame() {
    Shadow();
}

Ref<GameShadow> FNCharacterControl::Shadow() {
    // Only a shadow that was really made is remembered, so after a failure the next call tries
    // again.
    if (m_shadow) return m_shadow;
    m_shadow = GameShadow::Create(GetTransform(), GetTransform().GetParent());
    if (m_shadow) m_shadow->SetScale(4, 1, 6);
    return m_shadow;
}

void FNCharacterControl::SetActive(bool active) {
    // Makes the shadow even when hiding. OnFirstFrame then finds it there, already hidden, and
    // doesn't make a visible one.
    if (const Ref<GameShadow> shadow = Shadow()) shadow->GetObject().SetActive(active);
    GetObject().SetActive(active);
}

void FNCharacterControl::SetDefaultPositon() {
    GetTransform().SetPosition(glm::vec3(0));
    GetTransform().SetLocalScale(glm::vec3(1));
    GetTransform().SetRotation(m_startRotation);
}

void FNCharacterControl::InitShadow() {
    const Ref<GameShadow> shadow = Shadow();
    if (!shadow) return;
    shadow->ResetRootOffset();
    if (m_bone && m_bone->MainBone) shadow->SetFollowRootTrans(m_bone->MainBone);
    shadow->RootOffset = {0.02f, 0, 0};
    shadow->followY = false;
}

void FNCharacterControl::SetLayer(int layer) {
    for (const auto& part : GetComponentsInChildren<Transform>()) part->GetObject().SetLayer(layer);
    if (const Ref<GameShadow> shadow = Shadow()) shadow->GetObject().SetLayer(layer);
}

void FNCharacterControl::FollowBody() {
    if (!m_collider || !m_bone || !m_bone->MainBone) return;
    // The bone's place is taken into the character's own space, where the collider's centre is
    // given. Only x and z follow: a bone at (0.3, 1, 0.2) and a centre at height 0.9 give (0.3,
    // 0.9, 0.2).
    const glm::vec3 body = GetTransform().ToLocal(m_bone->MainBone->GetPosition());
    m_collider->SetCenter({body.x, m_collider->GetCenter().y, body.z});
}

// True says that a part was hit, not that a clip plays: without a scene table the touch has no
// visible answer.
bool FNCharacterControl::PlayTouch() {
    const CharacterPart part = m_touch ? m_touch->GetTouchPart() : CharacterPart::Non;
    if (part == CharacterPart::Non || !m_animation) return false;
    m_animation->PlayTouch(part);
    return true;
}

bool FNCharacterControl::IsTouch() const {
    return m_collider && FNCollider::IsTouchCollider(Camera::Main(), *m_collider);
}

}  // namespace game
