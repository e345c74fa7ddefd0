/*
 * Leads the player through the steps of the cake and decides what becomes of it at the end. The
 * buttons go to GoBack or GoOn, and both use SetStep, which brings the panel, the step bar, the
 * next button and the cake into line. After the last step GoOn stores the score, sets m_finished
 * and starts the photo. PlayEnd looks at that flag: a finished cake is photographed for the album
 * and handed to CakeData, any other is destroyed.
 */
#include "wedding/cake/CakedesignSceneManager.h"

#include <algorithm>

#include "album/CharacterSnapshotControl.h"
#include "album/WeddingScoreData.h"
#include "characters/SceneObjectState.h"
#include "engine/ioc/Injector.h"
#include "engine/routine/Routine.h"
#include "game/scenes/GameMainController.h"
#include "game/scenes/GameSignal.h"
#include "wedding/cake/CakeControl.h"
#include "wedding/cake/CakeData.h"
#include "wedding/cake/CakeUIControl.h"

namespace game {
namespace {

// In the bar: something was put on the cake in the last step.
constexpr int CompleteStep = 5;
// What the album's camera sees of the place where the cake stands: its width and height, and how
// high the middle is.
constexpr glm::vec2 AlbumView{0.92f, 1.15f};
constexpr float AlbumMiddle = 0.33f;

}  // namespace

void CakedesignSceneManager::Describe(Fields& fields) {
    FNSceneBase::Describe(fields);
    fields("m_Tray", m_Tray);
    fields("m_NextButton", m_NextButton);
}

void CakedesignSceneManager::Inject(Injector& injector) {
    FNSceneBase::Inject(injector);
    injector(m_StepSingal);
}

void CakedesignSceneManager::OnFirstFrame() {
    FNSceneBase::OnFirstFrame();
    CakeData& data = CakeData::Instance();
    data.InitFinishedData();
    if (m_MainCharacter) m_MainCharacter->ShowMainCharacter(false);
    m_UIControl = GetComponentInChildren<CakeUIControl>();
    m_SceneStepControl = GetComponentInChildren<SceneStepControl>();
    // Lets go of a cake that an earlier visit handed over, before this visit's own is looked up.
    data.SetCake(nullptr);
    m_CakeControl = GetComponentInChildren<CakeControl>();
    data.m_FrostingRecord.Clear();
}

void CakedesignSceneManager::SetAnimator() {
    m_MainCharacter->SetMainAnimator("empty_animator");
}

void CakedesignSceneManager::InitButton(FNButton& button) {
    if (button.ButtonID() == GameButtonID::Scene_Previous) button.GetObject().SetActive(false);
}

void CakedesignSceneManager::OnButtonClick(FNButton& button) {
    FNSceneBase::OnButtonClick(button);
    // GoBack and GoOn use both without checking them again.
    if (!m_UIControl || !m_CakeControl) return;
    if (button.ButtonID() == GameButtonID::Scene_Previous && !m_backTaps.IsTooSoon()) GoBack();
    if (button.ButtonID() == GameButtonID::Scene_Next) GoOn();
}

void CakedesignSceneManager::GoBack() {
    const CakeCategory step = m_UIControl->CurCategory();
    // With the bar at its complete mark, going back only returns it to the last step's own mark.
    // The next press then leaves the step.
    if (step == CakeCategory::Decoration3d && m_SceneStepControl &&
        m_SceneStepControl->CurStep() == CompleteStep) {
        m_NextButton->StopPingpong();
        return InitStep(step);
    }
    SetStep(CakeCategoryExtentions::GetPre(step));
}

void CakedesignSceneManager::GoOn() {
    const CakeCategory step = m_UIControl->CurCategory();
    // Only the last step goes on to the score and the photo.
    if (step != CakeCategory::Decoration3d) return SetStep(CakeCategoryExtentions::GetNext(step));
    WeddingScoreData::Instance().UpdateProgress(GameSceneID::Cakedesign,
                                                CakeData::Instance().GetFinishedScore());
    m_finished = true;
    StartRoutine(StartShoot());
}

void CakedesignSceneManager::SetStep(CakeCategory category) {
    // The step before the first, or after the last, is Null: nothing changes.
    if (category == CakeCategory::Null) return;
    m_UIControl->ResetCategory(category);
    InitStep(category);
    InitNextButton(category);
    m_NextButton->SetNextSceneID(GameSceneID::None);
    // Runs on the cake, not on this scene object.
    m_CakeControl->StartRoutine(m_CakeControl->SetCakeCategory(category));
}

void CakedesignSceneManager::InitStep(CakeCategory category) {
    m_StepSingal->Dispatch(CakeCategoryExtentions::GetStepIndex(category));
}

void CakedesignSceneManager::InitNextButton(CakeCategory category) {
    if (category == CakeCategory::Decoration3d)
        m_NextButton->SetCompleteState();
    else if (const Ref<GameSignal> signal = GameSignal::Instance())
        signal->SetNextButtonState(NextButtonState::Next);
    m_NextButton->StopPingpong();
}

Routine CakedesignSceneManager::StartShoot() {
    // No touch may disturb the camera while it moves. It is allowed again before the popup opens,
    // because the popup has buttons to press.
    m_MainController->SetTouchEnable(false);
    Routine move = m_CakeControl->MoveCamera(CakeCategory::Topper);
    co_yield move;
    co_yield Seconds(1);
    m_MainController->SetTouchEnable(true);
    m_MainController->ShowPopup("Cake_Shot");
}

void CakedesignSceneManager::PlayEnd() {
    FNSceneBase::PlayEnd();
    // Shot needs m_CakeControl, so it comes before the pointer is cleared, and before the cake is
    // handed over.
    if (m_finished && m_CakeControl) {
        Shot();
        m_CakeControl->RemoveDragEvent();
        CakeData::Instance().SetCake(m_CakeControl);
    } else if (m_CakeControl) {
        m_CakeControl->GetObject().Destroy();
    }
    m_CakeControl = nullptr;
    if (m_UIControl) m_UIControl->GetObject().Destroy();
    // The panel is destroyed just above, so the shared pointer to it mustn't outlive it.
    CakeData::CakeUI = nullptr;
}

void CakedesignSceneManager::Shot() {
    if (m_Tray) {
        // Turns the tray's parent back to zero for the page. Unlike the cake's own place, this
        // isn't restored.
        if (Transform* turning = m_Tray->GetTransform().GetParent())
            turning->SetLocalAngles(glm::vec3(0));
        m_Tray->SetActive(false);
    }
    Transform& cake = m_CakeControl->GetTransform();
    SceneObjectState state;
    // Saved before the cake is moved and scaled, and loaded again after the shot.
    state.Save(cake);
    // Measured at the origin and at scale 1, so that the size and the middle can simply be
    // multiplied by the new scale.
    cake.SetPosition(glm::vec3(0));
    cake.SetLocalScale(glm::vec3(1));
    const Bounds bounds = m_CakeControl->GetBounds();
    // The lower limit keeps a cake without any extent from dividing by zero.
    const glm::vec2 size = glm::max(glm::vec2(bounds.Size()), 0.01f);
    // The smaller ratio fits both ways: a cake 2 wide and 2.3 high gives 0.46 and 0.5, so it is
    // scaled by 0.46.
    const float scale = std::min(AlbumView.x / size.x, AlbumView.y / size.y);
    // Puts the scaled middle at AlbumMiddle. With a middle at 1.1 and a scale of 0.46, the cake
    // goes to 0.33 - 0.506 = -0.176.
    cake.SetPosition({0, AlbumMiddle - bounds.Center().y * scale, 0});
    cake.SetLocalScale(glm::vec3(scale));
    CharacterSnapshotControl::ShotCakeScene();
    state.Load();
    if (m_Tray) m_Tray->SetActive(true);
}

}  // namespace game
