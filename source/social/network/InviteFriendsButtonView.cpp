/*
 * Invites friends when the player is logged in to the social network, and otherwise starts the
 * login. OnClick doesn't go on to invite after that login, so inviting takes another click.
 */
#include "social/network/InviteFriendsButtonView.h"

#include "engine/ioc/Injector.h"

namespace game {

void InviteFriendsButtonView::Offer(Operations& operations) {
    MainView::Offer(operations);
    operations("OnClick", this, &InviteFriendsButtonView::OnClick);
}

void InviteFriendsButtonView::Inject(Injector& injector) {
    MainView::Inject(injector);
    injector(socialNetwork);
}

void InviteFriendsButtonView::OnClick() {
    if (socialNetwork->IsLoggedIn()) return socialNetwork->InviteFriends();
    Console::Log(
        "InviteFriendsButtonView - User not authenticated to social network, attempting to log in");
    socialNetwork->Login();
}

}  // namespace game
