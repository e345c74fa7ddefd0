/*
 * Carries a tool's picture along with a drag and puts it back afterwards, leaving the tool's
 * effect to the derived classes. An accepted start leads to BeginUse, each move to Use and the end
 * to EndUse. In between, the icon hangs under m_DragRoot and follows m_IconPos, and its position
 * is where the face is probed.
 */
#include "beauty/spa/SpaDragButton.h"

#include "beauty/spa/SpaData.h"
#include "beauty/spa/SpaPlantControl.h"
#include "engine/ioc/Injector.h"
#include "game/audio/FNSound.h"
#include "game/utilities/FNCollider.h"
#include "game/utilities/FNTool.h"

namespace game {

void SpaDragButton::Describe(Fields& fields) {
    FNDragButton::Describe(fields);
    fields("m_Icon", m_Icon);
    fields("m_Shadow", m_Shadow);
    fields("m_DragRoot", m_DragRoot);
    fields("m_IconPos", m_IconPos);
}

void SpaDragButton::Inject(Injector& injector) {
    FNDragButton::Inject(injector);
    injector(m_NextSingal);
}

void SpaDragButton::OnFirstFrame() {
    FNDragButton::OnFirstFrame();
    // The resting parent, position and angles are recorded before any drag can change them;
    // OnFNDragEnd restores from these.
    m_IconParent = m_Icon->GetParent();
    m_IconOriginPos = m_Icon->GetLocalPosition();
    m_IconEulerAngles = m_Icon->GetLocalAngles();
    m_PlantControl = GetComponentInParent<SpaPlantControl>();
}

void SpaDragButton::ShowUse() const {
    Face().ShowWay(GetTransform().GetPosition());
}

void SpaDragButton::OnButtonClick() {
    FNDragButton::OnButtonClick();
    if (!IsBusy()) ShowUse();
}

void SpaDragButton::OnFNDragStart(const PointerEvent& event) {
    if (IsBusy()) return;
    FNDragButton::OnFNDragStart(event);
    Face().HideWay();
    FNSound::Play(m_SoundType);
    m_Icon->SetParent(m_DragRoot.Get(), false);
    HoldPicture();
    if (m_Shadow) m_Shadow->SetActive(false);
    BeginUse();
}

void SpaDragButton::OnFNDragMove(const PointerEvent& event) {
    if (!InDrag || InMoveBack) return;
    FNDragButton::OnFNDragMove(event);
    // The picture moves before Use runs, since FindFaceHit measures from the icon and would
    // otherwise see the previous place.
    HoldPicture();
    Use();
}

void SpaDragButton::OnFNDragEnd(const PointerEvent& event) {
    if (!InDrag || InMoveBack) return;
    FNDragButton::OnFNDragEnd(event);
    // The parent comes first, because the recorded position and angles are relative to it.
    m_Icon->SetParent(m_IconParent.Get(), false);
    m_Icon->SetLocalPosition(m_IconOriginPos);
    m_Icon->SetLocalAngles(m_IconEulerAngles);
    if (m_Shadow) m_Shadow->SetActive(true);
    EndUse();
}

void SpaDragButton::HoldPicture() {
    m_Icon->SetPosition(m_IconPos->GetPosition());
    m_Icon->SetLocalAngles(m_IconPos->GetLocalAngles());
}

// Valid only after SpaCharacterControl::Init has stored itself in SpaData.
SpaCharacterControl& SpaDragButton::Face() {
    return *SpaData::CharacterControl();
}

glm::vec2 SpaDragButton::ScreenPoint(const Transform& place) {
    return FNTool::GetUIToScreenPos(place.GetPosition());
}

// Returns the texture coordinates under the icon, the same space as the points in SpaData, or
// nothing when the icon is off the face.
std::optional<glm::vec2> SpaDragButton::FindFaceHit() const {
    const RayHit hit = FNCollider::GetColliderHit(*Face().HeadCollider(), ScreenPoint(*m_Icon));
    if (!hit) return std::nullopt;
    return hit.uv;
}

void SpaDragButton::SetScale(const Ref<SceneObject>& shadow, const Ref<Transform>& picture,
                             bool press) {
    const glm::vec3 scale(press ? 1.1f : 1.0f);
    picture->SetLocalScale(scale);
    if (shadow) shadow->GetTransform().SetLocalScale(scale);
}

}  // namespace game
