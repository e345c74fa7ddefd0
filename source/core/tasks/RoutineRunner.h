#pragma once

#include "core/tasks/IRoutineRunner.h"
#include "engine/object/Component.h"

namespace game {

// Hosts routines.
class RoutineRunnerBehaviour : public Component {};

// Runs routines on a component of its context's scene object, for as long as that lives.
class RoutineRunner : public Object, public IRoutineRunner {
public:
    void Inject(Injector& injector) override;
    void OnInjected() override;

    RoutineHandle StartCoroutine(Routine method) override;
    void StopCoroutine(RoutineHandle routine) override;

private:
    Ref<SceneObject> contextView;
    Ref<RoutineRunnerBehaviour> m_behaviour;
};

}  // namespace game
