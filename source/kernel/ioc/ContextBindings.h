#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/Namespace.h"

namespace game {

class BaseContext;
class IGameApplication;

// The steps in which the application's context is filled, in their fixed order.
enum class MainBindings {
    LifeCycle,
    SceneManager,
    Framework,
    Match,
    SocialService,
    RewardService,
    MysteryBox,
    SocialNetworkService,
    Services,
    PublishingInterface,
    Settings,
    Store,
    ModelEvents,
    ModelSync,
    ConfigsModels,
    StateModels,
    Restrictions,
    Sounds,
    Analytics,
    EnergySystem,
    TickerService,
    EventSystem,
    Teams,
    Closing,
};

// The steps in which the game's context is filled, in their fixed order.
enum class GameBindings {
    Lifecycle,
    Services,
    StateModels,
    CustomDatas,
    CustomClass,
    SceneSignal,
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

}  // namespace game
