#include "presentation/scenes/SceneExit.h"

namespace game {

RoutineFactory SceneExit::ExitSequence() {
    // The exit may be gone when its turn comes.
    const Ref<SceneExit> self = this;
    return [self] { return self ? self->RunExitSequence() : Routine(); };
}

Routine SceneExit::RunExitSequence() {
    active = true;
    OnActivate();
    while (!done) co_yield NextFrame;
}

}  // namespace game
