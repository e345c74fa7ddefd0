/*
 * Fades the picture's colour on two signals, one to cover the screen and one to clear it.
 */
#include "game/scenes/GameUISplashScreen.h"

#include "engine/ioc/Injector.h"
#include "engine/tween/Tween.h"

namespace game {

void GameUISplashScreen::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(m_ShowSignal);
    injector(m_HideSignal);
}

void GameUISplashScreen::AddListeners() {
    m_ShowSignal->AddListener(this, &GameUISplashScreen::Show);
    m_HideSignal->AddListener(this, &GameUISplashScreen::Hide);
}

void GameUISplashScreen::Show(Color color, float seconds) {
    Tweens::Color(GetObject(), color, seconds);
}

void GameUISplashScreen::Hide(float seconds) {
    // The target is transparent white whatever was shown, so a black cover grows lighter while it
    // fades.
    Tweens::Color(GetObject(), Color::White.WithAlpha(0), seconds);
}

}  // namespace game
