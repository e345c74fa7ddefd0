#pragma once

#include <filesystem>
#include <functional>
#include <memory>
#include <string>

#include "core/CoreTypes.h"
#include "data/DataTypes.h"
#include "data/database/GameDbInitializer.h"
#include "engine/Engine.h"
#include "engine/resource/Files.h"
#include "engine/routine/FrameLoop.h"
#include "game/GameTypes.h"
#include "kernel/KernelTypes.h"
#include "kernel/boot/GameApplication.h"
#include "kernel/ioc/ContextBindings.h"
#include "kernel/ioc/IocRoot.h"
#include "kernel/settings/VeskSettingsData.h"
#include "online/OnlineTypes.h"
#include "online/sync/ModelSyncService.h"
#include "presentation/PresentationTypes.h"
#include "presentation/scenes/SceneManagerEvents.h"
#include "publishing/PublishingTypes.h"
#include "support/ConsoleLines.h"
#include "support/Eventually.h"
#include "support/Folders.h"

namespace game {

// A device that runs the game's services without its scenes. What it keeps lies in the folder,
// where the next device of the same folder finds it.
class Device {
public:
    // The settings are the configuration document "connection". Rooms above this one are added by
    // the caller.
    Device(
        const std::filesystem::path& folder, const std::string& settings,
        const std::function<void()>& addRooms = [] {}) {
        Files::Write(folder / "content/LocalFramework/Config/connection.json", settings);
        EngineOptions options;
        options.facts.isDebugBuild = true;
        options.facts.dataFolder = folder / "data";
        options.facts.cacheFolder = folder / "cache";
        options.facts.shippedFolder = projectFolder + "/build/content";
        options.contentFolders = {folder / "content", projectFolder + "/content/*"};
        m_engine = std::make_unique<Engine>(options);
        console = std::make_unique<ConsoleLines>();

        GameApplication::Reset();
        VeskSettingsData::Reset();
        ContextBindings::Reset();
        AddCoreTypes();
        AddKernelTypes();
        AddDataTypes();
        AddPresentationTypes();
        AddGameTypes();
        AddPublishingTypes();
        AddOnlineTypes();
        AddKernelBindings();
        AddDataBindings();
        AddPresentationBindings();
        AddGameBindings();
        AddPublishingBindings();
        AddOnlineBindings();
        addRooms();
        bool isStarted = false;
        ContextBindings::Add(GameBindings::BindSceneSignal,
                             [&](BaseContext&, IGameApplication&) { isStarted = true; });
        const Ref<GameApplication> kernel = GameApplication::CreateOrGet();
        kernel->StartRoutine(kernel->Init(false));
        while (!isStarted) FrameLoop::Step(1.0 / 30);
        Get<SceneManagerEvents>();  // tells of pauses and of the end
        kernel->SetIocServicesInitDone(true);
        FrameLoop::Step(1.0 / 30);
    }
    ~Device() {
        console.reset();
        m_engine.reset();
        GameApplication::Reset();
        ContextBindings::Reset();
    }

    // Requests take real time.
    static bool Until(const std::function<bool()>& condition, double seconds = 600) {
        return Eventually(condition, seconds);
    }
    static void Wait(double seconds) {
        Until([] { return false; }, seconds);
    }

    // What the game's context gives.
    template <class T>
    static Ref<T> Get() {
        return GameApplication::Instance()
            ->ModuleContainer()
            ->Get<IocRoot>()
            ->GameRoot()
            ->context->Injections()
            .GetInstance<T>();
    }
    static ModelSyncService& Sync() { return *Get<ModelSyncService>(); }
    // Starts the sync as the game's start does; whether it is connected in time.
    static bool Connects() {
        Sync().TryConnectToServer();
        return Until([] { return Sync().State() == ModelSyncService::SyncLoopState::Connected; });
    }

    std::unique_ptr<ConsoleLines> console;

private:
    std::unique_ptr<Engine> m_engine;
};

}  // namespace game
