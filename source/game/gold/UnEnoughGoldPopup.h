#pragma once

#include "game/popups/FNPopupView.h"

namespace game {

// Tells that the gold isn't enough.
class UnEnoughGoldPopup : public FNPopupView {
protected:
    void Init() override;
    void OnButtonClick(FNButton& button) override;
    void OnDelayClose() override;

private:
    bool mBtnClick = false;
};

}  // namespace game
