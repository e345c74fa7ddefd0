#pragma once

#include <functional>
#include <memory>
#include <string>

#include "core/Namespace.h"
#include "engine/object/Event.h"
#include "engine/routine/Routine.h"

namespace game {

// Makes a new routine at every call.
using RoutineFactory = std::function<Routine()>;

// A piece of stepwise work that can be run any number of times.
class IEnumerableAction {
public:
    virtual ~IEnumerableAction() = default;
    // A new routine.
    virtual Routine Run() = 0;
    // How far the work is after that many steps.
    virtual float EstimateProgress(int iteration) const = 0;
    virtual const std::string& Name() const = 0;
};
using ActionPtr = std::shared_ptr<IEnumerableAction>;

// One that announces a result whenever one of its routines ends.
template <class T>
class IEnumerableActionOf : public IEnumerableAction {
public:
    using IEnumerableAction::Run;
    virtual Event<const T&>& ResultSet() = 0;
    // The handler stays for later runs.
    virtual Routine Run(Handler<const T&> handler) = 0;
};
template <class T>
using ActionPtrOf = std::shared_ptr<IEnumerableActionOf<T>>;

}  // namespace game
