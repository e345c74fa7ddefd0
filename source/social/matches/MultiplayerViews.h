#pragma once

#include "engine/object/Operations.h"
#include "kernel/signals/FrameworkSignals.h"
#include "online/NetworkCheck.h"
#include "presentation/views/GameView.h"
#include "social/matches/MatchStateModel.h"

namespace game {

// A button that asks for a match with others. Games with such matches listen to the signal.
class MultiplayerButtonView : public MainView {
public:
    void Offer(Operations& operations) override;
    void Inject(Injector& injector) override;

    void OnClick();

private:
    Ref<RequestMultiplayerMatchSignal> requestMultiplayerMatchSignal;
    Ref<NetworkCheck> networkCheck;
};

// The ways into such a match, each a signal of its own.
class AndroidMultiplayerView : public GameView {
public:
    void Offer(Operations& operations) override;
    void Inject(Injector& injector) override;

    void OnQuickMatchClick() { multiplayerQuickMatch->Dispatch(); }
    void OnInviteClick() { multiplayerInvite->Dispatch(); }
    void OnWaitingForInviteClick() { multiplayerWaitForInvite->Dispatch(); }

private:
    Ref<RequestMultiplayerQuickMatchSignal> multiplayerQuickMatch;
    Ref<RequestMultiplayerInviteSignal> multiplayerInvite;
    Ref<RequestMultiplayerWaitingRoomSignal> multiplayerWaitForInvite;
};

}  // namespace game
