#pragma once

#include <functional>
#include <string>
#include <vector>

#include "kernel/ioc/BaseContext.h"

namespace game {

class IGameApplication;

// The steps in which the application's context is filled, in their fixed order.
enum class MainBindings {
    BindLifeCycle,
    BindSceneManager,
    BindFramework,
    BindMatch,
    BindSocialService,
    BindRewardService,
    BindMysteryBox,
    BindSocialNetworkService,
    BindServices,
    BindPublishingInterface,
    BindSettings,
    BindStore,
    BindModelEvents,
    BindModelSync,
    BindConfigsModels,
    BindStateModels,
    BindRestrictions,
    BindSounds,
    BindAnalytics,
    BindEnergySystem,
    BindTickerService,
    BindEventSystem,
    BindTeams,
    Closing,
};

// The steps in which the game's context is filled, in their fixed order.
enum class GameBindings {
    BindLifecycle,
    BindServices,
    BindStateModels,
    BindCustomDatas,
    BindCustomClass,
    BindSceneSignal,
};

// What each room of the source tree binds in the contexts. The application hands the rooms over
// before the kernel starts; within a step they run in the order in which they were added.
class ContextBindings {
public:
    using Binder = std::function<void(BaseContext& context, IGameApplication& kernel)>;

    static void Add(MainBindings step, Binder binder);
    static void Add(GameBindings step, Binder binder);
    static void Run(BaseContext& mainContext, IGameApplication& kernel);
    static void RunGame(BaseContext& gameContext, IGameApplication& kernel);
    static void Reset();
};

// For the default forms: classes as singletons of themselves, for all contexts or for one.
template <class... T, class Step>
void AddShared(Step step) {
    ContextBindings::Add(step, [](BaseContext& context, IGameApplication&) {
        BindShared<T...>(context.Injections());
    });
}
template <class... T, class Step>
void AddLocal(Step step) {
    ContextBindings::Add(step, [](BaseContext& context, IGameApplication&) {
        BindLocal<T...>(context.Injections());
    });
}

}  // namespace game
