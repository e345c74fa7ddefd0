/*
 * Wraps the dialog's data in a modal handle and leaves queueing, opening and closing to the
 * modality manager.
 */
#include "presentation/modals/GeneralDialogService.h"

#include "presentation/modals/AppModalHandle.h"
#include "presentation/modals/GeneralDialogData.h"

namespace game {

Routine GeneralDialogService::InitService(IServiceResolver& resolver) {
    _modalityManager = resolver.Get<IModalityManager>();
    co_return;
}

// The handle keeps its own copy of the data, though the buttons in it stay shared with the caller.
ModalHandlePtr GeneralDialogService::Show(const GeneralDialogData& data, bool isOverriding,
                                          bool isCloseOnOutSideTap, bool stacking) {
    const auto handle =
        std::make_shared<AppModalHandleOf<GeneralDialogData>>("GamePopups/GenericDialog", data);
    // Set before Add, which reads it to decide about the mask.
    handle->SetMaskType(isCloseOnOutSideTap ? IModalMaskType::CloseOnOutSideTap
                                            : IModalMaskType::Masked);
    return _modalityManager->Add(handle, isOverriding, stacking);
}

}  // namespace game
