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

// Knows what the account's network is called. Nothing is to be done at this time.
class HandleSocialServerVerificationCompleteCommand : public Command {
public:
    void Inject(Injector& injector) override { injector(socialNetwork); }
    void Execute() override {}
    std::string GetSocialNetworkName() const;

private:
    SocialNetwork socialNetwork = SocialNetwork::NoNetwork;
};

class OnSocialNetworkInitCommand : public Command {
public:
    void Execute() override {}
};

}  // namespace game
