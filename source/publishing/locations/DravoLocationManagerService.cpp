/*
 * Picks the service for the platform and wraps its Show in the hub's bookkeeping. The show is
 * announced and the music held before the platform is asked, and both are taken back if it refuses
 * or throws.
 */
#include "publishing/locations/DravoLocationManagerService.h"

#include "publishing/locations/LocationManagerVariants.h"
#include "publishing/sdk/DravoEventSystem.h"

namespace game {

DravoLocationManagerService::DravoLocationManagerService(const Ref<IDravoServiceManager>& manager)
    : DravoFacade(MakeVariant<AndroidDravoLocationManagerService, IphoneDravoLocationManagerService,
                              EngineEditorDravoLocationManagerService>(
          manager, "DravoLocationManagerService")) {}

std::int64_t DravoLocationManagerService::Show(const std::string& location) {
    const auto hub = DravoEventSystem::Instance();
    if (!hub) return 0;  // nobody would hear of its end
    const std::int64_t status = LocationStatus(location);
    const auto holdMusic = [&](bool pause) {
        hub->PauseGameMusicEventNotification(status, pause,
                                             DravoEventSystem::MUSIC_PAUSE_CALLER_LOC_MGR);
    };
    // Has to come before the platform's Show, within which the content may already begin.
    const bool isFirst = hub->ExpectShowOf(location, status);
    const auto withdraw = [&] {
        // If the location was already expected, the entry belongs to an earlier request and must
        // outlive this one's refusal.
        if (isFirst) hub->WithdrawShowOf(location);
        holdMusic(false);
    };
    holdMusic(true);
    std::int64_t attributes = 0;
    try {
        attributes = _impl->Show(location);
    } catch (...) {
        withdraw();
        throw;
    }
    if (attributes == 0) withdraw();
    return attributes;
}

}  // namespace game
