#include "kernel/ioc/IocRoot.h"

#include "core/logging/CoreLogger.h"
#include "core/tasks/EnumerableAction.h"
#include "engine/routine/Routine.h"

namespace game {

void GameRoot::Init(SceneObject& parent) {
    context = &Context::Create<GameContext>(*this);
    GetObject().Persist();
    GetTransform().SetParent(&parent.GetTransform());
}

void GameRoot::OnDestroy() {
    if (!context) return;
    context->SendOnDestroySignal();
    context->Remove();
}

TaskPtr IocRoot::GetInitializer(IModuleContainer& moduleContainer) {
    m_moduleContainer = &moduleContainer;
    const RoutineFactory nothing = [] { return EnumerableAction::NullAction(); };
    return FromEnumerableAction(nothing);
}

void IocRoot::StartModule() {
    CoreLogger::LogDebug("IocRoot", "StartModule");
    context = &Context::Create<game::MainContext>(*this);
    SceneObject& root = SceneObject::Create("GameRoot");
    m_gameRoot = &root.AddComponent<game::GameRoot>();
    m_gameRoot->Init(GetObject());
    StartRoutine(StartAtFrameEnd());
}

// By then both contexts hold all their bindings.
Routine IocRoot::StartAtFrameEnd() {
    co_yield FrameEnd;
    context->SendStartSignal();
}

void IocRoot::OnDestroy() {
    TaskFactory::OnDestroy();
    if (!context) return;
    context->SendOnDestroySignal();
    context->Remove();
}

}  // namespace game
