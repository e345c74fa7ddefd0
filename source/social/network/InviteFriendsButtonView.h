#pragma once

#include "engine/object/Operations.h"
#include "presentation/views/GameView.h"
#include "social/network/ISocialNetworkService.h"

namespace game {

// A button that invites friends from the social network, after logging in there.
class InviteFriendsButtonView : public MainView {
public:
    void Offer(Operations& operations) override;
    void Inject(Injector& injector) override;

    void OnClick();

private:
    Ref<ISocialNetworkService> socialNetwork;
};

}  // namespace game
