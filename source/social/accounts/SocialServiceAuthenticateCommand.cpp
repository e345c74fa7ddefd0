/*
 * Takes the id of the platform's signed-in account and hands it to SocialSync, which does the
 * linking in a routine of its own. Execute is therefore over before the link is made.
 */
#include "social/accounts/SocialServiceAuthenticateCommand.h"

#include "core/logging/CoreLogger.h"
#include "core/utilities/TextOf.h"
#include "engine/device/Application.h"
#include "engine/ioc/Injector.h"

namespace game {

void SocialServiceAuthenticateCommand::Inject(Injector& injector) {
    injector(socialService);
    injector(socialSync);
}

void SocialServiceAuthenticateCommand::Execute() {
    const bool isSignedIn = socialService->IsAuthenticated();
    CoreLogger::LogDebug("SocialServiceAuthenticateCommand",
                         "Execute IsAuthenticated:" + TextOf(isSignedIn));
    if (!isSignedIn) return;
    SocialConnectData account;
    account.userId = socialService->SocialId();
    // Anything but Android counts as Game Center. The network decides which id of the player's
    // state is compared and stored.
    account.network = Application::Facts().platform == Platform::Android
                          ? SocialNetwork::PlayServices
                          : SocialNetwork::GameCenter;
    socialSync->ConnectToNetwork(account);
}

}  // namespace game
