/*
 * Shows the rating popup through the main controller if the rating service is there and agrees;
 * otherwise Execute does nothing.
 */
#include "game/popups/GameShowRateUsCommand.h"

#include "engine/ioc/Injector.h"
#include "game/scenes/GameMainController.h"

namespace game {

void GameShowRateUsCommand::Inject(Injector& injector) {
    injector(m_modality);
    injector(m_rateUs);
    injector(m_MainController);
}

void GameShowRateUsCommand::Execute() {
    if (m_rateUs && m_rateUs->ShouldShowRateUs()) m_MainController->ShowPopup("RateUsPopup");
}

}  // namespace game
