#include "presentation/scenes/SceneExit.h"

namespace game {

RoutineFactory SceneExit::ExitSequence() {
    // The exit may be gone when its turn comes.
    const Ref<SceneExit> self = this;
    return [self] { return self ? self->RunExitSequence() : Routine(); };
}

Routine SceneExit::RunExitSequence() {
    active = true;
    done = false;  // the scene may have stayed after an earlier start
    OnActivate();
    while (!done) co_yield NextFrame;
}

}  // namespace game
