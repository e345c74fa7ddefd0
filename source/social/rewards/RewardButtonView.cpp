/*
 * Refreshes the server's time when the game resumes, since the waits for rewards are measured by
 * that clock.
 */
#include "social/rewards/RewardButtonView.h"

#include "engine/device/Application.h"
#include "engine/ioc/Injector.h"

namespace game {

void RewardButtonView::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(serverTime);
}

void RewardButtonView::AddListeners() {
    Application::PauseChanged().Add(this, &RewardButtonView::OnPause);
}

// Undoes AddListeners with the same object and method, as the signal is reached statically and
// isn't the view's own.
void RewardButtonView::RemoveListeners() {
    Application::PauseChanged().Remove(this, &RewardButtonView::OnPause);
}

void RewardButtonView::OnPause(bool isPaused) {
    if (isPaused) return;
    Console::Log("RewardButtonView - Requesting refresh of server time");
    serverTime->Refresh();
}

}  // namespace game
