#pragma once

#include <string>

#include "game/scenes/GameSignals.h"
#include "kernel/services/IBackButtonService.h"
#include "presentation/views/GameView.h"

namespace game {

class AppModalView;
class FNButton;
class GameMainController;

enum class PopupStatus { Non = 0, Show = 1, Close = 2 };

// The base of the game's popups. One grows when it is opened, wires its buttons, and closes exactly
// once, whoever asks for it; then it tells the scene its key.
class FNPopupView : public GameView, public IBackButtonListener {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;
    void OnCreate() override;
    void OnEnable() override;
    void OnFirstFrame() override;
    void Offer(Operations& operations) override;

    void ClosePopup();
    // Also when it is closing already.
    void HardClose();
    bool HandleBackButtonPress() override { return OnBackButtonPress(); }
    void SubscribeToBackButtonEvent() override;
    void UnSubscribeFromBackButtonEvent() override;

    std::string popupkey;
    bool AnimationEnable = true;

protected:
    void AddListeners() override;
    void RemoveListeners() override;
    // Wires the buttons.
    virtual void Init();
    virtual void OnButtonClick(FNButton& button);
    virtual void PlayStart();
    // Closing begins; and it is over.
    virtual void PlayEnd() {}
    virtual void OnDelayClose() {}
    virtual bool OnBackButtonPress();
    // These give the seconds that they take. Real time: a popup may come up over a stopped clock.
    virtual float Show();
    virtual float Hide();
    virtual void OnShow() {}

    Ref<FNPopupViewCloseSignal> m_CloseSignal;
    Ref<OnPopupClosedSingnal> m_OnCloseSignal;
    Ref<GameMainController> m_MainCtrl;
    Ref<IBackButtonService> backButtonService;
    Ref<AppModalView> view;
    PopupStatus m_status = PopupStatus::Non;

private:
    Routine RunShow();
    Routine RunClose();
    void FinishClosing();

    bool m_isAppearing = false;
};

}  // namespace game
