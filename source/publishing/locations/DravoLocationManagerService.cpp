#include "publishing/locations/DravoLocationManagerService.h"

#include "publishing/locations/LocationManagerVariants.h"
#include "publishing/sdk/DravoEventSystem.h"

namespace game {

DravoLocationManagerService::DravoLocationManagerService(const Ref<IDravoServiceManager>& manager)
    : DravoFacade(MakeVariant<AndroidDravoLocationManagerService, IphoneDravoLocationManagerService,
                              EngineEditorDravoLocationManagerService>(
          manager, "DravoLocationManagerService")) {}

std::int64_t DravoLocationManagerService::Show(const std::string& location) {
    const std::int64_t status = LocationStatus(location);
    const auto holdMusic = [status](bool pause) {
        if (const auto hub = DravoEventSystem::Instance())
            hub->PauseGameMusicEventNotification(status, pause,
                                                 DravoEventSystem::MUSIC_PAUSE_CALLER_LOC_MGR);
    };
    holdMusic(true);
    std::int64_t attributes = 0;
    try {
        attributes = _impl->Show(location);
    } catch (...) {
        holdMusic(false);
        throw;
    }
    const auto hub = DravoEventSystem::Instance();
    if (attributes == 0)
        holdMusic(false);
    else if (hub)
        hub->ExpectEndOf(location, attributes);
    return attributes;
}

}  // namespace game
