#pragma once

#include "kernel/services/IService.h"

namespace game {

// A receiver of presses of the back key.
class IBackButtonListener {
public:
    virtual ~IBackButtonListener() = default;
    virtual void SubscribeToBackButtonEvent() = 0;
    virtual void UnSubscribeFromBackButtonEvent() = 0;
    // True when the press is handled and nobody else is to be asked.
    virtual bool HandleBackButtonPress() = 0;
};

// The back key: asks its listeners, the last one added first, until one handles the press.
class IBackButtonService : public virtual IService {
public:
    virtual void AddListener(Ref<IBackButtonListener> listener) = 0;
    virtual void RemoveListener(const Ref<IBackButtonListener>& listener) = 0;
    // Leaves the application.
    virtual void DefaultBackButtonAction() = 0;
};

}  // namespace game
