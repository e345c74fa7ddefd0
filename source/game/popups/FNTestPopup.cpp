/*
 * Replaces the handlers from the base's Init once the popup starts to play, so that clicks are
 * judged by button number alone.
 */
#include "game/popups/FNTestPopup.h"

namespace game {

void FNTestPopup::PlayStart() {
    FNPopupView::PlayStart();
    for (const Ref<FNButton>& button : GetComponentsInChildren<FNButton>()) {
        button->onClick.Clear();
        button->onClick.Add(this, &FNTestPopup::OnTestClick);
    }
}

void FNTestPopup::OnTestClick(FNButton& button) {
    if (static_cast<int>(button.ButtonID()) == 13) ClosePopup();
}

}  // namespace game
