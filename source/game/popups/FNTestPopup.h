#pragma once

#include "game/popups/FNPopupView.h"
#include "game/ui/FNButton.h"

namespace game {

class FNTestPopup : public FNPopupView {
protected:
    void PlayStart() override;

private:
    void OnTestClick(FNButton& button);
};

}  // namespace game
