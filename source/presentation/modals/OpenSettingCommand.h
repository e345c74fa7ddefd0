#pragma once

#include "engine/ioc/Command.h"
#include "kernel/services/IModalityManager.h"

namespace game {

// Opens the settings over whatever modal is open.
class OpenSettingCommand : public Command {
public:
    void Inject(Injector& injector) override;
    void Execute() override;

private:
    Ref<IModalityManager> modalityManager;
};

}  // namespace game
