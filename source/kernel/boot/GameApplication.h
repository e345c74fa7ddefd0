#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/document/DataElement.h"
#include "core/tasks/TaskQueue.h"
#include "engine/resource/Resources.h"
#include "kernel/boot/IGameApplication.h"
#include "kernel/boot/ModuleContainer.h"
#include "kernel/services/ServiceResolver.h"

namespace game {

// The plain services that the kernel begins with and falls back on; higher rooms have them.
class KernelDefaults {
public:
    virtual ~KernelDefaults() = default;
    // Each implements the interface of the service: ISceneManager, IAssetManager (which runs its
    // loads on the given factory) and ILocalNotificationServices.
    virtual Owned<Object> MakeSceneManager() = 0;
    virtual Owned<Object> MakeAssetManager(Ref<ICoroutineFactory> host) = 0;
    virtual Owned<Object> MakeNotifications() = 0;
    // Registers the fallback providers of the first two.
    virtual void AddFallbacks(ServiceResolver& resolver, Ref<ICoroutineFactory> host) = 0;
};

// The kernel: one component on an object that outlives all scenes. It initialises the services and
// modules in stages, waits until the contexts' services are ready, and then raises InitDone.
class GameApplication : public TaskFactory, public virtual IGameApplication {
public:
    GameApplication();
    ~GameApplication() override;
    void Describe(Fields& fields) override;
    void OnCreate() override;

    // The kernel; none before its start. While it is still starting, each use is warned of.
    static Ref<IGameApplication> Instance();
    // The same without the warning.
    static bool Exists();
    // The live kernel, or a new one from its template.
    static Ref<GameApplication> CreateOrGet();
    // Creates and initialises the kernel inside the call, where the settings allow it.
    static Ref<GameApplication> CreateInstanceSync();
    static Event<>& InitDone();
    static void SetDefaults(std::shared_ptr<KernelDefaults> defaults);
    // Forgets everything static, for a new start within one program.
    static void Reset();

    // The first match along the framework's folders: the platform's own before the others, the
    // game's before the framework's. The template form is for one type, the other for any.
    template <class T>
    static std::shared_ptr<T> LoadFrameworkResource(const std::string& name) {
        return std::static_pointer_cast<T>(LoadFrameworkResource(name, typeid(T)));
    }
    static ResourcePtr LoadFrameworkResource(const std::string& name);
    static ResourcePtr LoadFrameworkResource(const std::string& name, std::type_index type);
    // Every match, in the same order.
    template <class T>
    static std::vector<std::shared_ptr<T>> LoadCascadingFrameworkResource(const std::string& name) {
        std::vector<std::shared_ptr<T>> all;
        for (const std::string& folder : FrameworkFolders())
            if (auto found = Resources::Load<T>(folder + "/" + name))
                all.push_back(std::move(found));
        return all;
    }
    // The configuration document of that id, merged from its copies along the same folders, of
    // which the first one counts; the Null node when there is none.
    static DataElement GetConfiguration(const std::string& id);
    // Gives the logger's modules the thresholds of the document "logger".
    static void LoadLoggerConfig();

    // The start-up, step by step, or at once.
    Routine Init(bool block);
    // Asks for the scene manager at once, ahead of the start-up.
    void InitSceneManager() { _sceneManager = _serviceResolver->Get<ISceneManager>(); }

    Ref<IAssetManager> AssetManager() override { return _assetManager; }
    Ref<ILocalNotificationServices> NotificationServices() override {
        return _notificationServices;
    }
    Ref<ISceneManager> SceneManager() override { return _sceneManager; }
    Ref<IGeneralDialogService> GeneralDialog() override { return _generalDialogService; }
    Ref<IBackButtonService> BackButtonService() override { return _backButtonService; }
    // The one that the contexts use takes the place of the kernel's own.
    void SetBackButtonService(Ref<IBackButtonService> service) {
        _backButtonService = std::move(service);
    }
    Ref<IModalityManager> ModalityManager() override { return _modalityManager; }
    IApplicationEvents& ApplicationEvents() override;
    Ref<IConfigurationService> Configuration() override { return _configurationService; }
    Ref<IServiceResolver> ServiceResolver() override { return _serviceResolver.get(); }
    Ref<IModuleContainer> ModuleContainer() override { return _gameModules.get(); }
    bool IocServicesInitDone() const override { return _iocServicesInitDone; }
    void SetIocServicesInitDone(bool done) override { _iocServicesInitDone = done; }
    const game::PopupResultHandler& PopupResultHandler() override;
    const game::PopupHandleReceiver& PopupHandleReceiver();
    SceneObject& KernelObject() override { return GetObject(); }

    engine::Transform& Transform() override { return GetTransform(); }
    std::string SceneName() const override { return "<Unknown>"; }
    Ref<IDispatcher> Dispatcher() override { return this; }
    bool AddExit(Ref<ISceneExit>) override { return false; }
    void PrepareToUnload() override {}
    bool ReadyToUnload() override { return true; }
    void OnSceneClosing() override {}
    Ref<ITaskFactory> TaskFactory() override { return this; }
    Ref<ICoroutineFactory> CoroutineFactory() override { return this; }

    float initTimeout = 20;
    int targetFrameRate = 30;
    bool AllowSynchronousCreation = true;
    std::string synchronousCreationFallbackScene;

    static inline std::string s_frameworkResourcePath = "Framework";
    static inline std::string s_applicationResourceName = "Morvane_Application";
    static inline std::string s_defaultConfigName = "gameConfig";

private:
    class ApplicaitonEvents;
    class ConfigurationServiceAdaptor;

    static std::vector<std::string> FrameworkFolders();
    static void ForgetConfigurations();

    void EnqueueStartUp(bool block, std::shared_ptr<bool> finished);
    template <class T>
    void EnqueueService(Ref<T>& field, bool block);
    void EnqueueModules(int fromStage, int toStage, bool block);
    Routine WaitForIocServiceProviderInit();
    double LongestIocWait() const;

    void OnFocus(bool focused);
    void OnPause(bool paused);
    void OnQuit();

    std::vector<Owned<Object>> m_defaults;  // the plain services, for as long as the kernel lives
    Ref<IAssetManager> _assetManager;
    Ref<ILocalNotificationServices> _notificationServices;
    Ref<ISceneManager> _sceneManager;
    Ref<IGeneralDialogService> _generalDialogService;
    Ref<IBackButtonService> _backButtonService;
    Ref<IModalityManager> _modalityManager;
    Ref<IConfigurationService> _configurationService;
    std::unique_ptr<ApplicaitonEvents> _applicationEvents;
    Owned<game::ServiceResolver> _serviceResolver;
    Owned<game::ModuleContainer> _gameModules;
    Ref<TaskQueue> _taskQueue;
    double _pauseStart = 0;
    bool _iocServicesInitDone = false;
};

}  // namespace game
