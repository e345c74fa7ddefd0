#pragma once

#include "game/popups/FNPopupView.h"

namespace game {

class GameRecordStateModel;

// The invitation to the ceremony, shown once, at the end of a new player's way.
class DailyGiftPopupView : public FNPopupView {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;
    void OnFirstFrame() override;

    // Whether the map is to enter the ceremony when the card has closed. The map clears it.
    static bool canGoMain;

protected:
    void OnButtonClick(FNButton& button) override;

private:
    Ref<FNButton> m_LaterBtn, m_GoBtn;
    Ref<GameRecordStateModel> m_Record;
};

}  // namespace game
