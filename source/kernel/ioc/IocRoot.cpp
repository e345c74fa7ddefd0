/*
 * Builds the main context, then the game's context on a child object, and sends the start signal
 * only at the end of that frame. The task that initialises the module does nothing but complete;
 * the real work waits for StartModule. On destruction each root signals its own context and then
 * removes it.
 */
#include "kernel/ioc/IocRoot.h"

#include "core/logging/CoreLogger.h"
#include "core/tasks/EnumerableAction.h"
#include "engine/routine/Routine.h"
#include "kernel/boot/IGameApplication.h"
#include "kernel/signals/LifecycleSignals.h"
#include "kernel/signals/SceneSignals.h"

namespace game {

void GameRoot::Init(SceneObject& parent) {
    context = &Context::Create<GameContext>(*this);
    GetObject().Persist();
    GetTransform().SetParent(&parent.GetTransform());
}

void GameRoot::OnDestroy() {
    // The context stays null if the object goes before Init has run.
    if (!context) return;
    context->SendOnDestroySignal();
    context->Remove();
}

TaskPtr IocRoot::GetInitializer(IModuleContainer& moduleContainer) {
    // Kept for HookupApplicationEvents, which therefore needs this call first.
    _moduleContainer = &moduleContainer;
    const RoutineFactory nothing = [] { return EnumerableAction::NullAction(); };
    return FromEnumerableAction(nothing);
}

void IocRoot::StartModule() {
    CoreLogger::LogDebug("IocRoot", "StartModule");
    // The constructor runs the main binders, so these bindings exist before GameRoot's context is
    // made.
    context = &Context::Create<game::MainContext>(*this);
    SceneObject& root = SceneObject::Create("GameRoot");
    _gameRoot = &root.AddComponent<game::GameRoot>();
    _gameRoot->Init(GetObject());
    StartRoutine(StartAtFrameEnd());
}

// By then both contexts hold all their bindings.
Routine IocRoot::StartAtFrameEnd() {
    co_yield FrameEnd;
    context->SendStartSignal();
}

// Callers name only S; the argument types are deduced from the event, and S must be able to
// dispatch them. The binding is looked up at each firing, so one added after hooking up still
// counts.
template <class S, class... A>
void IocRoot::Relay(Event<A...>& event) {
    event.Add(this, [this](A... values) {
        InjectionBinder& injections = context->Injections();
        if (injections.GetBinding<S>()) injections.GetInstance<S>()->Dispatch(values...);
    });
}

void IocRoot::HookupApplicationEvents() {
    IApplicationEvents& events =
        GetObject().GetComponentInParent<IGameApplication>()->ApplicationEvents();
    Relay<GamePausedSignal>(events.Paused());
    Relay<GameResumedSignal>(events.Resumed());
    Relay<FocusLostSignal>(events.LostFocus());
    Relay<FocusGainedSignal>(events.GainedFocus());

    const Ref<ISceneManager> scenes = _moduleContainer->ServiceResolver()->Get<ISceneManager>();
    // Without a scene manager only the four application events are relayed.
    if (!scenes) return;
    Relay<SceneTransitionOutStartedSignal>(scenes->TransitionOutStarted());
    Relay<SceneTransitionOutEndedSignal>(scenes->TransitionOutEnded());
    Relay<SceneTransitionInStartedSignal>(scenes->TransitionInStarted());
    Relay<SceneTransitionInEndedSignal>(scenes->TransitionInEnded());
    Relay<SceneLoadStartedSignal>(scenes->SceneLoadStarted());
    Relay<SceneLoadedSignal>(scenes->SceneLoaded());
}

void IocRoot::OnDestroy() {
    TaskFactory::OnDestroy();
    if (!context) return;
    // The signal is looked up through the context, so it goes out before the removal.
    context->SendOnDestroySignal();
    context->Remove();
}

}  // namespace game
