/*
 * Hands a new handle for the settings modal to the modality manager, which Inject has to supply
 * before Execute dereferences it.
 */
#include "presentation/modals/OpenSettingCommand.h"

#include "core/logging/CoreLogger.h"
#include "engine/ioc/Injector.h"
#include "presentation/modals/AppModalHandle.h"

namespace game {

void OpenSettingCommand::Inject(Injector& injector) {
    injector(modalityManager);
}

void OpenSettingCommand::Execute() {
    CoreLogger::LogDebug("OpenSettingCommand", "Execute");
    modalityManager->Add(std::make_shared<AppModalHandle>("GamePopups/SettingsModal"), true, false);
}

}  // namespace game
