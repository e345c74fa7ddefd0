/*
 * Builds the facade over the variant that MakeVariant picks and forwards to it once the SDK has
 * started. Before that OnResume answers ALCRS_NONE and SetConfigParams drops its values, so they
 * have to be set again after the start.
 */
#include "publishing/sdk/DravoAppLifeCycleManager.h"

#include "publishing/sdk/AppLifeCycleVariants.h"

namespace game {

DravoAppLifeCycleManager::DravoAppLifeCycleManager(const Ref<IDravoServiceManager>& sm)
    : DravoFacade(
          MakeVariant<AndroidDravoAppLifeCycleManager, IphoneDravoAppLifeCycleManager,
                      EngineEditorDravoAppLifeCycleManager>(sm, "DravoAppLifeCycleManager")),
      _sm(sm) {}

AppLifeCycleResumeState DravoAppLifeCycleManager::OnResume() {
    return HasStarted() ? _impl->OnResume() : AppLifeCycleResumeState::ALCRS_NONE;
}

void DravoAppLifeCycleManager::SetConfigParams(std::int64_t sessionTime, std::int64_t restartTime,
                                               std::int64_t dravoReadyTimeout) {
    if (HasStarted()) _impl->SetConfigParams(sessionTime, restartTime, dravoReadyTimeout);
}

}  // namespace game
