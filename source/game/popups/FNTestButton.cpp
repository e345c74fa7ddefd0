/*
 * Opens the test popup: a click runs the base behaviour first and then adds a modal handle, which
 * needs m_modality injected beforehand.
 */
#include "game/popups/FNTestButton.h"

#include "engine/ioc/Injector.h"
#include "presentation/modals/AppModalHandle.h"

namespace game {

void FNTestButton::Inject(Injector& injector) {
    FNButton::Inject(injector);
    injector(m_modality);
}

void FNTestButton::OnButtonClick() {
    FNButton::OnButtonClick();
    m_modality->Add(std::make_shared<AppModalHandle>("PhoneMessage/TestPopup"), true, false);
}

}  // namespace game
