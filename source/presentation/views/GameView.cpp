/*
 * Brings a view into its context and starts its listeners once it is there. Registration is tried
 * on creation; a view that finds no contexts by its first frame waits in a routine instead. Each
 * of these paths ends in FinishRegistration, which lets OnRegister run a single time.
 */
#include "presentation/views/GameView.h"

#include "data/models/GameStateModel.h"
#include "engine/ioc/Injector.h"
#include "engine/routine/Routine.h"
#include "kernel/boot/GameApplication.h"
#include "kernel/ioc/IocRoot.h"

namespace game {
namespace {

// The module that holds the contexts, once there is a kernel that has started it.
Ref<IocRoot> FindRoot() {
    if (!GameApplication::Exists()) return nullptr;
    const Ref<IModuleContainer> modules = GameApplication::Instance()->ModuleContainer();
    const Ref<IocRoot> root = modules ? modules->Get<IocRoot>() : nullptr;
    return root && root->context ? root : nullptr;
}

}  // namespace

void GameView::Inject(Injector& injector) {
    injector(startSignal);
    injector(sceneStartSignal);
    injector(gameStateModel);
    injector(logger);
}

void GameView::OnCreate() {
    // Comes before the base's OnCreate, and may achieve nothing if the contexts don't exist yet;
    // OnFirstFrame takes care of that case.
    RegisterView();
    View::OnCreate();
    FinishRegistration();
}

void GameView::OnFirstFrame() {
    if (!IsRegistered() && !Context::Root()) {
        StartRoutine(WaitForContexts());
        return;
    }
    View::OnFirstFrame();
    FinishRegistration();
}

Routine GameView::WaitForContexts() {
    while (!Context::Root()) co_yield NextFrame;
    View::OnFirstFrame();
    FinishRegistration();
}

void GameView::OnDestroy() {
    // A view that never got into a context has no listeners to take back.
    if (IsRegistered()) OnUnRegister();
    View::OnDestroy();
}

void GameView::FinishRegistration() {
    if (!IsRegistered() || m_registerFired) return;
    // Set before the call and not reset on leaving, so OnRegister runs at most once in the life of
    // a view.
    m_registerFired = true;
    OnRegister();
}

void GameView::RegisterView() {
    RegisterWithContextType(ViewType::GameView);
}

void GameView::RegisterWithContextType(ViewType viewType) {
    if (IsRegistered()) return;
    const Ref<IocRoot> root = FindRoot();
    // Silent, since a missing root is normal during start-up. A missing game context further down
    // is logged as an error.
    if (!root) return;
    if (viewType == ViewType::MainView) {
        root->context->AddView(*this);
        return;
    }
    const Ref<GameRoot> gameRoot = root->GameRoot();
    if (gameRoot && gameRoot->context)
        gameRoot->context->AddView(*this);
    else
        Console::Error("Error loading game context, Game Root (the bootstrap) is null");
}

void GameView::OnRegister() {
    AddListeners();
    SetTag();
}

void GameView::SetTag() {
    m_tag = ClassName();
}

void GameView::OnUnRegister() {
    // No part of a context keeps anything of its views, so leaving it takes no more than this.
    SetRegistered(false);
    RemoveListeners();
}

}  // namespace game
