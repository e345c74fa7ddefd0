#include "kernel/ioc/BaseContext.h"

#include "kernel/signals/LifecycleSignals.h"

namespace game {

void BaseContext::SendStartSignal() {
    Injections().GetInstance<StartSignal>()->Dispatch();
}

void BaseContext::SendOnDestroySignal() {
    Injections().GetInstance<OnDestroySignal>()->Dispatch();
}

}  // namespace game
