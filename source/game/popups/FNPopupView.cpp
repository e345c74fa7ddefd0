/*
 * Takes a popup from creation to closing. OnCreate wires the buttons and hides the object; the
 * first frame starts RunShow, which waits for the growing and then calls OnShow. Buttons, the
 * close signal and the back key lead to ClosePopup, and RunClose shrinks the popup before
 * FinishClosing closes the modal view and sends popupkey. m_status and m_isAppearing outlast a
 * routine that was cut off by hiding, so OnEnable can take up what was left.
 */
#include "game/popups/FNPopupView.h"

#include "engine/ioc/Injector.h"
#include "engine/object/Operations.h"
#include "engine/routine/Routine.h"
#include "engine/tween/Tween.h"
#include "game/scenes/GameMainController.h"
#include "game/ui/FNButton.h"
#include "presentation/modals/AppModalView.h"

namespace game {
namespace {

// Used for the tweens and for the seconds returned, so that the waiting routines end with the
// tweens.
constexpr float AnimationSeconds = 0.5f;

}  // namespace

void FNPopupView::Describe(Fields& fields) {
    GameView::Describe(fields);
    fields("popupkey", popupkey);
    fields("AnimationEnable", AnimationEnable);
}

void FNPopupView::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(m_CloseSignal);
    injector(m_OnCloseSignal);
    injector(m_MainCtrl);
    injector(backButtonService);
}

void FNPopupView::Offer(Operations& operations) {
    GameView::Offer(operations);
    operations("ClosePopup", this, &FNPopupView::ClosePopup);
    operations("HardClose", this, &FNPopupView::HardClose);
}

void FNPopupView::AddListeners() {
    m_CloseSignal->AddListener(this, &FNPopupView::ClosePopup);
    SubscribeToBackButtonEvent();
}

void FNPopupView::RemoveListeners() {
    UnSubscribeFromBackButtonEvent();
}

void FNPopupView::SubscribeToBackButtonEvent() {
    if (backButtonService) backButtonService->AddListener(this);
}

void FNPopupView::UnSubscribeFromBackButtonEvent() {
    if (backButtonService) backButtonService->RemoveListener(this);
}

void FNPopupView::OnCreate() {
    GameView::OnCreate();
    view = GetComponent<AppModalView>();
    Init();
    // Out of sight until the modal manager opens it.
    GetTransform().SetLocalScale(glm::vec3(0));
    GetObject().SetActive(false);
}

void FNPopupView::Init() {
    for (const Ref<FNButton>& button : GetComponentsInChildren<FNButton>()) {
        button->onClick.Clear();
        // While it shrinks its buttons can still be hit.
        button->onClick.Add(this, [this](FNButton& clicked) {
            if (m_status != PopupStatus::Close) OnButtonClick(clicked);
        });
    }
}

void FNPopupView::OnEnable() {
    GameView::OnEnable();
    // Hidden in the middle of its closing or of its appearance.
    if (m_status == PopupStatus::Close) {
        // ClosePopup may have called PlayEnd already, so an override must bear a second call.
        PlayEnd();
        StartRoutine(RunClose());
    } else if (m_isAppearing) {
        StartRoutine(RunShow());
    }
}

void FNPopupView::OnFirstFrame() {
    GameView::OnFirstFrame();
    // One that was closed in the frame in which it was opened doesn't come up.
    if (m_status != PopupStatus::Close) PlayStart();
}

void FNPopupView::PlayStart() {
    StartRoutine(RunShow());
}

float FNPopupView::Show() {
    GetTransform().SetLocalScale(glm::vec3(0));
    GetObject().SetActive(true);
    Tweens::Scale(GetObject(), glm::vec3(1), AnimationSeconds)
        .SetEase(Ease::InOutSine)
        .SetIgnoreTimeScale();
    return AnimationSeconds;
}

float FNPopupView::Hide() {
    Tweens::Cancel(GetObject());
    Tweens::Scale(GetObject(), glm::vec3(0), AnimationSeconds)
        .SetEase(Ease::InOutSine)
        .SetIgnoreTimeScale();
    // RunClose waits this long before it closes the modal view; an override must give the length
    // of its own animation.
    return AnimationSeconds;
}

Routine FNPopupView::RunShow() {
    m_isAppearing = true;
    if (AnimationEnable) {
        const float seconds = Show();
        co_yield RealSeconds(seconds);
    } else {
        GetTransform().SetLocalScale(glm::vec3(1));
        GetObject().SetActive(true);
    }
    m_isAppearing = false;
    // It may have been closed during the wait.
    if (m_status != PopupStatus::Close) OnShow();
}

void FNPopupView::ClosePopup() {
    if (m_status == PopupStatus::Close) return;
    m_status = PopupStatus::Close;
    PlayEnd();
    // A popup that is hidden but not in the background only keeps the status Close; OnEnable
    // carries out the closing when it is shown again.
    if (IsActive())
        StartRoutine(RunClose());
    else if (view && view->IsInBackground())
        FinishClosing();  // nobody would see it shrink
}

void FNPopupView::HardClose() {
    // Unlike ClosePopup it skips PlayEnd and doesn't look at the status.
    StartRoutine(RunClose());
}

Routine FNPopupView::RunClose() {
    m_status = PopupStatus::Close;
    if (AnimationEnable) {
        const float seconds = Hide();
        co_yield RealSeconds(seconds);
    }
    FinishClosing();
}

void FNPopupView::FinishClosing() {
    // The modal view goes first, then the key is sent, and OnDelayClose comes last.
    if (view) view->Close();
    m_OnCloseSignal->Dispatch(popupkey);
    OnDelayClose();
}

void FNPopupView::OnButtonClick(FNButton& button) {
    if (button.ButtonID() == GameButtonID::Popup_Close) ClosePopup();
}

// One press closes one popup, the one that is seen, and does nothing else.
bool FNPopupView::OnBackButtonPress() {
    if (!IsActive() || (view && view->IsInBackground())) return false;
    // With touch disabled, or while the popup shrinks, the press is used up without effect.
    if (m_MainCtrl->GetTouchEnable()) ClosePopup();
    return true;
}

}  // namespace game
