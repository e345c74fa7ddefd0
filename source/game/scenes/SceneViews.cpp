/*
 * Turns two injected signals into colour changes of a full-screen picture, and offers a debug view
 * that writes load messages to the console. The signals must be injected before AddListeners uses
 * them, and RemoveListeners has to name the same methods to undo it.
 */
#include "game/scenes/SceneViews.h"

#include "engine/ioc/Injector.h"
#include "engine/object/Operations.h"
#include "engine/tween/Tween.h"
#include "game/scenes/GameMainController.h"
#include "presentation/sound/SoundManager.h"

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

void GameUISplashScreen::RemoveListeners() {
    m_ShowSignal->RemoveListener(this, &GameUISplashScreen::Show);
    m_HideSignal->RemoveListener(this, &GameUISplashScreen::Hide);
}

void GameUISplashScreen::Show(Color color, float seconds) {
    Tweens::Color(GetObject(), color, seconds);
}

void GameUISplashScreen::Hide(float seconds) {
    // The target is white with alpha 0, so a coloured picture also moves towards white while it
    // fades out.
    Tweens::Color(GetObject(), Color::White.WithAlpha(0), seconds);
}

void TestDebugView::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(m_MainController);
    injector(m_SoundManager);
}

void TestDebugView::Offer(Operations& operations) {
    GameView::Offer(operations);
    // OnClick is registered under its name as text, which renaming the method wouldn't change.
    operations("OnClick", this, &TestDebugView::OnClick);
}

void TestDebugView::OnSceneLoadFinished(const std::string& location, const std::string& status) {
    Console::Warning(location + " === " + status);
}

}  // namespace game
