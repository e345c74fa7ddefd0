#pragma once

#include "core/Namespace.h"
#include "engine/routine/Routine.h"

namespace game {

// Runs routines for services that aren't scene components.
class IRoutineRunner {
public:
    virtual ~IRoutineRunner() = default;
    virtual RoutineHandle StartCoroutine(Routine method) = 0;
    virtual void StopCoroutine(RoutineHandle routine) = 0;
};

}  // namespace game
