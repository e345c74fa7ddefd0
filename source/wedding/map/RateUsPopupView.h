#pragma once

#include "game/popups/FNPopupView.h"
#include "kernel/services/IRateUsService.h"

namespace game {

class GameData;

// Asks for a rating in the store, with a tick for never being asked again.
class RateUsPopupView : public FNPopupView {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;

    bool askStatus() const { return mAskStatus; }
    void SetaskStatus(bool ticked);

protected:
    void OnRegister() override;
    void OnButtonClick(FNButton& button) override;

private:
    Ref<SceneObject> m_AskTrue, m_AskFalse;
    Ref<IRateUsService> rateUsService;
    Ref<GameData> m_GameData;
    bool mAskStatus = false;
};

}  // namespace game
