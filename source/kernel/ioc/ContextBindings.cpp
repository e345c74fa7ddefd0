/*
 * Keeps two process-wide tables of binders, one for each context, and replays them when a context
 * is built. Running leaves the tables as they are, so a context made later gets the same binders
 * until Reset.
 */
#include "kernel/ioc/ContextBindings.h"

#include <map>

#include "engine/device/Guard.h"

namespace game {
namespace {

std::map<MainBindings, std::vector<ContextBindings::Binder>> mainBinders;
std::map<GameBindings, std::vector<ContextBindings::Binder>> gameBinders;

template <class Step>
void RunAll(const std::map<Step, std::vector<ContextBindings::Binder>>& steps, BaseContext& context,
            IGameApplication& kernel) {
    // The map sorts by enum value, so a BindMatch binder runs before a BindStore one even if it
    // was added later. Each binder has its own Guarded call.
    for (const auto& [step, binders] : steps)
        for (const ContextBindings::Binder& binder : binders)
            Guarded("filling a context", [&] { binder(context, kernel); });
}

}  // namespace

void ContextBindings::Add(MainBindings step, Binder binder) {
    mainBinders[step].push_back(std::move(binder));
}

void ContextBindings::Add(GameBindings step, Binder binder) {
    gameBinders[step].push_back(std::move(binder));
}

void ContextBindings::Run(BaseContext& mainContext, IGameApplication& kernel) {
    RunAll(mainBinders, mainContext, kernel);
}

void ContextBindings::RunGame(BaseContext& gameContext, IGameApplication& kernel) {
    RunAll(gameBinders, gameContext, kernel);
}

void ContextBindings::Reset() {
    mainBinders.clear();
    gameBinders.clear();
}

}  // namespace game
