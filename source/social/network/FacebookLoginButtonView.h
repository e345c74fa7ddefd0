#pragma once

#include "engine/object/Operations.h"
#include "online/client/SocialConnectData.h"
#include "presentation/views/GameView.h"
#include "social/accounts/SocialStateModel.h"
#include "social/network/ISocialNetworkService.h"

namespace game {

// A button that asks the player to log in to the social network.
class FacebookLoginButtonView : public MainView {
public:
    void Describe(Fields& fields) override;
    void Offer(Operations& operations) override;
    void Inject(Injector& injector) override;

    void Login();
    void OnLogin(SocialNetwork) { UpdateUIAfterLogin(); }
    void RefreshUI();
    // Whether the account there is also the one that the game server knows.
    bool IsLoggedInAndVerified() const;

    bool HideAfterLogin = true;
    bool DisableAfterLogin = false;

protected:
    void OnRegister() override;
    virtual void UpdateUIBeforeLogin() {}
    virtual void UpdateUIAfterLogin();

private:
    Ref<ISocialNetworkService> socialNetwork;
    Ref<SocialStateModel> socialStateModel;
    bool _isLoggedIn = false;
};

}  // namespace game
