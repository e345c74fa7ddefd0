/*
 * Fills the four services that the debug panel's calls are passed on to.
 */
#include "social/accounts/DebugServices.h"

#include "engine/ioc/Injector.h"

namespace game {

void DebugServices::Inject(Injector& injector) {
    injector(serverTime);
    injector(networkCheck);
    injector(socialSync);
    injector(socialService);
}

}  // namespace game
