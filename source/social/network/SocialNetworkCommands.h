#pragma once

#include <string>

#include "engine/ioc/Command.h"
#include "kernel/services/IModalityManager.h"
#include "social/accounts/SocialStateModel.h"
#include "social/accounts/SocialSync.h"
#include "social/network/ISocialNetworkService.h"

// What the signals of a social network set off.
namespace game {

// Links the account that has logged in to the player on the game server.
class SocialNetworkAuthenticateCommand : public Command {
public:
    void Inject(Injector& injector) override;
    void Execute() override;

private:
    Ref<ISocialNetworkService> socialNetworkService;
    Ref<SocialSync> socialSync;
    Ref<SocialStateModel> socialStateModel;
    bool isLoggedIn = false;
};

// Keeps the account's mail address.
class SocialNetworkUserEmailReadyCommand : public Command {
public:
    void Inject(Injector& injector) override;
    void Execute() override { socialStateModel->SetEmail(email); }

private:
    Ref<SocialStateModel> socialStateModel;
    std::string email;
};

// Can tell the player how a request to friends went; by itself it doesn't.
class SocialNetworkAppRequestResultCommand : public Command {
public:
    void Inject(Injector& injector) override;
    void Execute() override {}
    void ShowAppRequestDialog();

private:
    Ref<IGeneralDialogService> generalDialog;
    bool actionSucceed = false;
    std::string result;
};

// Knows what the account's network is called. A game that lets the player wait for the log-in, or
// wants to tell her about it, does so in a subclass.
class HandleSocialServerVerificationCompleteCommand : public Command {
public:
    void Inject(Injector& injector) override { injector(socialNetwork); }
    void Execute() override {
        RemoveLoadingDialog();
        ShowConnectedDialog();
    }
    std::string GetSocialNetworkName() const;

protected:
    // Of the texts of that dialog; there are none here.
    static constexpr const char* CONNECTED_DIALOG_TITLE_KEY = "";
    static constexpr const char* CONNECTED_DIALOG_MESSAGE_KEY = "";

    virtual void RemoveLoadingDialog() {}
    virtual void ShowConnectedDialog() {}

private:
    SocialNetwork socialNetwork = SocialNetwork::NoNetwork;
};

class OnSocialNetworkInitCommand : public Command {
public:
    void Execute() override {}
};

}  // namespace game
