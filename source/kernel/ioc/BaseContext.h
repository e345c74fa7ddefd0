#pragma once

#include "core/Namespace.h"
#include "engine/ioc/Context.h"

namespace game {

// What both contexts of the application have in common.
class BaseContext : public Context {
public:
    using Context::Context;

    // Dispatch the context's own signal, else the one that all share.
    void SendStartSignal();
    void SendOnDestroySignal();
};

// Binds a key anew, in the place of what others made visible to this binder.
template <class T>
Binding& ReBind(InjectionBinder& binder) {
    if (binder.GetBinding<T>()) binder.UnbindCrossContext<T>();
    return binder.Bind<T>();
}

// The signal's command binding, so that commands can be added from several places.
template <class T>
CommandBinding& SafeBind(CommandBinder& binder) {
    CommandBinding* existing = binder.GetBinding<T>();
    return existing ? *existing : binder.Bind<T>();
}

// S as a singleton of this context, and the interface T as a new S for each who asks, anywhere.
template <class T, class S>
void Wire(InjectionBinder& binder) {
    binder.Bind<S>().ToSingleton();
    ReBind<T>(binder).template To<S>().CrossContext();
}

// The most frequent form: a class as a singleton of itself, for all contexts or for this one.
template <class... T>
void BindShared(InjectionBinder& binder) {
    (binder.Bind<T>().ToSingleton().CrossContext(), ...);
}
template <class... T>
void BindLocal(InjectionBinder& binder) {
    (binder.Bind<T>().ToSingleton(), ...);
}

// An object that exists already, or none, for all contexts.
template <class T>
void BindValue(InjectionBinder& binder, const Ref<T>& value) {
    binder.Bind<T>().ToValue(value.template As<Object>()).CrossContext();
}

}  // namespace game
