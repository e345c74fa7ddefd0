/*
 * Turns button clicks into signals, so these views start no match themselves. Offer puts the click
 * handlers under names, and Inject fills in the signals they dispatch, which has to happen before
 * the first click.
 */
#include "social/matches/MultiplayerViews.h"

#include "engine/ioc/Injector.h"

namespace game {

void MultiplayerButtonView::Offer(Operations& operations) {
    MainView::Offer(operations);
    operations("OnClick", this, &MultiplayerButtonView::OnClick);
}

void MultiplayerButtonView::Inject(Injector& injector) {
    MainView::Inject(injector);
    injector(requestMultiplayerMatchSignal);
    injector(networkCheck);
}

void MultiplayerButtonView::OnClick() {
    // Asked at every click, as the connection may come and go; without one the popup is shown and
    // no request goes out.
    if (networkCheck->HasInternetConnection())
        requestMultiplayerMatchSignal->Dispatch();
    else
        networkCheck->ShowNoConnectionPopup();
}

void AndroidMultiplayerView::Offer(Operations& operations) {
    GameView::Offer(operations);
    operations("OnQuickMatchClick", this, &AndroidMultiplayerView::OnQuickMatchClick);
    operations("OnInviteClick", this, &AndroidMultiplayerView::OnInviteClick);
    operations("OnWaitingForInviteClick", this, &AndroidMultiplayerView::OnWaitingForInviteClick);
}

void AndroidMultiplayerView::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(multiplayerQuickMatch);
    injector(multiplayerInvite);
    injector(multiplayerWaitForInvite);
}

}  // namespace game
