/*
 * Loads the cake's shape, topper and base picture, moves the camera between steps and turns finger
 * gestures into movements. LoadShape replaces the cake object, and InitCakeInfo then looks up the
 * parts that the other methods work with. A press may take a decoration or a ribbon off the cake;
 * a drag then moves that, or else turns the cake or tilts the camera along the axis chosen at its
 * start. Lifting the finger leads to LetGo, which clears whatever is held.
 */
#include "wedding/cake/CakeControl.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include "engine/ioc/Injector.h"
#include "engine/resource/Preferences.h"
#include "engine/resource/Resources.h"
#include "engine/routine/Routine.h"
#include "game/audio/FNSound.h"
#include "game/scenes/GameMainController.h"
#include "game/utilities/FNAction.h"
#include "game/utilities/FNCollider.h"
#include "game/utilities/FNLoad.h"
#include "game/utilities/FNRandom.h"
#include "game/utilities/FNTool.h"
#include "wedding/cake/Cake3DControl.h"
#include "wedding/cake/CakeColorManager.h"
#include "wedding/cake/CakeData.h"
#include "wedding/cake/CakeDecorationCollider.h"
#include "wedding/cake/CakePattenControl.h"
#include "wedding/cake/CakeRibbonControl.h"
#include "wedding/cake/CakeRotateGuide.h"
#include "wedding/cake/CakeTags.h"

namespace game {
namespace {

constexpr const char* TurnKey = "cakedesign_rotate_cake";
constexpr const char* TiltKey = "cakedesign_rotate_camera";
// A delta of 100 in x turns the cake by -30 degrees; one of -50 in y tilts the camera by +10.
constexpr float TurnSpeed = -0.3f, TiltSpeed = 0.2f;  // degrees for a pixel
constexpr float MinTilt = -20;
constexpr float MoveSeconds = 0.3f;

void ShowHint(const Ref<CakeRotateGuide>& hint, const char* key) {
    if (hint) hint->GetObject().SetActive(Preferences::GetInt(key) == 0);
}

// For good.
void RetireHint(const Ref<CakeRotateGuide>& hint, const char* key) {
    if (Preferences::GetInt(key) != 0) return;
    // Stored first, because ShowHint reads the key again to decide that the hint goes.
    Preferences::SetInt(key, 1);
    ShowHint(hint, key);
}

}  // namespace

void CakeControl::Describe(Fields& fields) {
    GameView::Describe(fields);
    fields("m_UICollider", m_UICollider);
    fields("m_CakeRotate", m_CakeRotate);
    fields("m_CameratRototate", m_CameratRototate);
    fields("m_CakeDown", m_CakeDown);
    fields("m_Base", m_Base);
    fields("m_BaseTextureList", m_BaseTextureList);
    fields("m_CakeRotateGuide", m_CakeRotateGuide);
    fields("m_CameraRotateGuide", m_CameraRotateGuide);
    fields("m_RibbonIcon", m_RibbonIcon);
}

void CakeControl::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(m_dragGestureSignal);
    injector(m_DownEventSignal);
    injector(m_UpEventSignal);
    injector(m_ItemSingal);
}

void CakeControl::AddListeners() {
    m_ItemSingal->AddListener(this, &CakeControl::SetItemInfo);
    m_dragGestureSignal->AddListener(this, &CakeControl::OnSceneDrag);
    m_DownEventSignal->AddListener(this, &CakeControl::OnSceneDown);
    m_UpEventSignal->AddListener(this, &CakeControl::OnSceneUp);
}

Bounds CakeControl::GetBounds() const {
    Bounds bounds;
    for (const auto& renderer : GetComponentsInChildren<Renderer>()) {
        const bool isStand =
            m_CakeDown && renderer->GetTransform().IsBelow(m_CakeDown->GetTransform());
        if (isStand && renderer != m_Base) continue;
        if (const Bounds part = renderer->GetBounds(); !part.IsEmpty()) bounds.Add(part);
    }
    return bounds;
}

void CakeControl::RemoveDragEvent() {
    m_dragGestureSignal->RemoveListener(this, &CakeControl::OnSceneDrag);
    m_DownEventSignal->RemoveListener(this, &CakeControl::OnSceneDown);
    m_UpEventSignal->RemoveListener(this, &CakeControl::OnSceneUp);
}

void CakeControl::OnFirstFrame() {
    GameView::OnFirstFrame();
    InitLayerTexture();
    // A shape chosen before the first frame has already set InitCakeShape through LoadShape;
    // loading shape 1 here would replace it.
    if (!InitCakeShape) LoadShape(1);
    ShowHint(m_CakeRotateGuide, TurnKey);
    ShowHint(m_CameraRotateGuide, TiltKey);
}

void CakeControl::InitLayerTexture() {
    // Later calls return here, even after CleanAsset has emptied the map; GetPattenByLayer gives
    // null from then on.
    if (std::exchange(m_InitPattern, true)) return;
    for (int shape = 1; shape <= 4; ++shape)
        m_LayerPatten[shape] = std::make_shared<FenuMakeupPattern>(
            Resources::Load<Texture>(fmt::format("cakedesign_cake_{:03}", shape)));
    m_MaskTexture = Texture::White();
}

std::shared_ptr<FenuMakeupPattern> CakeControl::GetPattenByLayer(int layer) const {
    const auto found = m_LayerPatten.find(layer);
    return found == m_LayerPatten.end() ? nullptr : found->second;
}

void CakeControl::SetItemInfo(CakeItemInfo iteminfo) {
    if (iteminfo.category == CakeCategory::Topper) SetTopper(iteminfo.index);
    if (iteminfo.category != CakeCategory::Shape) return;
    CakeData::Instance().AddFinishedScore(CakeCategory::Shape);
    SetShape(iteminfo.index);
    SetBaseTexture(iteminfo.index);
}

void CakeControl::SetShape(int index) {
    if (index != m_ShapeIndex) LoadShape(index);
}

void CakeControl::LoadShape(int index) {
    InitCakeShape = true;
    m_ShapeIndex = index;
    // The topper went with the old cake. Forgetting its number lets SetTopper put the same one on
    // the new cake instead of returning early.
    m_TopIndex = -1;
    if (m_CakeObject) m_CakeObject->Destroy();
    Resources::ReleaseUnused();
    Transform& turning = m_CakeRotate ? m_CakeRotate->GetTransform() : GetTransform();
    m_CakeObject = FNLoad::LoadSceneObject(CakeItemInfo::GetShapeName(index), &turning, true);
    if (!m_CakeObject) return;
    m_CakeObject->GetTransform().SetLocalPosition(glm::vec3(0));
    if (m_CakeRotate) turning.SetLocalAngles(glm::vec3(0));
    InitCakeInfo();
}

// Has to run after a new cake is loaded, because the references kept from before point into the
// destroyed one. A part that the shape lacks becomes null, as with the piece and the top collider.
void CakeControl::InitCakeInfo() {
    const SceneObject& cake = *m_CakeObject;
    m_PattenControl = cake.GetComponentInChildren<CakePattenControl>(true);
    m_Cake3DControl = cake.GetComponentInChildren<Cake3DControl>(true);
    m_ColorControlList = cake.GetComponentsInChildren<CakeColorControl>(true);
    m_ColorManager = cake.GetComponent<CakeColorManager>();
    m_RibbonControl = &m_CakeObject->AddComponent<CakeRibbonControl>();
    const auto piece = cake.GetComponentInChildren<CakePiectTag>(true);
    m_CakePiece = piece ? &piece->GetObject() : nullptr;
    const auto top = cake.GetComponentInChildren<CakeTopTag>(true);
    m_TopCollider = top ? top->GetComponent<engine::Collider>() : nullptr;
    SetTopColliderEnable(false);
}

void CakeControl::SetBaseTexture(int index) {
    // Shapes 1 to 4 use the picture of their own number, 8 shares that of 2, and other numbers
    // above 4 share that of 1. Index 8 gives kind 2, which is entry 1 of the list.
    const int kind = index <= 4 ? index : index == 8 ? 2 : 1;
    if (kind < 1 || kind > static_cast<int>(m_BaseTextureList.size()) || !m_Base) return;
    m_Base->GetMaterial()->SetTexture("_MainTex",
                                      m_BaseTextureList[static_cast<std::size_t>(kind - 1)]);
}

// The object becomes a child of the cake and is shifted by the local position of the top collider.
// That works while the collider is switched off, since just its transform is read.
Ref<SceneObject> CakeControl::LoadOnTop(const std::string& name) {
    if (!m_CakeObject) return nullptr;
    const auto object = FNLoad::LoadSceneObject(name, &m_CakeObject->GetTransform(), true);
    // Cakes are not equally high.
    if (object && m_TopCollider)
        object->GetTransform().SetLocalPosition(object->GetTransform().GetLocalPosition() +
                                                m_TopCollider->GetTransform().GetLocalPosition());
    return object;
}

void CakeControl::SetTopper(int index) {
    if (index == m_TopIndex) return;
    FNSound::Play(GameAudioType::Cakedesign_Top);
    m_TopIndex = index;
    if (m_TopperObject) m_TopperObject->Destroy();
    m_TopperObject = LoadOnTop(CakeItemInfo::GetTopperName(index));
    LoadOnTop("cake_particle_01");
    Resources::ReleaseUnused();
}

void CakeControl::SetTopColliderEnable(bool enable) {
    if (m_TopCollider) m_TopCollider->GetObject().SetActive(enable);
}

bool CakeControl::IsTouch() const {
    return m_Cake3DControl && m_Cake3DControl->IsTouch();
}

bool CakeControl::IsTouchTop() const {
    return m_TopCollider && FNCollider::GetHitEnable(*m_TopCollider, Input::PointerPosition());
}

void CakeControl::SetAutoRotateEnable(bool enable) {
    // Remembered apart from the component's own switch, because a sideways drag turns that off for
    // a while and EndDrag restores it from here.
    m_RotateEnable = enable;
    if (m_CakeRotate) m_CakeRotate->SetEnabled(enable);
}

void CakeControl::RotateCake(const DragGesture& pDragGesture) {
    if (m_CakeRotate) m_CakeRotate->GetTransform().Rotate({0, pDragGesture.delta.x * TurnSpeed, 0});
}

// A step without a view of its own gets the frosting view. The routine waits as long as the two
// movements last.
Routine CakeControl::MoveCamera(CakeCategory cur) {
    // Drag leaves the tilt alone while this is set, so that it doesn't work against the movement.
    m_InMoveCamera = true;
    glm::vec3 place = m_CameraFrostingPos, angles = m_CameraFrostingAngles;
    if (cur == CakeCategory::Topper) {
        place = m_CameraNormalPos;
        angles = m_CameraNormalAngles;
    } else if (cur == CakeCategory::Decoration3d) {
        place = m_Camera3DPos;
        angles = m_Camera3DAngles;
    }
    if (const Ref<Camera> camera = Camera::Main()) {
        FNAction::MoveLocal(camera->GetObject(), place, MoveSeconds, Ease::Linear);
        FNAction::RotateTo(camera->GetObject(), angles, MoveSeconds, Ease::Linear);
    }
    co_yield Seconds(MoveSeconds);
    // Tilt is counted from the view just reached, so the old angle no longer applies. Kept, it
    // would shift the limits in TiltCamera.
    m_CurCameraAngle = 0;
    m_InMoveCamera = false;
}

// Waits for the camera before it prepares the controls of the step, so patterns, masks and the
// ribbon colliders change about MoveSeconds after the start.
Routine CakeControl::SetCakeCategory(CakeCategory category) {
    // It stands still from now on. What is put on its front is seen in the album.
    if (category == CakeCategory::Decoration3d && m_CakeRotate)
        FNAction::RotateTo(m_CakeRotate->GetObject(), glm::vec3(0), MoveSeconds, Ease::Linear);
    Routine move = MoveCamera(category);
    co_yield move;
    if (category == CakeCategory::Patten && m_PattenControl) m_PattenControl->Init();
    if (m_ColorManager) {
        if (category == CakeCategory::Frosting)
            m_ColorManager->Init();
        else
            m_ColorManager->UnLoad();
    }
    if (m_RibbonControl) m_RibbonControl->SetColliderEnable(category == CakeCategory::Ribbon);
}

// ---- Fingers beside the interface ----

bool CakeControl::IsOverPanel(const glm::vec2& position) const {
    return m_UICollider &&
           FNCollider::IsTouchCollider(GameMainController::UICamera(), *m_UICollider, position);
}

void CakeControl::OnSceneDown(FingerGesture down) {
    if (IsHolding()) return;
    // An end that was never heard of, since a popup came up.
    LetGo();
    m_HoldingFinger = down.finger;
    if (IsOverPanel(down.position) || !m_EnableTouch) return;
    m_DecorationCollider = CakeDecorationCollider::GetTouchDecoration();
    if (CakeData::CurCategory() == CakeCategory::Ribbon) TakeRibbon();
}

// Hides the first ribbon under the finger and shows its icon there instead. The tag is kept, so
// LetGo can bring back the same ribbon.
void CakeControl::TakeRibbon() {
    const auto ribbons =
        FNCollider::GetComponents<CakeRibbonTag>(Camera::Main(), Input::PointerPosition());
    if (ribbons.empty()) return;
    m_RibbonTag = ribbons.front();
    m_RibbonTag->GetObject().SetActive(false);
    if (!m_RibbonIcon) return;
    FNLoad::SetSprite(
        *m_RibbonIcon,
        CakeCategoryExtentions::GetSpriteName(CakeCategory::Ribbon, m_RibbonTag->index), true);
    m_RibbonIcon->GetObject().SetActive(true);
    m_RibbonIcon->GetTransform().SetPosition(
        FNTool::GetScreenToUIWorldPos({Input::PointerPosition(), 0}));
}

// What was held stays where it is, or falls off the cake.
void CakeControl::LetGo() {
    if (m_DecorationCollider) m_DecorationCollider->OnDragEnd();
    m_DecorationCollider = nullptr;
    if (!m_RibbonTag) return;
    // The ribbon comes back if the touched layer is the one it was taken from. Otherwise it stays
    // hidden, which is how it leaves the cake.
    if (m_RibbonControl && m_RibbonControl->GetTouchLayer() == m_RibbonTag->layer)
        m_RibbonTag->GetObject().SetActive(true);
    m_RibbonTag = nullptr;
    if (m_RibbonIcon) m_RibbonIcon->GetObject().SetActive(false);
}

void CakeControl::OnSceneUp(FingerGesture up) {
    if (up.finger == m_HoldingFinger) LetGo();
}

// Whether the finger that took something off the cake is still down.
bool CakeControl::IsHolding() const {
    const auto& touches = Input::Touches();
    return (m_DecorationCollider || m_RibbonTag) &&
           std::any_of(touches.begin(), touches.end(), [&](const Touch& touch) {
               // A touch with the same number that has just begun is a new press. It doesn't count
               // as holding, so OnSceneDown goes on and lets go of what the lost press had held.
               return touch.finger == m_HoldingFinger && touch.phase != TouchPhase::Began &&
                      !touch.IsOver();
           });
}

void CakeControl::OnSceneDrag(DragGesture pDragGesture) {
    if (!m_EnableTouch) return;
    switch (pDragGesture.phase) {
        case GesturePhase::Started:
            return StartDrag(pDragGesture);
        case GesturePhase::Updated:
            return Drag(pDragGesture);
        case GesturePhase::Ended:
            return EndDrag();
    }
}

void CakeControl::StartDrag(const DragGesture& gesture) {
    // Remembered for the whole drag: one that starts on the panel doesn't turn the cake after it
    // has left the panel.
    isUGUITouched = IsOverPanel(gesture.start);
    if (isUGUITouched || m_DecorationCollider || m_RibbonTag) return;
    // The larger part of this first movement fixes the axis until EndDrag. A delta of (5, -3)
    // turns the cake; (4, 4) is a tie and tilts the camera.
    if (std::abs(gesture.delta.x) > std::abs(gesture.delta.y)) {
        if (m_CakeRotate) m_CakeRotate->SetEnabled(false);
        m_DragMoveType = DragMoveType::Horizontal;
        RetireHint(m_CakeRotateGuide, TurnKey);
    } else {
        m_DragMoveType = DragMoveType::Vertical;
        RetireHint(m_CameraRotateGuide, TiltKey);
    }
}

void CakeControl::Drag(const DragGesture& gesture) {
    if (isUGUITouched) return;
    if (m_DecorationCollider) return m_DecorationCollider->move();
    if (m_RibbonTag) {
        if (m_RibbonIcon)
            m_RibbonIcon->GetTransform().SetPosition(
                FNTool::GetScreenToUIWorldPos({gesture.position, 0}));
        return;
    }
    if (m_DragMoveType == DragMoveType::Vertical && !m_InMoveCamera)
        TiltCamera(-gesture.delta.y * TiltSpeed);
    if (m_DragMoveType == DragMoveType::Horizontal) RotateCake(gesture);
}

// Turns the camera around m_CameratRototate by the part of the way that fits between MinTilt and
// m_MaxCameraAngle. At 45 degrees with a limit of 50, a way of 10 turns it by 5 and stores 50.
void CakeControl::TiltCamera(float way) {
    const float angle = std::clamp(m_CurCameraAngle + way, MinTilt, m_MaxCameraAngle);
    const Ref<Camera> camera = Camera::Main();
    if (angle == m_CurCameraAngle || !camera || !m_CameratRototate) return;
    const glm::quat turn =
        glm::angleAxis(glm::radians(angle - m_CurCameraAngle), glm::vec3(-1, 0, 0));
    Transform& place = camera->GetTransform();
    const glm::vec3 pivot = m_CameratRototate->GetPosition();
    // Position and rotation take the same turn, so the distance to the pivot stays and the pivot
    // keeps its spot in the picture.
    place.SetPosition(pivot + turn * (place.GetPosition() - pivot));
    place.SetRotation(turn * place.GetRotation());
    m_CurCameraAngle = angle;
}

void CakeControl::EndDrag() {
    isUGUITouched = false;
    // LetGo does the same when the finger lifts. Whichever runs first clears the reference, so the
    // decoration is told of its end once. A held ribbon is left to LetGo.
    if (m_DecorationCollider) m_DecorationCollider->OnDragEnd();
    m_DecorationCollider = nullptr;
    if (m_DragMoveType == DragMoveType::Horizontal && m_RotateEnable && m_CakeRotate)
        m_CakeRotate->SetEnabled(true);
    m_DragMoveType = DragMoveType::None;
}

// ---- Cream ----

void CakeControl::SetColor(int index) {
    if (!m_ColorManager) return;
    // Init fills the manager's list of layers, without which brush and colour would reach none of
    // them. The layers are coloured last, when both are set.
    m_ColorManager->Init();
    m_ColorManager->SetBrush(1);
    m_ColorManager->SetColorIndex(index);
    for (const Ref<CakeColorControl>& layer : m_ColorControlList) layer->SetColor(index);
}

void CakeControl::RandomFrostingBrush() {
    if (m_ColorManager) m_ColorManager->SetBrush(FNRandom::Range(1, 4));
}

void CakeControl::SetFrostingColor(int index) {
    if (m_ColorManager) m_ColorManager->SetColorIndex(index);
}

// Drops the brush and the patterns, but leaves the mask texture and the loaded cake alone.
void CakeControl::CleanAsset() {
    if (m_ColorManager) m_ColorManager->CleanAsset();
    m_LayerPatten.clear();
}

}  // namespace game
