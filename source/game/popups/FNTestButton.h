/*
 * Lets a click on the button add a modal through the injected modality manager.
 */
#pragma once

#include "game/ui/FNButton.h"
#include "kernel/services/IModalityManager.h"

namespace game {

// Developers' own popup.
class FNTestButton : public FNButton {
public:
    void Inject(Injector& injector) override;

protected:
    void OnButtonClick() override;

private:
    Ref<IModalityManager> m_modality;
};

}  // namespace game
