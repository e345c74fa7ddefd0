/*
 * Holds the behaviour of several small popup pieces. The Fenu panel grows when it is registered
 * and shrinks on demand, and its modal view is closed only after the shrinking. The checklist
 * counts finished items once, when the base popup calls Init. The back button helper hands the key
 * to the dialog on its own object. The test button adds a modal, and FNTestPopup wires its buttons
 * anew when it starts to play.
 */
#include "game/popups/CommonPopups.h"

#include <fmt/format.h>

#include "engine/ioc/Injector.h"
#include "engine/object/Operations.h"
#include "engine/resource/Resources.h"
#include "engine/tween/Tween.h"
#include "game/data/GameData.h"
#include "presentation/modals/AppModalHandle.h"
#include "presentation/modals/AppModalView.h"
#include "presentation/modals/UGuiGeneralDialog.h"

namespace game {

void FenuUIPopupView::Describe(Fields& fields) {
    GameView::Describe(fields);
    fields("handleDisappear", handleDisappear);
    fields("ignoreTimeScale", ignoreTimeScale);
    fields("uiScaleParent", uiScaleParent);
    fields("grayBgObj", grayBgObj);
}

void FenuUIPopupView::Offer(Operations& operations) {
    GameView::Offer(operations);
    operations("DisappearPopupView", this, &FenuUIPopupView::DisappearPopupView);
}

void FenuUIPopupView::OnRegister() {
    GameView::OnRegister();
    // AppearPopupView and DisappearPopupView use uiScaleParent unchecked, so it must be filled
    // before either runs.
    if (!uiScaleParent) uiScaleParent = &GetObject();
    AppearPopupView();
}

void FenuUIPopupView::OnUnRegister() {
    GameView::OnUnRegister();
    Resources::ReleaseUnused();
}

void FenuUIPopupView::AppearPopupView() {
    if (grayBgObj) grayBgObj->SetActive(true);
    uiScaleParent->GetTransform().SetLocalScale(glm::vec3(0.01f));
    Tweens::Scale(*uiScaleParent, glm::vec3(1), 0.3f)
        .SetEase(Ease::OutBack)
        .SetIgnoreTimeScale(ignoreTimeScale);
}

void FenuUIPopupView::DisappearPopupView() {
    // With handleDisappear off nothing happens at all; the modal isn't closed either.
    if (!handleDisappear) return;
    if (grayBgObj) grayBgObj->SetActive(false);
    // A growth still running would pull the scale against the shrinking.
    Tweens::Cancel(*uiScaleParent);
    Tweens::Scale(*uiScaleParent, glm::vec3(0), 0.3f)
        .SetEase(Ease::InBack)
        .SetIgnoreTimeScale(ignoreTimeScale)
        .OnComplete(Handler<>(this, [this] {
            if (const Ref<AppModalView> view = GetComponent<AppModalView>()) view->Close();
        }));
}

void GameCheckPopupView::Describe(Fields& fields) {
    FNPopupView::Describe(fields);
    fields("ProcressText", ProcressText);
    fields("ProcressImage", ProcressImage);
}

void GameCheckPopupView::Init() {
    FNPopupView::Init();
    const auto items = GetComponentsInChildren<GameCheckListItem>();
    // Without items the divisions below would be by zero; text and image keep what they had.
    if (items.empty()) return;
    int finished = 0;
    for (const Ref<GameCheckListItem>& item : items) {
        if (GameData::Instance().GetCurSceneItemFinish(item->ItemID))
            ++finished;
        else if (const Ref<Image> image = item->GetComponent<Image>())
            image->SetEnabled(false);
    }
    // The percentage is rounded up: 1 of 3 gives (100 + 2) / 3 = 34, 2 of 3 give 67, and 3 of 3
    // give 302 / 3 = 100. None finished gives 0. The image gets the plain share, about 0.33 for
    // the first.
    const int count = static_cast<int>(items.size());
    if (ProcressImage)
        ProcressImage->SetFillAmount(static_cast<float>(finished) / static_cast<float>(count));
    // Whole numbers: a sum of shares would round 100 up to 101.
    if (ProcressText)
        ProcressText->SetText(fmt::format("{}%", (100 * finished + count - 1) / count));
}

void GameGenericDialogBackButtonProcess::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(backButtonService);
}

void GameGenericDialogBackButtonProcess::SubscribeToBackButtonEvent() {
    if (backButtonService) backButtonService->AddListener(this);
}

void GameGenericDialogBackButtonProcess::UnSubscribeFromBackButtonEvent() {
    if (backButtonService) backButtonService->RemoveListener(this);
}

bool GameGenericDialogBackButtonProcess::HandleBackButtonPress() {
    const Ref<UGuiGeneralDialog> dialog = GetComponent<UGuiGeneralDialog>();
    if (dialog) dialog->OnCloseClick();
    // True only if there was a dialog to close.
    return !!dialog;
}

void FNTestButton::Inject(Injector& injector) {
    FNButton::Inject(injector);
    injector(m_modality);
}

void FNTestButton::OnButtonClick() {
    FNButton::OnButtonClick();
    m_modality->Add(std::make_shared<AppModalHandle>("PhoneMessage/TestPopup"), true, false);
}

void FNTestPopup::PlayStart() {
    FNPopupView::PlayStart();
    for (const Ref<FNButton>& button : GetComponentsInChildren<FNButton>()) {
        // Drops the handlers that Init attached in OnCreate, so the usual close button no longer
        // closes unless its number is 13.
        button->onClick.Clear();
        button->onClick.Add(this, &FNTestPopup::OnTestClick);
    }
}

void FNTestPopup::OnTestClick(FNButton& button) {
    if (static_cast<int>(button.ButtonID()) == 13) ClosePopup();
}

}  // namespace game
