/*
 * Lets the general dialog treat its buttons alike, whatever a click does. They are shared through
 * pointers to the base class, whose Dispatch does nothing, while the subclasses run a handler or
 * send a signal from it. The values for a signal are kept in the button until the click.
 */
#pragma once

#include <memory>
#include <string>
#include <tuple>

#include "core/Namespace.h"
#include "engine/ioc/Signal.h"

namespace game {

// A button of the general dialog: its caption, and what a click does before the dialog closes.
class BasicDialogButtonData {
public:
    explicit BasicDialogButtonData(std::string text = "Caption") : caption(std::move(text)) {}
    virtual ~BasicDialogButtonData() = default;
    virtual void Dispatch() {}

    std::string caption;
};
using DialogButtonPtr = std::shared_ptr<BasicDialogButtonData>;

class DialogButtonData : public BasicDialogButtonData {
public:
    DialogButtonData() = default;
    DialogButtonData(std::string text, Handler<> action)
        : BasicDialogButtonData(std::move(text)), dispatchAction(std::move(action)) {}
    void Dispatch() override { dispatchAction(); }

    Handler<> dispatchAction;
};

// Dispatches a signal with the given values.
template <class... A>
class SignalDialogButtonData : public BasicDialogButtonData {
public:
    SignalDialogButtonData() = default;
    SignalDialogButtonData(std::string text, Ref<Signal<A...>> toDispatch, A... values)
        : BasicDialogButtonData(std::move(text)),
          signal(std::move(toDispatch)),
          args(std::move(values)...) {}
    void Dispatch() override {
        // Unpacks the tuple into separate arguments. Without a signal the click does nothing.
        if (signal) std::apply([this](const auto&... value) { signal->Dispatch(value...); }, args);
    }

    Ref<Signal<A...>> signal;
    // Decayed, so the button owns its values: for a Signal<const std::string&> it keeps a
    // std::string, not a reference to the caller's.
    std::tuple<std::decay_t<A>...> args;
};

}  // namespace game
