/*
 * The tick is kept in mAskStatus and mirrored by two objects, of which SetaskStatus leaves exactly
 * one active. The close button hands the tick to the rating service and then closes; agreeing to
 * rate closes too, but reports true whatever the tick shows.
 */
#include "wedding/map/RateUsPopupView.h"

#include "engine/ioc/Injector.h"
#include "game/data/GameData.h"
#include "game/ui/FNButton.h"

namespace game {

void RateUsPopupView::Describe(Fields& fields) {
    FNPopupView::Describe(fields);
    fields("m_AskTrue", m_AskTrue);
    fields("m_AskFalse", m_AskFalse);
}

void RateUsPopupView::Inject(Injector& injector) {
    FNPopupView::Inject(injector);
    injector(rateUsService);
    injector(m_GameData);
}

void RateUsPopupView::OnRegister() {
    FNPopupView::OnRegister();
    m_GameData->ClearRateusLimitData();
    // Applies the unchanged value once, so that the two objects match it from the start, whatever
    // state they were loaded in.
    SetaskStatus(mAskStatus);
}

void RateUsPopupView::SetaskStatus(bool ticked) {
    mAskStatus = ticked;
    m_AskTrue->SetActive(ticked);
    m_AskFalse->SetActive(!ticked);
}

void RateUsPopupView::OnButtonClick(FNButton& button) {
    switch (button.ButtonID()) {
        case GameButtonID::Popup_Close:
            rateUsService->DialogResultEvent(RateUsDialogResult::Close, mAskStatus);
            ClosePopup();
            break;
        case GameButtonID::Popup_Sure:
            rateUsService->DialogResultEvent(RateUsDialogResult::Rate, true);
            ClosePopup();
            break;
        case GameButtonID::RateUs_Ask:
            SetaskStatus(!mAskStatus);
            break;
        default:
            FNPopupView::OnButtonClick(button);
    }
}

}  // namespace game
