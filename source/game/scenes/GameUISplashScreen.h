#pragma once

#include "game/scenes/GameSignals.h"
#include "presentation/views/GameView.h"

namespace game {

// A full-screen picture that takes on a colour when asked to.
class GameUISplashScreen : public GameView {
public:
    void Inject(Injector& injector) override;

protected:
    void AddListeners() override;

private:
    void Show(Color color, float seconds);
    void Hide(float seconds);

    Ref<ShowUISplashScreenSignal> m_ShowSignal;
    Ref<HideUISplashScreenSignal> m_HideSignal;
};

}  // namespace game
