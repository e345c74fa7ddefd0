/*
 * Hands out the latest created instance through a file-local reference, and turns the ad-ready
 * signal into a plain refresh.
 */
#include "game/scenes/GameSignal.h"

#include "engine/ioc/Injector.h"

namespace game {
namespace {

Ref<GameSignal> instance;

}  // namespace

Ref<GameSignal> GameSignal::Instance() {
    return instance;
}

void GameSignal::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(m_ProcessBarAddSignal);
    injector(m_NextEnableSingal);
    injector(m_NextStateSingal);
    injector(rewardedAdReadySignal);
    injector(refreshRvSignal);
}

void GameSignal::OnCreate() {
    // Set before the base call, so that code run from there can already use Instance().
    instance = this;
    GameView::OnCreate();
}

void GameSignal::AddListeners() {
    rewardedAdReadySignal->AddListener(this, &GameSignal::RvReadyEvent);
}

void GameSignal::RvReadyEvent(bool) {
    // Sent for both values: losing a video matters to the buttons too.
    refreshRvSignal->Dispatch();
}

}  // namespace game
