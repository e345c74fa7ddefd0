/*
 * Declares a splash picture driven by two signals and a small debug view; both get their
 * references through Inject.
 */
#pragma once

#include "game/scenes/GameSignals.h"
#include "presentation/views/GameView.h"

namespace game {

class GameMainController;
class SoundManager;

// A full-screen picture that takes on a colour when asked to.
class GameUISplashScreen : public GameView {
public:
    void Inject(Injector& injector) override;

protected:
    void AddListeners() override;
    // Has to mirror AddListeners: a method added there and missing here would stay connected.
    void RemoveListeners() override;

private:
    void Show(Color color, float seconds);
    // Takes no colour, since it always fades to transparent white.
    void Hide(float seconds);

    Ref<ShowUISplashScreenSignal> m_ShowSignal;
    Ref<HideUISplashScreenSignal> m_HideSignal;
};

// A developers' screen.
class TestDebugView : public GameView {
public:
    void Inject(Injector& injector) override;
    void Offer(Operations& operations) override;
    // Does nothing when clicked, but Offer needs it to register the operation.
    void OnClick() {}
    void OnSceneLoadFinished(const std::string& location, const std::string& status);

private:
    Ref<GameMainController> m_MainController;
    Ref<SoundManager> m_SoundManager;
};

}  // namespace game
