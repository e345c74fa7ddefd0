/*
 * An invitation card whose answer outlives it in the static canGoMain, which
 * MapSceneManager::ShowPopup takes once no popup is showing any more.
 */
#include "wedding/map/DailyGiftPopupView.h"

#include "engine/ioc/Injector.h"
#include "game/analytics/FNBehavior.h"
#include "game/record/GameRecordStateModel.h"
#include "game/ui/FNButton.h"

namespace game {

bool DailyGiftPopupView::canGoMain = false;

void DailyGiftPopupView::Describe(Fields& fields) {
    FNPopupView::Describe(fields);
    fields("m_LaterBtn", m_LaterBtn);
    fields("m_GoBtn", m_GoBtn);
}

void DailyGiftPopupView::Inject(Injector& injector) {
    FNPopupView::Inject(injector);
    injector(m_Record);
}

void DailyGiftPopupView::OnFirstFrame() {
    FNPopupView::OnFirstFrame();
    // Recorded when the card appears, not when it is answered, so ShowPopup doesn't bring it again
    // even if it was left open.
    m_Record->SetData("InvitationCardShown", true);
    if (!m_Record->GetBool("first_guide_step_003_finished")) {
        // Whoever has never seen the ceremony has nothing to put off.
        m_LaterBtn->GetObject().SetActive(false);
        m_GoBtn->GetTransform().SetLocalPosition(glm::vec3(0));
    }
    canGoMain = !FNBehavior::FirstFlowFinished();
}

void DailyGiftPopupView::OnButtonClick(FNButton& button) {
    // The flag has to be set before ClosePopup, as the map reads it after the closing. Other
    // buttons leave the card open.
    if (button.ButtonID() == GameButtonID::Popup_Sure)
        canGoMain = true;
    else if (button.ButtonID() != GameButtonID::Popup_Close)
        return;
    ClosePopup();
}

}  // namespace game
