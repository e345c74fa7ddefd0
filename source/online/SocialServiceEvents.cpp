/*
 * Hands one sign-in result of the social service on as a signal of the game, at once if the player
 * is signed in already, otherwise when the service reports it.
 */
#include "online/SocialServiceEvents.h"

#include "core/logging/CoreLogger.h"
#include "core/utilities/TextOf.h"
#include "engine/ioc/Injector.h"

namespace game {

void SocialServiceEvents::Inject(Injector& injector) {
    injector(authenticateSignal);
    injector(socialService);
}

void SocialServiceEvents::Init() {
    if (socialService->IsAuthenticated())
        OnAuthenticate(true);
    else
        socialService->onAuthenticateEvent().Add(this, &SocialServiceEvents::OnAuthenticate);
}

void SocialServiceEvents::OnAuthenticate(bool result) {
    CoreLogger::LogDebug("SocialServiceEvents", "OnAuthenticate " + TextOf(result));
    // The listener goes after the first result, even a failed one, so a later attempt is not
    // passed on from here.
    socialService->onAuthenticateEvent().Remove(this, &SocialServiceEvents::OnAuthenticate);
    authenticateSignal->Dispatch(result, socialService->SocialId());
}

}  // namespace game
