/*
 * Builds the game's kernel component, starts it in stages and passes the application's focus,
 * pause, quit and level events on. CreateOrGet finds or makes the component; its constructor fills
 * in default services and OnCreate makes the module container. Init then queues service look-ups
 * and module stages on a TaskQueue and either runs them at once or yields frame by frame until
 * they are done; the second way also waits for the contexts and raises InitDone. Instance, early
 * access flag and start-up number are shared through one Statics object, which Reset renews.
 */
#include "kernel/boot/GameApplication.h"

#include <fmt/format.h>

#include <limits>

#include "core/logging/CoreLogger.h"
#include "core/logging/ModuleLog.h"
#include "engine/device/Application.h"
#include "engine/device/Console.h"
#include "engine/device/Guard.h"
#include "engine/object/Levels.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "engine/routine/Clock.h"
#include "kernel/ioc/IocRoot.h"
#include "kernel/services/NullServices.h"
#include "kernel/settings/ConfigurationService.h"

namespace game {
namespace {

const ModuleLog Log(LoggerModules::GameApplication);

// How long the start-up commands may take: the publishing side's set-up, and some air.
constexpr double LongestSetUp = 20;

// What the start-up waits for and gets no answer from after twice the time at which the warnings
// begin is given up. Only a kernel with an initTimeout of 0 waits for as long as it takes: its
// modules ask the player something.
float LongestWait(float initTimeout) {
    // With an initTimeout of 5 a wait is given up after 10; 0 or less gives -1, which sets no
    // limit.
    return initTimeout > 0 ? 2 * initTimeout : -1;
}

struct Statics {
    Ref<GameApplication> s_instance;
    bool s_earlyAccess = true;
    int s_initInProgress = 0;  // the number of the start-up under way
    int inits = 0;
    Event<> initDone;
    std::shared_ptr<KernelDefaults> defaults;
};

Statics& The() {
    static Statics statics;
    return statics;
}

// Frees the way for the next start-up, also when this one dies with its host.
class InProgress {
public:
    // Counting up before use keeps the number off 0, which means that no start-up is under way.
    InProgress() : m_number(++The().inits) { The().s_initInProgress = m_number; }
    InProgress(const InProgress&) = delete;
    ~InProgress() {
        // The last task may have cleared the number already and a newer start-up put in its own:
        // when 1 ends while 2 is under way, the 2 has to stay.
        if (The().s_initInProgress == m_number) The().s_initInProgress = 0;
    }

private:
    int m_number;
};

}  // namespace

// Passes the kernel's events on, so that nobody outside holds on to the kernel's own.
class GameApplication::ApplicaitonEvents : public IApplicationEvents {
public:
    Event<>& GainedFocus() override { return m_gainedFocus; }
    Event<>& LostFocus() override { return m_lostFocus; }
    Event<>& Paused() override { return m_paused; }
    Event<float>& Resumed() override { return m_resumed; }
    Event<>& Quit() override { return m_quit; }
    Event<int>& LevelLoaded() override { return m_levelLoaded; }

private:
    Event<> m_gainedFocus, m_lostFocus, m_paused, m_quit;
    Event<float> m_resumed;
    Event<int> m_levelLoaded;
};

// Makes the static GetConfiguration available as a service, so the kernel has a configuration
// service from its construction on, before the resolver is asked for one.
class GameApplication::ConfigurationServiceAdaptor : public NullService,
                                                     public IConfigurationService {
public:
    DataElement GetConfiguration(const std::string& id) override {
        return GameApplication::GetConfiguration(id);
    }
};

GameApplication::GameApplication() : _applicationEvents(std::make_unique<ApplicaitonEvents>()) {
    // m_defaults owns the services and the fields merely refer to them. The Ref is taken from the
    // stored element, as service has been moved from by then.
    const auto keep = [this](Owned<Object> service) {
        m_defaults.push_back(std::move(service));
        return Ref<Object>(m_defaults.back().get());
    };
    const std::shared_ptr<KernelDefaults>& defaults = The().defaults;
    // SetDefaults has to come before the kernel is made: without it the notifications, the scene
    // manager and the asset manager get nothing here.
    if (defaults) {
        _notificationServices =
            keep(defaults->MakeNotifications()).As<ILocalNotificationServices>();
        _sceneManager = keep(defaults->MakeSceneManager()).As<ISceneManager>();
    }
    _generalDialogService = keep(MakeOwned<NullGeneralDialogService>()).As<IGeneralDialogService>();
    _backButtonService = keep(MakeOwned<NullBackButtonService>()).As<IBackButtonService>();
    _modalityManager = keep(MakeOwned<NullModalityManager>()).As<IModalityManager>();
    _configurationService =
        keep(MakeOwned<ConfigurationServiceAdaptor>()).As<IConfigurationService>();
    if (defaults) _assetManager = keep(defaults->MakeAssetManager(this)).As<IAssetManager>();

    _serviceResolver = MakeOwned<game::ServiceResolver>(this, LoggerModules::GameApplication);
    _serviceResolver->AddServices(
        {ServiceType::Of<ISceneManager>(), ServiceType::Of<IAssetManager>(),
         ServiceType::Of<ILocalNotificationServices>(), ServiceType::Of<IGeneralDialogService>(),
         ServiceType::Of<IConfigurationService>(), ServiceType::Of<IModalityManager>(),
         ServiceType::Of<IRealtimeMultiplayerService>(), ServiceType::Of<IBackButtonService>()});
    if (defaults) defaults->AddFallbacks(*_serviceResolver, this);
    _serviceResolver->AddProvider<NullBackButtonService, IBackButtonService>(
        [] { return MakeOwned<NullBackButtonService>(); });
    _serviceResolver->AddProvider<NullGeneralDialogService, IGeneralDialogService>(
        [] { return MakeOwned<NullGeneralDialogService>(); });
    _serviceResolver->AddProvider<NullModalityManager, IModalityManager>(
        [] { return MakeOwned<NullModalityManager>(); });
}

GameApplication::~GameApplication() = default;

IApplicationEvents& GameApplication::ApplicationEvents() {
    return *_applicationEvents;
}

void GameApplication::Describe(Fields& fields) {
    game::TaskFactory::Describe(fields);
    fields("initTimeout", initTimeout);
    fields("targetFrameRate", targetFrameRate);
    fields("AllowSynchronousCreation", AllowSynchronousCreation);
    fields("synchronousCreationFallbackScene", synchronousCreationFallbackScene);
}

void GameApplication::OnCreate() {
    ComponentDispatcher::OnCreate();
    SetOfApplication(this);
    LoggerModules::Register();
    const bool isDebug = Application::Facts().isDebugBuild;
    // Written before Allow can turn this kind of line off, so the message itself isn't held back
    // by the setting it reports.
    Console::Log(fmt::format("Setting VESK logging mode : Is logging enabled - {}",
                             isDebug ? "True" : "False"));
    Console::Allow(LineKind::Log, isDebug);
    // Without its modules the game can't run: an error here is one of the kernel's template.
    try {
        _gameModules = MakeOwned<game::ModuleContainer>(*this, _serviceResolver.get());
    } catch (const std::exception& error) {
        // _gameModules stays empty, which makes Init end early, and the events below are not
        // listened to.
        Log.Critical("failed to start the application: {}", error.what());
        Application::Quit(1);
        return;
    }

    Application::FocusChanged().Add(this, &GameApplication::OnFocus);
    Application::PauseChanged().Add(this, &GameApplication::OnPause);
    Application::Quitting().Add(this, &GameApplication::OnQuit);
    Levels::Loaded().Add(this, [this](int index, const std::string&) {
        _applicationEvents->LevelLoaded().Invoke(index);
    });
}

Ref<IGameApplication> GameApplication::Instance() {
    // The warning lasts until the final task of the start-up clears the flag. Exists asks for the
    // instance without it, and the Ref returned here can be null.
    if (The().s_earlyAccess)
        Log.Warning("early access to application singleton - consider revising!");
    return The().s_instance;
}

bool GameApplication::Exists() {
    return !!The().s_instance;
}

Event<>& GameApplication::InitDone() {
    return The().initDone;
}

void GameApplication::SetDefaults(std::shared_ptr<KernelDefaults> defaults) {
    The().defaults = std::move(defaults);
}

Ref<GameApplication> GameApplication::CreateOrGet() {
    // A kernel already in the world is taken as it is. One made below isn't entered in s_instance
    // here: Init does that.
    The().s_instance = World::FindComponent<GameApplication>();
    if (The().s_instance) {
        Log.Debug("an instance of GameApplication has miraculously appeared...");
        return The().s_instance;
    }
    Ref<GameApplication> kernel;
    if (const auto source = LoadFrameworkResource<Template>(s_applicationResourceName)) {
        SceneObject& made = World::Instantiate(*source);
        kernel = made.GetComponent<GameApplication>();
        // A template without the component is no use as a kernel; its object goes, and a bare one
        // with default values is made below.
        if (!kernel) made.Destroy();
    }
    if (!kernel) {
        Console::Error("Unable to load " + s_applicationResourceName +
                       " - creating object with defaults");
        kernel = &SceneObject::Create("GameApplication").AddComponent<GameApplication>();
    }
    kernel->GetObject().Persist();
    return kernel;
}

Ref<GameApplication> GameApplication::CreateInstanceSync() {
    if (The().s_instance) {
        Log.Error(
            "calling GameApplication sync init while in async init - this is a "
            "serious error, unless in a special debug mode!!");
        return The().s_instance;
    }
    Log.Debug("creating GameApplication instance synchronously");
    const Ref<GameApplication> kernel = CreateOrGet();
    if (kernel->AllowSynchronousCreation) {
        Routine init = kernel->Init(true);
        // With block set Init has no yield on its way, so the stepping carries it through to the
        // end within this call.
        while (init.Step()) {
        }
        return kernel;
    }
    // The caller gets null on both ways from here. The kernel is destroyed only if a fallback
    // scene is named; otherwise it stays in the world.
    const std::string fallback = kernel->synchronousCreationFallbackScene;
    if (fallback.empty()) {
        Log.Critical("synchrnous creation not allowed in this Game!!!");
    } else {
        Log.Debug("synchronous creation not allowed in this game - reverting to scene {}",
                  fallback);
        kernel->GetObject().Destroy();
    }
    return nullptr;
}

// A step that asks, and one that waits for the answer.
template <class T>
void GameApplication::EnqueueService(Ref<T>& field, bool block) {
    if (block) {
        _taskQueue->Enqueue([this, &field] { field = _serviceResolver->Get<T>(); }, "");
        return;
    }
    // Shared by both steps and the handler, because an answer can come after this function has
    // returned and even after the waiting was given up.
    const auto answered = std::make_shared<bool>(false);
    _taskQueue->Enqueue(
        [this, &field, answered] {
            *answered = false;
            _serviceResolver->Get<T>(
                Handler<TaskEnding, Ref<T>>(this, [&field, answered](TaskEnding, Ref<T> provider) {
                    field = provider;
                    *answered = true;
                }));
        },
        "");
    const std::string& name = NameOf<T>();
    // If no answer comes in time the field keeps what it held, the constructor's default where
    // there was one, and the error below tells of it.
    _taskQueue
        ->Parallelize([answered] { return *answered; }, LongestWait(initTimeout),
                      fmt::format("find service {}", name))
        ->Done()
        .Add(this, [&field, name](TaskEnding ending) {
            Log.Debug("done preparing service {}: {}; provider is: {}", name, EnumName(ending),
                      field ? field.template As<Object>()->ClassName() : "null");
            if (!TaskEndingExtensions::IsOk(ending))
                Log.Error("the service {} did not become ready", name);
        });
}

void GameApplication::EnqueueModules(int fromStage, int toStage, bool block) {
    if (block) {
        _taskQueue->Enqueue([this, fromStage, toStage] { _gameModules->Init(fromStage, toStage); },
                            "");
        return;
    }
    const auto answered = std::make_shared<bool>(false);
    _taskQueue->Enqueue(
        [this, fromStage, toStage, answered] {
            _gameModules->Init(fromStage, toStage, [answered] { *answered = true; });
        },
        "");
    _taskQueue->Parallelize([answered] { return *answered; }, LongestWait(initTimeout), "")
        ->Done()
        .Add([fromStage, toStage](TaskEnding ending) {
            if (!TaskEndingExtensions::IsOk(ending))
                Log.Error(
                    "modules of the stages {} to {} did not become "
                    "ready",
                    fromStage, toStage);
        });
}

void GameApplication::EnqueueStartUp(bool block, std::shared_ptr<bool> finished) {
    TaskQueue& queue = *_taskQueue;
    const auto logEnding = [](const char* what) {
        return [what](TaskEnding ending) { Log.Debug("{}: {}", what, EnumName(ending)); };
    };
    // The resolver and the container are there since the kernel was created.
    queue.Enqueue([] {}, "Create Resolvers")
        ->Done()
        .Add(logEnding("done creating module containers"));
    // Has to come before the look-ups: the resolver can't offer the services among the kernel's
    // children until they have been added.
    queue
        .Enqueue([this] { _serviceResolver->AddProviders(GetComponentsInChildren<IService>()); },
                 "Add Service Providers to Service Resolver")
        ->Done()
        .Add(logEnding("done finding service providers"));
    EnqueueService(_configurationService, block);
    EnqueueService(_modalityManager, block);
    EnqueueService(_backButtonService, block);
    EnqueueService(_generalDialogService, block);
    queue.Enqueue([] { LoadLoggerConfig(); }, "");
    // The stages are split round the managers: the negative ones come before the asset and scene
    // managers are looked up, 0 after them, and 1 upwards last.
    EnqueueModules(std::numeric_limits<int>::min(), -1, block);
    EnqueueService(_assetManager, block);
    EnqueueService(_sceneManager, block);
    EnqueueModules(0, 0, block);
    EnqueueModules(1, std::numeric_limits<int>::max(), block);
    // A second time, so that modules which have joined CoreLogger since the first get their
    // thresholds too.
    queue.Enqueue([] { LoadLoggerConfig(); }, "");
    *finished = false;
    // Being last in the queue, it marks the end of the start-up: Instance stops warning, another
    // Init is let in, and the loop in Init sees finished.
    queue.Enqueue(
        [finished] {
            The().s_earlyAccess = false;
            The().s_initInProgress = 0;
            *finished = true;
        },
        "");
}

Routine GameApplication::Init(bool block) {
    if (The().s_initInProgress != 0) {
        Log.Error("attempt to initialize kernel while already doing so!");
        co_return;
    }
    if (!_gameModules) co_return;
    Application::SetTargetFrameRate(targetFrameRate);
    // Set before the tasks run, so that modules can reach the kernel through Instance while they
    // are being brought up.
    The().s_instance = this;
    // Made after the check above, so a refused call leaves the number of the running start-up
    // alone. It lives in the routine's frame and is destroyed also when the routine is dropped
    // half way.
    const InProgress inProgress;

    _taskQueue = GetObject().GetComponent<TaskQueue>();
    if (!_taskQueue) _taskQueue = &GetObject().AddComponent<TaskQueue>();
    // Held still while it is filled, so that no task runs before the whole list is there and
    // initStart is taken.
    _taskQueue->SetActive(false);
    const auto finished = std::make_shared<bool>(false);
    EnqueueStartUp(block, finished);
    const double initStart = Clock::Time();
    _taskQueue->SetActive(true);
    if (block) {
        // The blocking way ends here: it neither waits for the contexts nor raises InitDone.
        _taskQueue->HandleAll();
        _gameModules->Start();
        co_return;
    }

    while (true) {
        // Merely a warning, repeated each frame past the limit. With an initTimeout of 5 it begins
        // after 5, while the single waits are given up after 10 each.
        if (initTimeout > 0 && Clock::Time() - initStart > initTimeout)
            Log.Warning("timeout in creating GameApplication object");
        if (*finished) break;
        co_yield NextFrame;
    }
    _gameModules->Start();
    const RoutineHandle waiting = StartRoutine(WaitForIocServiceProviderInit());
    // The routine may have ended within StartRoutine, when the services were ready or there are no
    // contexts; then there is nothing to wait for.
    if (waiting.IsRunning()) co_yield Ended(waiting);
    The().initDone.Invoke();
    Log.Debug("GameApplication succesfully finished Init!");
}

double GameApplication::LongestIocWait() const {
    // Stands when the connection names no length, which makes 20 + 5 = 25 in all; a length of 10
    // makes 30.
    float syncLoopLength = 5;
    Guarded("reading the connection's syncLoopLength", [&] {
        const DataElement loop = ConfigurationService::ReadConnection()["syncLoopLength"];
        if (!loop.IsNull()) syncLoopLength = loop.ToFloat();
    });
    return LongestSetUp + syncLoopLength;
}

// The contexts' start-up ends by itself in every case it knows of. Should it not, the game opens
// all the same, with what is there.
Routine GameApplication::WaitForIocServiceProviderInit() {
    // No root and no flag means there is nobody to wait for, so the time limit isn't sat out.
    if (!_iocServicesInitDone && !_gameModules->Get<IocRoot>()) {
        Log.Error("the kernel has no contexts: the game starts without their services");
        co_return;
    }
    // Of game time: nothing becomes ready while the player is elsewhere.
    const double end = Clock::Time() + LongestIocWait();
    while (!_iocServicesInitDone) {
        if (Clock::Time() > end) {
            Log.Error("the contexts' services did not become ready: the game starts without them");
            co_return;
        }
        co_yield NextFrame;
    }
}

const game::PopupResultHandler& GameApplication::PopupResultHandler() {
    // One handler, made at the first call, so the reference handed out stays good for later
    // callers; it merely logs the result.
    static const game::PopupResultHandler handler(
        [](const ModalHandlePtr&, const PopupResult& result) {
            Log.Debug("received popup result handler: {}", EnumName(result.Result));
        });
    return handler;
}

const game::PopupHandleReceiver& GameApplication::PopupHandleReceiver() {
    static const game::PopupHandleReceiver receiver([](const ModalHandlePtr& handle) {
        Log.Debug("received popup handle: {}", handle ? handle->Name() : "null");
    });
    return receiver;
}

void GameApplication::OnFocus(bool focused) {
    Log.Info("Game {} focus at time: {}", focused ? "gained" : "lost",
             static_cast<float>(Clock::RealTime()));
    (focused ? _applicationEvents->GainedFocus() : _applicationEvents->LostFocus()).Invoke();
}

void GameApplication::OnPause(bool paused) {
    // Taken from the real clock, so the length counts the time away: paused at 100 and resumed at
    // 130 hands 30 to the listeners.
    const double now = Clock::RealTime();
    if (paused) {
        Log.Info("Game Paused at time {}", static_cast<float>(now));
        _pauseStart = now;
        _applicationEvents->Paused().Invoke();
        return;
    }
    const auto length = static_cast<float>(now - _pauseStart);
    Log.Info("Game Resumed at time {}, after {} seconds", static_cast<float>(now), length);
    _applicationEvents->Resumed().Invoke(length);
    _pauseStart = 0;
}

void GameApplication::OnQuit() {
    Log.Info("application quit!");
    _applicationEvents->Quit().Invoke();
}

std::vector<std::string> GameApplication::FrameworkFolders() {
    const std::string platform = Application::PlatformName() + "/";
    const std::string local = "Local" + s_frameworkResourcePath;
    // From the most particular to the most general: for platform P and path F that is P/LocalF,
    // LocalF, P/F, F. The first hit wins.
    return {platform + local, local, platform + s_frameworkResourcePath, s_frameworkResourcePath};
}

namespace {

ResourcePtr FindInFolders(const std::vector<std::string>& folders, const std::string& name,
                          const std::function<ResourcePtr(const std::string& path)>& load) {
    for (std::size_t i = 0; i < folders.size(); ++i) {
        if (ResourcePtr found = load(folders[i] + "/" + name)) return found;
        if (i + 1 < folders.size())
            Log.Info("resource {} not found in {}, looking in {}...", name, folders[i],
                     folders[i + 1]);
    }
    Log.Warning("resource {} not found in framework paths!", name);
    return nullptr;
}

}  // namespace

ResourcePtr GameApplication::LoadFrameworkResource(const std::string& name) {
    return FindInFolders(FrameworkFolders(), name,
                         [](const std::string& path) { return Resources::LoadAny(path); });
}

ResourcePtr GameApplication::LoadFrameworkResource(const std::string& name, std::type_index type) {
    return FindInFolders(FrameworkFolders(), name,
                         [=](const std::string& path) { return Resources::Load(path, type); });
}

void GameApplication::Reset() {
    // The defaults are the program's, not the run's.
    const std::shared_ptr<KernelDefaults> defaults = The().defaults;
    // A fresh Statics also brings early access back and drops the instance and the listeners of
    // initDone, so those have to be added again for the next run.
    The() = Statics();
    The().defaults = defaults;
    ForgetConfigurations();
}

}  // namespace game
