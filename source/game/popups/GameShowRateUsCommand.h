#pragma once

#include "engine/ioc/Command.h"
#include "kernel/services/IModalityManager.h"
#include "kernel/services/IRateUsService.h"

namespace game {

class GameMainController;

// Asks for a rating, unless the player doesn't want to be asked.
class GameShowRateUsCommand : public Command {
public:
    void Inject(Injector& injector) override;
    void Execute() override;

private:
    Ref<IModalityManager> m_modality;
    Ref<IRateUsService> m_rateUs;
    Ref<GameMainController> m_MainController;
};

}  // namespace game
