#pragma once

#include "game/popups/FNPopupView.h"
#include "game/ui/FNButton.h"

namespace game {

// A popup for developers: the button with the number 13 closes it, the others do nothing.
class FNTestPopup : public FNPopupView {
protected:
    void PlayStart() override;

private:
    void OnTestClick(FNButton& button);
};

}  // namespace game
