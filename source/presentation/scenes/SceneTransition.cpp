/*
 * Runs a scene switch as two routines with a level load between them. Activation starts the out
 * routine, and the load event starts the in routine, cutting the out routine short if it is still
 * running. Both sides share m_stage, which moves from Inactive through Out, Limbo and In to Done,
 * while m_outDone and m_inDone are what the waiting routines poll. Subclasses read progress and
 * the stage, and add their effect in the start and end hooks.
 */
#include "presentation/scenes/SceneTransition.h"

#include <algorithm>

#include "core/logging/CoreLogger.h"
#include "core/logging/Debugger.h"
#include "core/logging/ModuleLog.h"
#include "core/tasks/EnumerableAction.h"
#include "engine/object/Levels.h"
#include "engine/routine/Clock.h"

namespace game {
namespace {

const ModuleLog Log(LoggerModules::SceneManager);

// A duration of zero or less counts as complete, which also avoids the division. After 1.5 of 3
// seconds the share is 0.5.
float Share(double elapsed, float duration) {
    return duration > 0 ? std::clamp(static_cast<float>(elapsed) / duration, 0.0f, 1.0f) : 1.0f;
}

// A phase is over a little early, like all waits: a sum of frame times may fall short of it.
bool GoesOn(double elapsed, float duration) {
    // With a duration of 3 the phase ends from about 2.999 on, and with 0 it ends before its first
    // step.
    return elapsed + 0.001 < duration;
}

}  // namespace

void SceneTransition::Describe(Fields& fields) {
    SceneExit::Describe(fields);
    fields("transitionOutMinimalDuration", transitionOutMinimalDuration);
    fields("transitionInMinimalDuration", transitionInMinimalDuration);
}

void SceneTransition::OnCreate() {
    // The listener is there from creation on, so loads before activation arrive too; OnLevelLoaded
    // drops them by the stage.
    Levels::Loaded().Add(this, [this](int, const std::string&) { OnLevelLoaded(); });
}

void SceneTransition::OnActivate() {
    Debugger::Assert(m_stage == Stage::Inactive, "Activated twice!");
    Log.Debug("{} activated!", GetName());
    GetObject().Persist();
    // The stage has to be Out before the routine starts, since its loop runs only in that stage.
    m_stage = Stage::Out;
    StartRoutine(TransitionOut(), "TransitionOut");
}

void SceneTransition::HandleOut(double elapsedTime) {
    progress = Share(elapsedTime, transitionOutMinimalDuration);
}

void SceneTransition::HandleIn(double elapsedTime) {
    progress = 1 - Share(elapsedTime, transitionInMinimalDuration);
}

Routine SceneTransition::TransitionOut() {
    Log.Info("starting transition out...");
    m_startOut.Invoke(this);
    OnStartTransitionOut();
    const double start = Clock::Time();
    double elapsed = 0;
    while (GoesOn(elapsed, transitionOutMinimalDuration) && m_stage == Stage::Out) {
        HandleOut(elapsed);
        co_yield NextFrame;
        elapsed = Clock::Time() - start;
    }
    Log.Info("{}", m_stage == Stage::Out ? "breaking from transition out - timeout..."
                                         : "breaking from transition out - stage changed...");
    m_stage = Stage::Limbo;
    Log.Info("ending transition out...");
    m_endOut.Invoke(this);
    OnEndTransitionOut();
    Log.Info("transition out ended");
    // At the top it survives the coming level load by itself.
    GetTransform().SetParent(nullptr);
    // This releases WaitForFadeout one frame before done is set. A load that arrives in that frame
    // leaves this routine running, so done is still set.
    m_outDone = true;
    co_yield NextFrame;
    done = true;
}

void SceneTransition::OnLevelLoaded() {
    Log.Info("Received Level Loaded event - stopping fade out if still running");
    // Only a running or finished out phase leads into the in phase. A further load during In or
    // Done does not start it again.
    if (m_stage != Stage::Out && m_stage != Stage::Limbo) return;
    m_stage = Stage::In;
    // The load came before the out phase was over. The rest of that routine is replaced here:
    // waiters are released and the object moves to the top.
    if (!m_outDone) {
        StopRoutine("TransitionOut");
        m_outDone = true;
        GetTransform().SetParent(nullptr);
    }
    StartRoutine(TransitionIn(), "TransitionIn");
}

Routine SceneTransition::TransitionIn() {
    Log.Info("staring transition in...");
    m_startIn.Invoke(this);
    OnStartTransitionIn();
    Log.Info("transition in started");
    const double start = Clock::Time();
    double elapsed = 0;
    while (GoesOn(elapsed, transitionInMinimalDuration)) {
        HandleIn(elapsed);
        co_yield NextFrame;
        elapsed = Clock::Time() - start;
    }
    // Set before the end event and hook, so that listeners already find the stage Done.
    m_stage = Stage::Done;
    Log.Info("ending transition in...");
    m_endIn.Invoke(this);
    OnEndTransitionIn();
    Log.Info("transition in ended");
    m_inDone = true;
    // The frame between m_inDone and the removal lets waiting routines see the flag.
    co_yield NextFrame;
    GetObject().Destroy();
}

// The wait also ends when the transition itself is gone, so a waiter is not held up by a destroyed
// object.
RoutineFactory SceneTransition::WaitForFadeout() {
    const Ref<SceneTransition> self = this;
    return [self] {
        return EnumerableAction::WaitForPredicate([self] { return !self || self->m_outDone; }, -1);
    };
}

RoutineFactory SceneTransition::WaitForFadein() {
    const Ref<SceneTransition> self = this;
    return [self] {
        return EnumerableAction::WaitForPredicate([self] { return !self || self->m_inDone; }, -1);
    };
}

}  // namespace game
