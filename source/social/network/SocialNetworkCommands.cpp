/*
 * Handles what comes back from the social network. After a login, the account's details are
 * gathered and passed to the social sync; the result of an app request goes into a dialog. Inject
 * has to run first, as it fills in not only the services but also the values of the event, such as
 * isLoggedIn and result.
 */
#include "social/network/SocialNetworkCommands.h"

#include "core/logging/LoggerModules.h"
#include "core/utilities/TextOf.h"
#include "engine/ioc/Injector.h"
#include "presentation/modals/GeneralDialogData.h"

namespace game {

void SocialNetworkAuthenticateCommand::Inject(Injector& injector) {
    injector(socialNetworkService);
    injector(socialSync);
    injector(socialStateModel);
    injector(isLoggedIn);
}

void SocialNetworkAuthenticateCommand::Execute() {
    CoreLogger::LogDebug(LoggerModules::SocialServices, "Execute IsLoggedIn " + TextOf(isLoggedIn));
    // Cleared before the check, so that a login that failed ends the waiting too.
    SocialStateModel::SetWaitingForSocialLogin(false);
    if (!isLoggedIn) return;
    SocialConnectData account;
    account.network = SocialNetwork::Facebook;
    account.email = socialNetworkService->Email();
    account.photoUrl = socialNetworkService->PhotoUrl();
    account.userName = socialNetworkService->UserName();
    account.userId = socialNetworkService->UserId();
    account.userToken = socialNetworkService->UserToken();
    account.initiatedByUser = true;
    socialSync->ConnectToNetwork(account);
}

void SocialNetworkUserEmailReadyCommand::Inject(Injector& injector) {
    injector(socialStateModel);
    injector(email);
}

void SocialNetworkAppRequestResultCommand::Inject(Injector& injector) {
    injector(generalDialog);
    injector(actionSucceed);
    injector(result);
}

void SocialNetworkAppRequestResultCommand::ShowAppRequestDialog() {
    GeneralDialogData data;
    data.title = "Notification";
    data.message = result;
    generalDialog->Show(data, true, false, false);
}

std::string HandleSocialServerVerificationCompleteCommand::GetSocialNetworkName() const {
    switch (socialNetwork) {
        case SocialNetwork::Facebook:
            return "facebook";
        case SocialNetwork::GameCenter:
            return "Game Center";
        case SocialNetwork::PlayServices:
            return "Google Play";
        // Any value other than the three above ends here, so the text is never empty.
        default:
            return "No Network";
    }
}

}  // namespace game
