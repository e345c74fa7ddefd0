#pragma once

#include "game/scenes/GameSignals.h"
#include "kernel/signals/FrameworkSignals.h"
#include "presentation/views/GameView.h"

namespace game {

// Reaches the progress bar and the next button for code that isn't injected.
class GameSignal : public GameView {
public:
    void Inject(Injector& injector) override;
    void OnCreate() override;

    // The one that was created last and still exists.
    static Ref<GameSignal> Instance();

    void ProcessBarAdd(int star) { m_ProcessBarAddSignal->Dispatch(star); }
    void SetNextButtonEnable(bool enable) { m_NextEnableSingal->Dispatch(enable); }
    void SetNextButtonState(NextButtonState state) { m_NextStateSingal->Dispatch(state); }
    void RvReadyEvent(bool isReady);

protected:
    void AddListeners() override;

private:
    Ref<ProcessBarAddSignal> m_ProcessBarAddSignal;
    Ref<NextButtonEnableSingal> m_NextEnableSingal;
    Ref<NextButtonStateSingal> m_NextStateSingal;
    Ref<RewardedAdReadySignal> rewardedAdReadySignal;
    Ref<UpdateRvButtonSignal> refreshRvSignal;
};

}  // namespace game
