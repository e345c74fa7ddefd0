#pragma once

#include "online/clock/ServerTime.h"
#include "presentation/views/GameView.h"

namespace game {

// Lies on a button that gives rewards: when the player comes back to the game, the time for which
// she was away may have made one due.
class RewardButtonView : public GameView {
public:
    void Inject(Injector& injector) override;

protected:
    void AddListeners() override;
    void RemoveListeners() override;

private:
    void OnPause(bool isPaused);

    Ref<ServerTime> serverTime;
};

}  // namespace game
