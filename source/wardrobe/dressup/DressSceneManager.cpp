/*
 * Runs the scene in which the bride or the groom is dressed, depending on m_SceneType. PlayStart
 * sets up the character and the camera and hands the character to the panel; from then on signals
 * drive the scene. Drags turn the character or move the camera up and down, pinches zoom, a chosen
 * category sends the camera to its view, and a change of clothes makes the bride react. These
 * share m_CurCategory, which sets how near the camera may come, and m_ShowsGown. PlayEnd brings
 * everything back into order before it takes the picture and reports the score.
 */
#include "wardrobe/dressup/DressSceneManager.h"

#include <cmath>

#include <glm/common.hpp>

#include "album/CharacterSnapshotControl.h"
#include "album/WeddingScoreData.h"
#include "engine/ioc/Injector.h"
#include "engine/routine/Clock.h"
#include "engine/tween/Tween.h"
#include "game/analytics/FNBehavior.h"
#include "game/record/GameRecordStateModel.h"
#include "game/scenes/GameMainController.h"
#include "game/ui/FNButton.h"
#include "game/utilities/FNAction.h"
#include "game/utilities/FNCollider.h"
#include "game/utilities/FNLoad.h"
#include "game/utilities/FNPosition.h"
#include "game/utilities/FNRandom.h"
#include "wardrobe/dressup/DressAnimationData.h"
#include "wardrobe/dressup/DressUIControl.h"

namespace game {
namespace {

constexpr const char* VisitedKey = "first_guide_step_002_finished";

constexpr glm::vec3 CharacterPlace(0.5f, -0.1f, -2.34f);
constexpr glm::vec3 GuidePlace(0.5f, 0, -2.21f);
constexpr float BrideShadow = -0.115f;
// Of the shadow of a wide gown.
constexpr float FeetShadow = 0.5f;

constexpr glm::vec3 CameraAngles(12.26593f, 180, 0);
// Between these the camera moves up and down when it is near.
constexpr float LowestNear = 0.44f, HighestNear = 1.55f;

constexpr float TurnSpeed = -0.3f;
constexpr float DragSpeed = -0.08f;
constexpr float ZoomSpeed = 0.15f;
constexpr float FrameSeconds = 0.5f;

// Keeps a value between two others, whichever is larger.
template <class T>
T CheckValue(const T& value, const T& a, const T& b) {
    // glm::clamp needs its limits in order. For vectors this works on each component by itself, so
    // the near place may be lower in one axis and higher in another.
    return glm::clamp(value, glm::min(a, b), glm::max(a, b));
}

}  // namespace

void DressSceneManager::Describe(Fields& fields) {
    FNSceneBase::Describe(fields);
    fields("m_SceneType", m_SceneType);
    fields("m_NextSceneButton", m_NextSceneButton);
    fields("m_UICollider", m_UICollider);
}

void DressSceneManager::Inject(Injector& injector) {
    FNSceneBase::Inject(injector);
    injector(dragGestureSignal);
    injector(pinchGestureSignal);
    injector(dressChange);
    injector(dressCategoryClick);
    injector(m_CharacterManager);
}

void DressSceneManager::AddListeners() {
    FNSceneBase::AddListeners();
    dragGestureSignal->AddListener(this, &DressSceneManager::OnSceneDrag);
    pinchGestureSignal->AddListener(this, &DressSceneManager::OnScenePinch);
    dressChange->AddListener(this, &DressSceneManager::OnDressChange);
    dressCategoryClick->AddListener(this, &DressSceneManager::OnCategoryBtnClick);
}

void DressSceneManager::PlayStart() {
    if (!m_Record->GetBool(VisitedKey)) m_Record->SetData(VisitedKey, true);
    FNSceneBase::PlayStart();
    m_SceneID = IsGroom() ? GameSceneID::Dress_Groom : GameSceneID::Dress_Bride;
    // The panel is given the character before it loads its categories, so the character has to
    // exist by then.
    InitCharacter();
    m_DressUIControl = GetComponentInChildren<DressUIControl>();
    if (m_DressUIControl) {
        m_DressUIControl->SetCharacter(m_CharacterControl);
        m_DressUIControl->InitCategory(m_SceneType);
    }
    m_GuideRotate = FNLoad::LoadSceneObject("character_rotate_arrow", &GetTransform(), true);
    if (m_GuideRotate) m_GuideRotate->GetTransform().SetPosition(GuidePlace);
}

void DressSceneManager::InitCharacter() {
    if (IsGroom())
        InitGroom();
    else
        InitBride();
    if (m_CharacterControl) m_CharacterControl->GetTransform().SetPosition(CharacterPlace);
    InitCamera();
}

void DressSceneManager::InitGroom() {
    m_MainCharacter->ShowMainCharacter(false);
    // The groom is made for this scene, while InitBride uses the main character, who is only
    // hidden here.
    m_CharacterControl = FNCharacterControl::CreateCharacter(GameCharacterID::Bridgroom, nullptr);
    // Colours are his here, not the hidden bride's.
    m_CharacterManager->TargetCharacter = m_CharacterControl;
    if (m_CharacterControl) {
        m_CharacterManager->SetDress(*m_CharacterControl);
        mAnimCtrl = m_CharacterControl->Animation();
        mAnimCtrl->SetAnimatorController("groom_dress_animator");
        mAnimCtrl->SetAnimationData(std::make_shared<DressGroomAnimationData>());
        mAnimCtrl->SwitchAnimation();
        ShrinkShadow(FeetShadow);
    }
    if (!FNBehavior::FirstFlowFinished()) FNFlurry::Count("First_Time_Flow_Reached_GroomDressup");
}

void DressSceneManager::InitBride() {
    // Set for the bride only; PlayClip tells it which clip came last.
    aniData = std::make_shared<DressBrideAnimationData>();
    m_CharacterControl = m_CharacterManager->MainCharacter;
    if (!m_CharacterControl) return;
    mAnimCtrl = m_CharacterControl->Animation();
    mAnimCtrl->SetAnimatorController("gowndesign_animator");
    mAnimCtrl->SetAnimationData(aniData);
    mAnimCtrl->SetAutoSwithEnable(true);
    mAnimCtrl->SwitchAnimation();
    m_CharacterControl->Shadow()->SetOffsetY(BrideShadow);
}

void DressSceneManager::InitCamera() {
    const Ref<Camera> camera = Camera::Main();
    if (!camera) return;
    m_MainCamera = &camera->GetTransform();
    // Start and zoom direction both come from m_CameraFarPos. The place and angles read back below
    // are the view to which most categories return.
    ResetCameraDir();
    m_MainCamera->SetPosition(m_CameraFarPos);
    m_MainCamera->SetLocalAngles(CameraAngles);
    m_CameraOriginPos = m_MainCamera->GetPosition();
    m_CameraOriginAngles = m_MainCamera->GetAngles();
}

bool DressSceneManager::IsOnPanel(const glm::vec2& point) const {
    return m_UICollider &&
           FNCollider::IsTouchCollider(GameMainController::UICamera(), *m_UICollider, point);
}

void DressSceneManager::OnSceneDrag(DragGesture gesture) {
    if (!m_MainCamera || !m_CharacterControl) return;
    // The start decides for the whole gesture. A drag that begins on the panel is ignored, also
    // when it leaves the panel later. A first step of (5, 3) turns the character, while (3, 5) or
    // (3, 3) moves the camera.
    if (gesture.phase == GesturePhase::Started) {
        isUGUITouched = IsOnPanel(gesture.start);
        m_IsDragRotating = std::abs(gesture.delta.x) > std::abs(gesture.delta.y);
        if (isUGUITouched) return;
        // A running turn would pull against the finger, but it may go on while only the camera is
        // dragged.
        if (m_IsDragRotating) FNAction::Stop(m_CharacterControl->GetObject());
        FNAction::Stop(m_MainCamera->GetObject());
        // The camera is about to leave the view of the feet, so the gown has to be back.
        if (!m_IsDragRotating) ShowGown(true);
    } else if (gesture.phase == GesturePhase::Ended) {
        // Moves that arrive without a new start are ignored from here on.
        isUGUITouched = true;
    } else if (!isUGUITouched && m_IsDragRotating) {
        // The arrow has done its job after the first turn. It is gone from then on, which is why
        // its other uses check for it.
        if (m_GuideRotate) m_GuideRotate->Destroy();
        m_CharacterControl->GetTransform().Rotate({0, gesture.delta.x * TurnSpeed, 0}, false);
    } else if (!isUGUITouched) {
        DragCamera(gesture.delta.y);
    }
}

// A long gown or veil would hide the shoes that are being chosen. It is only away while the camera
// sees nothing but feet, and these throw a smaller shadow.
void DressSceneManager::ShowGown(bool show) {
    if (!m_CharacterControl || IsGroom()) return;
    // Remembered for OnBrideChangeDress, which sends the camera back to the shoes if the gown has
    // come back meanwhile.
    m_ShowsGown = show;
    ShrinkShadow(show ? 1 : FeetShadow);
    using enum DressCategory;
    for (DressCategory category : {Dress, Bottom, Corsage, Belt, Veil})
        m_CharacterControl->Dress()->SetObjectEnable(category, show);
}

void DressSceneManager::ShrinkShadow(float share) {
    const Ref<GameShadow> shadow = m_CharacterControl->Shadow();
    // Measured from the default scale and not from the current one, so calling it twice with 0.5
    // still gives half.
    if (shadow) shadow->GetTransform().SetLocalScale(shadow->defaultScale * share);
}

void DressSceneManager::DragCamera(float deltaY) {
    FNPosition::Add_Y(*m_MainCamera, Clock::FrameTime() * deltaY * DragSpeed);
    CheckCameraPosY();
}

void DressSceneManager::OnScenePinch(PinchGesture gesture) {
    if (!m_MainCamera) return;
    if (gesture.phase == GesturePhase::Started) {
        // As with a drag, the start decides whether the panel swallows the whole gesture.
        isUGUITouched = IsOnPanel(gesture.position);
        if (isUGUITouched) return;
        FNAction::Stop(m_MainCamera->GetObject());
        ShowGown(true);
    } else if (gesture.phase == GesturePhase::Ended) {
        isUGUITouched = true;
    } else if (!isUGUITouched) {
        // The direction points from near to far, so a positive delta brings the camera closer. The
        // step is then held between the two ends, and its height is corrected last, because the
        // allowed heights depend on the distance.
        const glm::vec3 place = m_MainCamera->GetLocalPosition() -
                                m_CameraMoveDir * gesture.delta * Clock::FrameTime() * ZoomSpeed;
        m_MainCamera->SetPosition(CheckValue(place, GetNearPos(), m_CameraFarPos));
        CheckCameraPosY();
    }
}

// Bottoms and shoes have near places of their own. The zoom direction is derived from this, so
// ResetCameraDir has to follow each change of m_CurCategory.
glm::vec3 DressSceneManager::GetNearPos() const {
    if (m_CurCategory == DressCategory::Bottom) return m_Camera_Pos_Bottom;
    return m_CurCategory == DressCategory::Shoes ? m_Camera_Pos_Shoes : m_CameraNearPos;
}

void DressSceneManager::ResetCameraDir() {
    m_CameraMoveDir = m_CameraFarPos - GetNearPos();
}

// Far away there is one height, which shows the whole character.
void DressSceneManager::CheckCameraPosY() {
    const glm::vec3 place = m_MainCamera->GetPosition();
    // 0 at the far place and 1 at m_CameraNearPos, which is the measure for bottoms and shoes too.
    const float zoom = (m_CameraFarPos.z - place.z) / (m_CameraFarPos.z - m_CameraNearPos.z);
    // At zoom 0 both limits equal the far height, so nothing can move. At zoom 1 they are 1.55 and
    // 0.44. At 0.5 the upper one lies midway between the far height and 1.55, and the lower one
    // 0.555 below it.
    const float top = HighestNear - (1 - zoom) * (HighestNear - m_CameraFarPos.y);
    const float bottom = top + zoom * (LowestNear - HighestNear);
    FNPosition::Set_Y(*m_MainCamera, CheckValue(place.y, bottom, top));
}

void DressSceneManager::OnCategoryBtnClick(DressCategory category) {
    // Whatever comes next, the gown is shown during the camera's way; for shoes it goes away only
    // on arrival.
    ShowGown(true);
    // It would lie over the shoes.
    if (m_GuideRotate) m_GuideRotate->SetActive(category != DressCategory::Shoes);
    ResetCameraAndCharaceter(category);
}

void DressSceneManager::ResetCameraAndCharaceter(DressCategory category) {
    m_CurCategory = category;
    ResetCameraDir();
    if (!m_MainCamera || !m_CharacterControl) return;
    // Turns the character to face the camera where it is now. Only x and z count, so the character
    // does not tilt: a way of 1 in both gives 45 degrees, and one along z alone gives 0.
    const glm::vec3 way =
        m_MainCamera->GetPosition() - m_CharacterControl->GetTransform().GetPosition();
    FNAction::RotateTo(m_CharacterControl->GetObject(),
                       {0, glm::degrees(std::atan2(way.x, way.z)), 0}, FrameSeconds, Ease::Linear);

    SceneObject& camera = m_MainCamera->GetObject();
    const auto look = [&](const glm::vec3& place) {
        FNAction::Move(camera, place, FrameSeconds, Ease::Linear);
    };
    switch (category) {
        case DressCategory::Shoes:
            // A tween with an end is needed here, since the gown may vanish only when nothing but
            // the feet is in view.
            Tweens::Move(camera, m_Camera_Pos_Shoes, FrameSeconds)
                .OnComplete(Handler<>(this, [this] { ShowGown(false); }));
            return;
        case DressCategory::Acessory:
            return look(m_Camera_Pos_Acessory);
        case DressCategory::Jewelry:
        case DressCategory::Tie:
            return look(m_Camera_Pos_Tie);
        default:
            // Any other category returns to the view from the start, including the angles; the
            // close views above change only the place.
            look(m_CameraOriginPos);
            FNAction::RotateTo(camera, m_CameraOriginAngles, FrameSeconds, Ease::Linear);
    }
}

void DressSceneManager::OnDressChange(DressCategory category) {
    // The groom takes it as it comes.
    if (m_CharacterControl && m_CharacterControl->CharacterID == GameCharacterID::Bridge)
        OnBrideChangeDress(category);
}

void DressSceneManager::OnBrideChangeDress(DressCategory category) {
    switch (category) {
        case DressCategory::Dress:
        case DressCategory::PlayerDesign:
            return PlayRandomAnim(m_GameData->CA_GownDesign_Top);
        case DressCategory::Shoes:
            // A finger that moved the camera has brought the gown back over them.
            if (m_ShowsGown && m_CurCategory == category) ResetCameraAndCharaceter(category);
            return PlayClip(m_GameData->CA_GownDesign_Pose4);
        case DressCategory::Gloves:
        case DressCategory::Jewelry:
        case DressCategory::Veil:
            return PlayRandomAnim(m_GameData->CA_GownDesign_Pose3);
        // Other categories, such as hair, get no reaction.
        default:
            break;
    }
}

void DressSceneManager::PlayClip(const AnimationPtr& clip) {
    mAnimCtrl->PlayAnimation(clip);
    if (aniData) aniData->LastAnimData(clip);
}

// She likes it, doesn't mind it, or doesn't like it.
void DressSceneManager::PlayRandomAnim(const AnimationPtr& clip) {
    // A draw of 0.3 plays the given clip, 0.6 plays nothing and leaves the current animation
    // alone, and 0.9 plays CA_GownDesign_Bumanyi.
    const float mood = FNRandom::Range(0.0f, 1.0f);
    if (mood < 0.5f) PlayClip(clip);
    if (mood > 0.8f) PlayClip(m_GameData->CA_GownDesign_Bumanyi);
}

void DressSceneManager::OnButtonClick(FNButton& button) {
    FNSceneBase::OnButtonClick(button);
    if (button.ButtonID() != GameButtonID::Scene_Next) return;
    if (IsGroom() && !FNBehavior::FirstFlowFinished())
        FNFlurry::Count("First_Time_Flow_GroomDressup_final_done_click");
    // The bride goes on to the hair salon and the groom to the ceremony. The state is set before
    // the scene is entered.
    const GameSceneID next = IsGroom() ? GameSceneID::WeddingCeremony : GameSceneID::HairSalon;
    FNBehavior::SetSceneState(SceneEnterEventType::From_Done_Click, next);
    GameMainController::EnterScene(next);
}

void DressSceneManager::PlayEnd() {
    // The arrow, a moving camera or a hidden gown would otherwise show in the picture taken below.
    if (m_GuideRotate) m_GuideRotate->SetActive(false);
    if (m_MainCamera) FNAction::Stop(m_MainCamera->GetObject());
    ShowGown(true);
    // Has to follow ShowGown, which sets the scale of the bride's shadow itself. It also matters
    // after the groom's scene, where she was only hidden.
    if (m_CharacterManager->MainCharacter) m_CharacterManager->MainCharacter->Shadow()->Reset();
    // A picture is taken only while the button to the next scene is there.
    if (m_NextSceneButton && m_NextSceneButton->IsActive() && m_CharacterControl) {
        // From the front, also in the middle of a twirl.
        m_CharacterControl->GetTransform().SetLocalAngles({0, 0, 0});
        // The pose is set before the shot, so that the picture shows the standby pose and not a
        // frame of some reaction.
        mAnimCtrl->Pose(IsGroom() ? *m_GameData->CA_Groom_Dress_Standby
                                  : *m_GameData->CA_GownDesign_StandBy);
        if (IsGroom())
            CharacterSnapshotControl::ShotGroomDressScene();
        else
            CharacterSnapshotControl::ShotBrideDressScene();
    }
    if (m_DressUIControl)
        WeddingScoreData::Instance().UpdateProgress(m_SceneID,
                                                    m_DressUIControl->GetFinishedScore());
    // InitGroom pointed this at the groom of this scene, and it must not outlast the scene.
    m_CharacterManager->TargetCharacter = nullptr;
    FNSceneBase::PlayEnd();
}

}  // namespace game
