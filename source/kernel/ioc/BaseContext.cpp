/*
 * Looks each signal up in the context's own injections at the moment of sending, and skips the
 * dispatch when none comes back.
 */
#include "kernel/ioc/BaseContext.h"

#include "kernel/signals/LifecycleSignals.h"

namespace game {

void BaseContext::SendStartSignal() {
    if (const auto signal = Injections().GetInstance<StartSignal>()) signal->Dispatch();
}

void BaseContext::SendOnDestroySignal() {
    if (const auto signal = Injections().GetInstance<OnDestroySignal>()) signal->Dispatch();
}

}  // namespace game
