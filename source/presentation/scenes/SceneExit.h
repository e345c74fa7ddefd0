#pragma once

#include "engine/object/Component.h"
#include "engine/routine/Routine.h"
#include "kernel/boot/IGameApplication.h"

namespace game {

// The base of steps that a scene takes before it ends. A subclass sets done when its work is over.
class SceneExit : public Component, public ISceneExit {
public:
    RoutineFactory ExitSequence() override;

protected:
    virtual Routine RunExitSequence();
    // The work begins.
    virtual void OnActivate() {}

    bool active = false;
    bool done = false;
};

// A step that a scene waits for before it counts as started.
class ISceneEntry {
public:
    virtual ~ISceneEntry() = default;
    virtual bool Done() const = 0;
};

class SceneEntry : public Component, public ISceneEntry {
public:
    bool Done() const override { return done; }

protected:
    bool done = false;
    bool active = false;
};

}  // namespace game
