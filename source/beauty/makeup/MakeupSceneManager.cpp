/*
 * Runs the visit to the makeup table from start to end. PlayStart seats the bride, sets up the
 * makeup controls one frame later and hides her finery; drags that begin outside the panel turn
 * her; the button for the next scene stores the progress and leaves. PlayEnd takes the picture and
 * then undoes what the visit changed. Much of this depends on m_CharacterControl: without a
 * character the controls are not set up, and there is no turning and no picture.
 */
#include "beauty/makeup/MakeupSceneManager.h"

#include "album/CharacterSnapshotControl.h"
#include "album/WeddingScoreData.h"
#include "beauty/makeup/MakeupAnimationData.h"
#include "beauty/makeup/MakeupUIControl.h"
#include "engine/input/Input.h"
#include "engine/ioc/Injector.h"
#include "engine/routine/Routine.h"
#include "engine/tween/Tween.h"
#include "game/analytics/FNBehavior.h"
#include "game/scenes/GameMainController.h"
#include "game/ui/FNButton.h"
#include "game/utilities/FNCollider.h"

namespace game {
namespace {

constexpr glm::vec3 SittingAngles(0, -8, 0);
// Negative, so a drag to the right turns her by a negative angle about the y axis: 100 pixels give
// -50 degrees.
constexpr float DegreesPerPixel = -0.5f;

}  // namespace

void MakeupSceneManager::Describe(Fields& fields) {
    FNSceneBase::Describe(fields);
    fields("m_UICollider", m_UICollider);
    fields("m_NextSceneButton", m_NextSceneButton);
    fields("m_MakeupUIPaintTool", m_MakeupUIPaintTool);
}

void MakeupSceneManager::Inject(Injector& injector) {
    FNSceneBase::Inject(injector);
    injector(dragGestureSignal);
    injector(m_CharacterManager);
}

void MakeupSceneManager::AddListeners() {
    FNSceneBase::AddListeners();
    dragGestureSignal->AddListener(this, &MakeupSceneManager::OnSceneDrag);
}

void MakeupSceneManager::PlayStart() {
    FNSceneBase::PlayStart();
    // Read before it is switched off, as the setting reaches beyond this scene and PlayEnd has to
    // restore it.
    m_RecordMultiTouchEnabled = Input::IsMultiTouch();
    Input::SetMultiTouch(false);
    StartRoutine(InitSceneElements());
    // Needs m_CharacterControl, which InitCharacter sets in the first stretch of the routine, so
    // it comes after the start of the routine. Called earlier on a first visit, it would return
    // without hiding anything.
    ShowFinery(false);
}

Routine MakeupSceneManager::InitSceneElements() {
    InitCharacter();
    if (!m_CharacterControl) co_return;
    m_CharacterAnim->PlayAnimation(m_GameData->CA_Makeup_face_openeyes);
    // Her eyes are still closed then, which shows the lids to be painted.
    co_yield FrameEnd;
    InitControls();
    m_CharacterAnim->SwitchAnimation();
}

void MakeupSceneManager::InitCharacter() {
    m_CharacterControl = m_CharacterManager->MainCharacter;
    if (!m_CharacterControl) return;
    m_CharacterAnim = m_CharacterControl->Animation();
    m_CharacterAnim->SetAnimatorController("bride_makeup_animator");
    m_CharacterAnim->SetAutoSwithEnable(true);
    m_CharacterAnim->SetAnimationData(std::make_shared<MakeupAnimationData>());
    m_CharacterControl->GetTransform().SetAngles(SittingAngles);
}

void MakeupSceneManager::InitControls() {
    m_MakeupControl = GetComponentInChildren<MakeupControl>();
    // Comes before the lists, because InitCategories opens the first category at once and the
    // makeup control should be ready by then.
    if (m_MakeupControl) m_MakeupControl->Init();
    if (const auto lists = GetComponentInChildren<MakeupUIControl>()) lists->InitCategories();
}

// What would hide her face.
void MakeupSceneManager::ShowFinery(bool show) {
    if (!m_CharacterControl) return;
    m_CharacterControl->Dress()->SetObjectEnable(DressCategory::Veil, show);
    m_CharacterControl->Dress()->SetObjectEnable(DressCategory::Bouquets, show);
}

// The start of a drag decides for the whole of it: on the panel it is ignored, elsewhere it turns
// her, even if the finger later crosses the panel. Without a collider any drag turns her. While a
// tween runs on her object the moves are dropped, so the two do not fight over her angles.
void MakeupSceneManager::OnSceneDrag(DragGesture gesture) {
    if (gesture.phase == GesturePhase::Started) {
        isUGUITouched = m_UICollider && FNCollider::IsTouchCollider(GameMainController::UICamera(),
                                                                    *m_UICollider, gesture.start);
    } else if (gesture.phase == GesturePhase::Ended) {
        // Back to the blocked state, so that moves do nothing until the next start has been
        // checked.
        isUGUITouched = true;
    } else if (!isUGUITouched && m_CharacterControl &&
               !Tweens::IsTweening(m_CharacterControl->GetObject())) {
        m_CharacterControl->GetTransform().Rotate({0, DegreesPerPixel * gesture.delta.x, 0});
    }
}

// Other buttons get no more than the base handling. The progress is stored before the scene
// changes, while the makeup control can still be asked for it.
void MakeupSceneManager::OnButtonClick(FNButton& button) {
    FNSceneBase::OnButtonClick(button);
    if (button.ButtonID() != GameButtonID::Scene_Next) return;
    if (m_MakeupControl)
        WeddingScoreData::Instance().UpdateProgress(GameSceneID::MakeUp,
                                                    m_MakeupControl->ValidCateogryProgress());
    FNBehavior::SetSceneState(SceneEnterEventType::From_Done_Click, GameSceneID::CoverShoot);
    GameMainController::EnterScene(GameSceneID::CoverShoot);
}

void MakeupSceneManager::PlayEnd() {
    // The picture is taken only while the next button is active. Tips go away, she faces straight
    // ahead and takes the standby pose first, and ShowFinery(true) waits until afterwards, so that
    // veil and bouquet do not cover the makeup in the picture.
    if (m_NextSceneButton && m_NextSceneButton->IsActive() && m_CharacterControl) {
        if (m_MakeupUIPaintTool) m_MakeupUIPaintTool->HideTips();
        m_CharacterControl->GetTransform().SetLocalAngles(glm::vec3(0));
        // Her eyes may still be shut for the brush.
        m_CharacterAnim->Pose(*m_GameData->CA_Makeup_face_standby);
        CharacterSnapshotControl::ShotMakeupScene();
    }
    // At the next visit she may hold her head differently, or have another face.
    if (m_MakeupControl) m_MakeupControl->Clear();
    ShowFinery(true);
    Input::SetMultiTouch(m_RecordMultiTouchEnabled);
    FNSceneBase::PlayEnd();
}

}  // namespace game
