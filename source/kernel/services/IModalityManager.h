#pragma once

#include <memory>
#include <string>

#include "kernel/services/IService.h"

namespace engine {
class SceneObject;
}

namespace game {

// What lies behind a modal: a mask that catches taps, one that also closes the modal, or nothing.
enum class IModalMaskType { Masked = 0, CloseOnOutSideTap = 1, NonMasked = 2 };

class IModalHandle;
using ModalHandlePtr = std::shared_ptr<IModalHandle>;

// One modal to show: a screen element above the game.
class IModalHandle {
public:
    virtual ~IModalHandle() = default;

    // When it has finished closing, or at once when its view can't be made.
    virtual Event<ModalHandlePtr>& CloseCompleteEvent() = 0;
    // Just before the view starts to open, and when it has finished closing.
    virtual Event<>& OpenHandlerEvent() = 0;
    virtual Event<>& CloseHandlerEvent() = 0;
    virtual IModalMaskType MaskType() const = 0;
    virtual void SetMaskType(IModalMaskType maskType) = 0;
    // Where the view is placed.
    virtual Ref<SceneObject> Parent() const = 0;
    virtual void SetParent(Ref<SceneObject> parent) = 0;
    virtual std::string Name() const = 0;

    virtual void Open() = 0;
    virtual void Close() = 0;
    virtual void MoveToBackground() = 0;
    virtual void RetunToForeground() = 0;
    virtual void Destroy() = 0;
};

// Shows modals one at a time.
class IModalityManager : public virtual IService {
public:
    // Overriding: a modal that is open makes room at once. Stacking: it waits in the background,
    // and returns later. Gives the same handle.
    virtual ModalHandlePtr Add(ModalHandlePtr handle, bool isOverriding, bool isStacking) = 0;
    virtual bool IsModalPresent() const = 0;
    virtual std::string ModalName() const = 0;
    virtual void CloseAllModals() = 0;
};

struct GeneralDialogData;

// Shows the general dialog: a title, a message and some buttons.
class IGeneralDialogService : public virtual IService {
public:
    virtual ModalHandlePtr Show(const GeneralDialogData& data, bool isOverriding,
                                bool isCloseOnOutSideTap, bool stacking) = 0;
};

}  // namespace game
