/*
 * Offers other code one call that shows the general dialog and returns the handle of its modal.
 */
#pragma once

#include "kernel/services/ComponentService.h"
#include "kernel/services/IModalityManager.h"

namespace game {

// Shows the general dialog as a modal.
class GeneralDialogService : public ComponentService, public IGeneralDialogService {
public:
    Routine InitService(IServiceResolver& resolver) override;

    ModalHandlePtr Show(const GeneralDialogData& data, bool isOverriding, bool isCloseOnOutSideTap,
                        bool stacking) override;

private:
    // Fetched by InitService, which has to run before Show, as Show uses it unchecked.
    Ref<IModalityManager> _modalityManager;
};

}  // namespace game
