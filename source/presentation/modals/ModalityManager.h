#pragma once

#include <vector>

#include "kernel/services/ComponentService.h"
#include "kernel/services/IModalityManager.h"
#include "presentation/modals/ModalsCanvas.h"

namespace game {

// Keeps one modal in the foreground. Another one waits for its end, or takes its place until it
// closes itself; then the last one that was pushed away returns, and after those the waiting ones
// open in their order. Any call on a modal may end it inside the call, so nothing here relies on
// what was current before one.
class ModalityManager : public ComponentService, public IModalityManager {
public:
    Routine InitService(IServiceResolver& resolver) override;

    ModalHandlePtr Add(ModalHandlePtr handle, bool isOverriding, bool isStacking) override;
    bool IsModalPresent() const override { return !!_current; }
    std::string ModalName() const override { return _current ? _current->Name() : ""; }
    void CloseAllModals() override;

private:
    bool IsHeld(const ModalHandlePtr& handle) const;
    void SendCurrentToBackground();
    void OpenModal(const ModalHandlePtr& handle);
    void OnCloseComplete(ModalHandlePtr closedHandle);
    void OnMaskClick();

    std::vector<ModalHandlePtr> _queueModals;      // never opened yet
    std::vector<ModalHandlePtr> _sustainedModals;  // the last one returns first
    ModalHandlePtr _current;
    Ref<IModalsCanvas> _modalsCanvas;
    Ref<SceneObject> _modalsParent;
};

}  // namespace game
