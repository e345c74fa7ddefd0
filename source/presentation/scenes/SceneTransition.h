#pragma once

#include "engine/object/Event.h"
#include "presentation/scenes/SceneExit.h"

namespace game {

// An effect that covers the switch from one scene to the next. Its out phase is an exit step of the
// ending scene; it survives the level load, which starts its in phase, and removes itself after it.
class SceneTransition : public SceneExit {
public:
    enum class Stage { Inactive = 0, Out = 1, Limbo = 2, In = 3, Done = 4 };
    using TransitionEvent = Event<Ref<SceneTransition>>;

    void Describe(Fields& fields) override;
    void OnCreate() override;

    // What every level load does to a running transition; the loader does it in the place of a load
    // that failed, so that no effect stays on the screen.
    void OnLevelLoaded();
    Stage GetStage() const { return m_stage; }

    // Routines that wait for the end of a phase.
    RoutineFactory WaitForFadeout();
    RoutineFactory WaitForFadein();

    TransitionEvent& StartTransitionOut() { return m_startOut; }
    TransitionEvent& EndTransitionOut() { return m_endOut; }
    TransitionEvent& StartTransitionIn() { return m_startIn; }
    TransitionEvent& EndTransitionIn() { return m_endIn; }

    float transitionOutMinimalDuration = 0;
    float transitionInMinimalDuration = 3;

protected:
    void OnActivate() override;
    virtual void OnStartTransitionIn() {}
    virtual void OnEndTransitionIn() {}
    virtual void OnStartTransitionOut() {}
    virtual void OnEndTransitionOut() {}

    // 0 to 1 during the out phase, 1 to 0 during the in phase.
    float progress = 0;

private:
    Routine TransitionOut();
    Routine TransitionIn();
    void HandleOut(double elapsedTime);
    void HandleIn(double elapsedTime);

    TransitionEvent m_startIn, m_endIn, m_startOut, m_endOut;
    Stage m_stage = Stage::Inactive;
    bool m_outDone = false;
    bool m_inDone = false;
};

}  // namespace game
