#include <httplib.h>

#include <map>
#include <thread>

#include "app/App.h"
#include "core/tasks/EnumerableAction.h"
#include "data/database/IGameDB.h"
#include "data/database/MVPlayerPrefs.h"
#include "engine/device/Application.h"
#include "engine/resource/Preferences.h"
#include "kernel/KernelFixture.h"
#include "online/NetworkCheck.h"
#include "presentation/debug/DebugCanvas.h"
#include "presentation/modals/BackButtonService.h"
#include "publishing/NullPublishingServices.h"
#include "publishing/analytics/AnalyticsService.h"
#include "publishing/analytics/AnalyticsVariants.h"
#include "publishing/device/AppInfoService.h"
#include "publishing/privacy/BirthYear.h"
#include "support/Eventually.h"
#include "support/Folders.h"

namespace game {
namespace {

using Tables = std::map<std::string, std::vector<std::string>>;

// A database that holds configuration tables and nothing else.
class ConfigDB : public Object, public IGameDB {
public:
    explicit ConfigDB(Tables tables) : m_tables(std::move(tables)) {}

    void RegisterState(const IStateData&) override {}
    // No state is kept: reading reports Missing and the updates below are refused with false, so a
    // start-up on this database finds no saved progress.
    StateReading LoadState(IStateData&) override { return StateReading::Missing; }
    bool UpdateState(const std::string&, const std::string&) override { return false; }
    bool SyncState(const std::string&, const std::string&) override { return false; }
    bool CorrectState(const std::string&, const std::string&) override { return false; }
    bool ReplaceState(const std::string&, const std::string&) override { return false; }
    bool SaveConfig(const std::string&, const std::string&, const std::string&) override {
        return false;
    }
    std::vector<std::string> GetAllConfigTableNames() override { return {}; }
    // Reports success although nothing is stored, unlike the other operations on shared state
    // here, which answer false.
    bool RegisterAndInitSharedState(const std::string&) override { return true; }
    bool UpdateSharedState(const ISharedData&) override { return false; }
    bool SyncSharedState(const ISharedData&) override { return false; }
    bool SaveSharedState(const std::string&, const std::string&, const std::string&) override {
        return false;
    }
    bool DeleteSharedState(const ISharedData&) override { return false; }
    SyncUpdates GetOutdatedData() override { return {}; }
    int GetOutdatedData(std::map<std::string, std::string>&) override { return 0; }
    int SetSyncStatus(SyncStatus, SyncStatus) override { return 0; }
    bool SetStateDataAsOutdated() override { return false; }
    bool HasOutdatedData() override { return false; }
    bool ConfirmSent() override { return false; }
    bool NoteContact(Date::duration) override { return false; }
    bool MergeFromServer(const std::string&, const std::string&, const std::string&,
                         const Rule&) override {
        return false;
    }
    bool OfferEverything() override { return false; }
    PlayerRows StartOver() override { return {}; }
    // Runs the operations at once and without a transaction; nothing is stored here that could be
    // rolled back.
    bool Together(const std::function<void()>& operations) override {
        operations();
        return true;
    }
    std::string LoadSyncInfo(const std::string&) override { return {}; }
    bool SaveSyncInfo(const std::string&, const std::string&) override { return false; }

protected:
    std::vector<std::string> LoadConfigTexts(const std::string& table) override {
        // For a table that the test hasn't filled, operator[] adds an empty list, so it reads as a
        // table without rows. That insertion is also why m_tables can't be const.
        return m_tables[table];
    }
    std::vector<std::string> LoadSharedTexts(const std::string&) override { return {}; }
    bool ClearSharedStateData(const std::string&) override { return false; }

private:
    Tables m_tables;
};

// Publishing SDKs as they must not be.
class SilentInitializer : public Object, public IDravoCoreInitializer {
public:
    // Gives a promise that nobody fulfils or fails, so whoever waits for it gets on only through a
    // time limit of their own.
    Promise<> Init() override { return {}; }
};
class FailingInitializer : public Object, public IDravoCoreInitializer {
public:
    // The promise has failed before the caller gets to see it. Its text returns in the log line
    // that WaitsForThePublishingSdkOnlySoLong looks for.
    Promise<> Init() override {
        Promise<> promise;
        promise.Fail("no configuration");
        return promise;
    }
};

class RecordingAnalytics : public IphoneDravoAnalytics {
public:
    using IphoneDravoAnalytics::LogEvent;
    // The using declaration above keeps the other overloads of the base class visible, which this
    // override would hide. The text is assigned and not appended, so event holds the last call
    // alone, as "targets name key=value ...".
    void LogEvent(std::int64_t targets, const std::string& eventName, const AnalyticsParams& params,
                  bool) override {
        event = fmt::format("{} {}", targets, eventName);
        for (const auto& [name, value] : params)
            event += fmt::format(" {}={}", name, value.ToString());
    }

    std::string event;
};

// Whose content fails at once.
class FailingPopup : public NullPopupHandle {
public:
    LocationResultSignal& Closed() override { return m_closed; }
    // Calls back and signals the closing before it returns, so a listener has to be on Closed()
    // before Open is called or it misses the signal.
    void Open(Handler<LocationResult> resultCallback, float) override {
        resultCallback({});
        m_closed.Dispatch({});
    }

private:
    LocationResultSignal m_closed;
};
class FailingLocations : public NullLocations {
public:
    // Notes the name, then hands out the same popup for whatever location is asked. The popup is a
    // member, so it lasts no longer than this manager.
    Ref<IPopupHandle> Get(const ApplicationLocation& location) override {
        asked.push_back(location.Name());
        return &m_popup;
    }

    std::vector<std::string> asked;

private:
    FailingPopup m_popup;
};

// The game's own content and classes, on a database that the test fills.
class StartUpTest : public KernelTest {
protected:
    // Adding the classes to Types binds none of them; it only makes their names known, so that the
    // "To" of a configuration row can choose them. A test without such a row gets the usual null
    // providers.
    StartUpTest() {
        moreContent = {std::filesystem::path(projectFolder) / "content/*"};
        Types::Add<SilentInitializer, IDravoCoreInitializer>();
        Types::Add<FailingInitializer, IDravoCoreInitializer>();
        Types::Add<FailingLocations, ILocationManager>();
    }
    // Members of this class are destroyed before those of the base class, so without this line the
    // database would be gone while the engine, which has it bound by its address, still runs.
    ~StartUpTest() override { engine.reset(); }

    // Starts the kernel; gives the seconds until it is done, -1 when that takes too long.
    double Start(Tables tables = {}) {
        StartEngine();
        App::EnterRooms();
        // Replaces the database of an earlier Start, so Stop has to come between two starts;
        // otherwise the running engine would keep a binding to a destroyed object.
        database = MakeOwned<ConfigDB>(std::move(tables));
        ContextBindings::Add(MainBindings::BindModelSync, [this](BaseContext& context, auto&) {
            BindValue<IGameDB>(context.Injections(), database.get());
        });
        bool done = false;
        // Attached before Init is set going, so that even a start-up that ends at once is noticed.
        GameApplication::InitDone().Add([&done] { done = true; });
        const Ref<GameApplication> kernel = GameApplication::CreateOrGet();
        kernel->StartRoutine(kernel->Init(false));
        int frames = 0;
        // Gives up after 900 frames, which is 30 seconds at 30 frames each. Done after 45 frames
        // gives 45 / 30.0 = 1.5; the 30.0 keeps the fraction. A start-up that needs no frame gives
        // 0, so tests check success with >= 0.
        for (; !done && frames < 30 * 30; ++frames) Step(1);
        return done ? frames / 30.0 : -1;
    }
    void Stop() {
        // The engine goes first, so that whatever it logs while closing is cleared too and the
        // next Start counts its lines from zero.
        engine.reset();
        lines.clear();
    }
    // Counts lines and not occurrences: a line that holds the part twice counts once.
    int CountLines(const std::string& part) const {
        return static_cast<int>(std::count_if(
            lines.begin(), lines.end(),
            [&](const std::string& line) { return line.find(part) != std::string::npos; }));
    }
    template <class T>
    static Ref<T> Get() {
        // Asks the root context. What the game context keeps to itself has to be asked of that
        // context, as TellsOfTheEndOfItsContexts does.
        return Context::Root()->Injections().GetInstance<T>();
    }

    Owned<ConfigDB> database;
};

TEST_F(StartUpTest, RunsFromTheKernelToTheGamesController) {
    // Two rounds because the count of launches is kept in the preferences and outlives the engine:
    // the first round has to find 1, the second 2.
    for (const int launch : {1, 2}) {
        const double seconds = Start();
        EXPECT_GE(seconds, 0);
        EXPECT_LT(seconds, 1);
        EXPECT_EQ(MVPlayerPrefs::GetValue("TimesLaunched", 0), launch);
        EXPECT_EQ(CountLines("InitCommand: VESK Initialisation is done"), 1);
        EXPECT_FALSE(World::FindComponent<DebugCanvas>());

        const Ref<IGameApplication> kernel = GameApplication::Instance();
        EXPECT_TRUE(kernel->Transform().Find("GameMainController"));
        const Ref<BackButtonService> back = Get<BackButtonService>();
        ASSERT_TRUE(back);
        EXPECT_EQ(Get<IBackButtonService>(), back);
        EXPECT_EQ(kernel->BackButtonService(), back);
        // Unlike the back button service above, where interface and class lead to one object,
        // these two keys have separate instances.
        EXPECT_NE(Get<IAnalyticsService>(), Get<AnalyticsService>());
        EXPECT_TRUE(Get<ILocationManager>().As<NullLocations>());

        // A second start signal starts nothing.
        Get<StartSignal>()->Dispatch();
        // Still 1 and not 2: the log line comes from the first signal alone.
        EXPECT_EQ(CountLines("InitCommand: VESK Initialisation is done"), 1);

        int paused = 0;
        Get<GamePausedSignal>()->AddListener([&paused] { ++paused; });
        Application::ReportPause(true);
        EXPECT_EQ(paused, 1);
        Stop();
    }
}

TEST_F(StartUpTest, BindsWhatTheConfigurationNamesAndSkipsWhatIsWrong) {
    // A lone brace is no valid JSON, so the connection settings can't be read. The file has to be
    // there before Start.
    WriteFile("LocalFramework/Config/connection.json", "{");
    const double seconds =
        Start({{"vesk_config",
                {R"({"id": "Other", "bindings": [{"Bind": "ICrashTools", "To": "No"}]})",
                 R"({"id": "Bindings", "bindings": [
                   {"Bind": "IAppInfo", "To": "NoSuchClass", "Options": ["ToSingleton"]},
                   {"Bind": "IShareService", "To": "AppInfoService"},
                   {"Bind": "IRateUsService", "To": "NullRateUsService", "Options": ["x", "y"]},
                   {"Options": []},
                   {"Bind": "IAppInfo", "To": "AppInfoService",
                    "Options": ["ToSingleton", "CrossContext"]}]})"}}});
    EXPECT_GE(seconds, 0);
    EXPECT_LT(seconds, 6);  // without readable settings it waits for a server
    EXPECT_TRUE(Saw("InitCommand: VESK Initialisation is done"));
    // Four of the five entries under the id "Bindings" fail: the unknown NoSuchClass,
    // AppInfoService for IShareService, the options x and y, and the entry with neither Bind nor
    // To. The row with the id "Other" adds nothing to the count.
    EXPECT_EQ(CountLines("BindingLoading - did not load binding: "), 4);
    EXPECT_TRUE(Saw("{ Bind:IRateUsService, To:NullRateUsService, Options:[x,y] }"));
    // The failed first entry for IAppInfo doesn't stand in the way of the last one, which binds
    // the same key properly.
    EXPECT_TRUE(Get<IAppInfo>().As<AppInfoService>());
    EXPECT_FALSE(Saw("no provider for IAppInfo"));
    EXPECT_TRUE(Get<IShareService>().As<NullShareServiceProvider>());
    // ICrashTools is named under the id "Other" only, so this line shows that such a row is not
    // taken for bindings.
    EXPECT_TRUE(
        Saw("no provider for ICrashTools loaded from vesk_config json bindings, loading "
            "null provider NullDravoCrashTools"));
}

// Without the publishing SDK the game opens all the same.
TEST_F(StartUpTest, WaitsForThePublishingSdkOnlySoLong) {
    // Builds the one row of bindings around the name of the class, starts with it and passes on
    // the seconds that Start gives.
    const auto startWith = [this](const std::string& initializer) {
        const std::string row =
            R"({"id": "Bindings", "bindings": [{"Bind": "IDravoCoreInitializer", "To": ")" +
            initializer + R"(", "Options": ["ToSingleton", "CrossContext"]}]})";
        return Start({{"vesk_config", {row}}});
    };
    const double failed = startWith("FailingInitializer");
    EXPECT_GE(failed, 0);
    // A promise that has already failed costs no waiting, so this start is as quick as a usual
    // one.
    EXPECT_LT(failed, 1);
    EXPECT_TRUE(Saw("The game goes on without the publishing SDK: no configuration"));
    EXPECT_TRUE(Saw("InitCommand: VESK Initialisation is done"));
    // Clears the log as well; without it the line of the first start would satisfy the last check
    // of the second.
    Stop();

    // The limit is ten seconds, with one second of room for the rest of the start-up. A start that
    // doesn't end gives -1 and fails here too.
    EXPECT_NEAR(startWith("SilentInitializer"), 10, 1);
    EXPECT_TRUE(Saw("The game goes on without the publishing SDK: it doesn't answer."));
    EXPECT_TRUE(Saw("InitCommand: VESK Initialisation is done"));
}

TEST_F(StartUpTest, EndsWhereTheGameCantBePlayed) {
    moreContent.clear();
    // The list of components is left open, and each case closes it: "]}" leaves the kernel without
    // a database, while the second case adds GameDbInitializer first and so gets as far as the
    // missing controller.
    const std::string kernel =
        R"({"components": [{"type": "GameApplication"}, {"type": "IocRoot"})";
    const std::pair<std::string, std::string> cases[] = {
        {"]}", "The game can't start: its kernel has no game database."},
        {R"(, {"type": "GameDbInitializer"}]})",
         "The game can't start: there is no LocalFramework/GameMainController."},
    };
    for (const auto& [modules, line] : cases) {
        WriteFile("Framework/Morvane_Application.template.json", kernel + modules);
        // The result is not looked at; what counts is the logged reason and that the application
        // quits with the exit code 1.
        Start();
        EXPECT_TRUE(Saw(line));
        EXPECT_TRUE(Application::IsQuitting());
        EXPECT_EQ(Application::ExitCode(), 1);
        Stop();
    }
}

// A kernel without a scene manager of its own has a plain one.
TEST_F(StartUpTest, SwitchesScenesPlainly) {
    WriteFile("LocalFramework/Morvane_Application.template.json", R"({"components": [
        {"type": "GameApplication"}, {"type": "GameDbInitializer"}, {"type": "IocRoot"}]})");
    WriteFile("Levels/Hall.level.json", R"({"objects": [{"name": "Door"}]})");
    Start();
    const Ref<ISceneManager> scenes = GameApplication::Instance()->SceneManager();
    std::string told;
    scenes->SceneRequested().Add([&told](const std::string& scene) { told += "asked " + scene; });
    scenes->SceneLoadStarted().Add([&told](const std::string& scene) { told += ", on " + scene; });
    // Writes to the same text as the two listeners, so that the final string shows the order of
    // all three: the request is told first, then the preloading runs, and only then the load
    // begins.
    const ActionPtr preload = EnumerableAction::Create([&told] { told += ", preloaded"; });
    scenes->SwitchScene("Hall", {preload});
    Step(5);
    EXPECT_EQ(told, "asked Hall, preloaded, on Hall");
    EXPECT_TRUE(World::Find("Door"));
    // The kernel has to survive the change of scene.
    EXPECT_TRUE(GameApplication::Exists());
}

TEST_F(StartUpTest, KnowsWhetherTheInternetCanBeReached) {
    httplib::Server server;
    std::string address;
    server.Get("/ping", [&address](const httplib::Request& request, httplib::Response& response) {
        address = request.target;
        response.set_content("ok", "text/plain");
    });
    server.set_keep_alive_max_count(1);  // so that it can stop at once
    // Binding gives the port before the thread starts, since the configuration below needs it.
    const int port = server.bind_to_any_port("127.0.0.1");
    // Up to the join the checks are EXPECT and not ASSERT: an ASSERT that fails leaves the
    // function, and destroying a thread that hasn't been joined ends the program.
    std::thread serving([&server] { server.listen_after_bind(); });

    // In a format string {{ and }} stand for single braces, so only the {} in the address is
    // replaced by the port.
    Start({{"general_parameter_config",
            {fmt::format(R"({{"id": "NetworkCheckUrl", "type": "string",
                              "value": "http://127.0.0.1:{}/ping"}})",
                         port)}}});
    std::vector<bool> changes;
    Get<NetworkConnectionChangedSignal>()->AddListener(
        [&changes](bool is) { changes.push_back(is); });
    const Ref<NetworkCheck> check = Get<NetworkCheck>();
    // Until the first answer there counts as being no connection, which makes the first success a
    // change that is signalled.
    EXPECT_FALSE(check->HasInternetConnection());
    // The answers come over a real socket from another thread, so the test waits for them and
    // doesn't count frames.
    const auto waitFor = [&](std::size_t count) {
        EXPECT_TRUE(Eventually([&] { return changes.size() >= count; }));
    };
    waitFor(1);
    EXPECT_TRUE(check->HasInternetConnection());
    // Finding the text at position 0 means that the address starts with it; the value after "p="
    // is left open.
    EXPECT_EQ(address.rfind("/ping?p=", 0), 0u);
    // Faking changes what HasInternetConnection answers but signals nothing: the list at the end
    // holds just the true of the first answer and the false after the server's stop.
    check->SetFakeNoConnection(true);
    EXPECT_FALSE(check->HasInternetConnection());
    check->SetFakeNoConnection(false);
    EXPECT_TRUE(check->HasInternetConnection());

    // Ends listen_after_bind, without which the join would wait forever. After that a ping finds
    // nobody, and the second change follows.
    server.stop();
    serving.join();
    waitFor(2);
    EXPECT_FALSE(check->HasInternetConnection());
    EXPECT_THAT(changes, testing::ElementsAre(true, false));
}

TEST_F(StartUpTest, ReportsTheLoadingTime) {
    Start();
    const auto sdk = MakeOwned<RecordingAnalytics>();
    Get<AnalyticsService>()->SetDravoAnalytics(sdk.get());
    while (Clock::RealTime() < 7.9) Step(1);
    Get<FirstSceneLoadedSignal>()->Dispatch("CoverPage");
    // The loop ends at the first frame from 7.9 seconds on, yet 7 is expected: the time is cut to
    // whole seconds and not rounded to 8.
    EXPECT_EQ(sdk->event, "4 loadingTime clientVersion=0 loadingTime=7 platform=ANDROID");
    // Emptied so that the check below sees only what the second scene would log, which has to be
    // nothing.
    sdk->event.clear();
    Get<FirstSceneLoadedSignal>()->Dispatch("Map");
    EXPECT_EQ(sdk->event, "");
}

TEST_F(StartUpTest, AsksForTheStartOfTheSessionAndThenForBanners) {
    const Tables tables = {
        {"vesk_config", {R"({"id": "Bindings", "bindings": [{"Bind": "ILocationManager",
            "To": "FailingLocations", "Options": ["ToSingleton", "CrossContext"]}]})"}},
        {"general_parameter_config", {R"({"id": "ShowSessionStartOnFirstSession", "type": "bool",
            "value": "false"})"}}};
    // Nothing before it is known that the player may be a child, however often the game starts.
    for (const int age : {-1, -1, 6}) {
        // Start takes the tables by value, so each round gets a copy of its own.
        Start(tables);
        // In the rounds with -1 no age is written. It is set after the start-up but before the
        // scene is reported, which is early enough.
        if (age > 0) Preferences::SetInt(BirthYear::ageGateAgeKey, age);
        int banners = 0;
        Get<RequestBannersSignal>()->AddListener([&banners] { ++banners; });
        Get<FirstSceneLoadedSignal>()->Dispatch("CoverPage");
        // The bool counts as 0 or 1, so the last round expects exactly one request. No frame is
        // stepped in between: FailingPopup closes inside Open, and the banners are asked for while
        // the signal is still being dispatched.
        EXPECT_EQ(banners, age > 0);
        EXPECT_EQ(Get<ILocationManager>().As<FailingLocations>()->asked.size(), age > 0);
        Stop();
    }
}

// Each context has a signal of its own for it.
TEST_F(StartUpTest, TellsOfTheEndOfItsContexts) {
    Start();
    const Ref<IocRoot> root = GameApplication::Instance()->ModuleContainer()->Get<IocRoot>();
    std::string told;
    Get<OnDestroySignal>()->AddListener([&told] { told += "application "; });
    // Asked of the game context itself, since Get would give the signal of the application once
    // more.
    root->GameRoot()->context->Injections().GetInstance<OnDestroySignal>()->AddListener(
        [&told] { told += "game "; });
    root->GameRoot()->GetObject().Destroy();
    // One frame for the destruction to take effect. Only the game's own signal may have come by
    // then.
    Step(1);
    EXPECT_EQ(told, "game ");
    // Stopped here and not left to the destructor of the fixture, because told has to be alive
    // when the application's signal comes and is read afterwards.
    Stop();
    EXPECT_EQ(told, "game application ");
}

TEST_F(StartUpTest, KeepsNotificationsWhereTheKernelCarriesThem) {
    WriteFile("LocalFramework/Morvane_Application.template.json", R"({"components": [
        {"type": "GameApplication"}, {"type": "GameDbInitializer"}, {"type": "IocRoot"},
        {"type": "EngineNotifications"}]})");
    Start();
    const Ref<ILocalNotificationServices> notifications =
        GameApplication::Instance()->ServiceResolver()->Get<ILocalNotificationServices>();
    // ASSERT, since the next lines use the pointer; the size below is asserted for the same
    // reason, before the entries are taken by index.
    ASSERT_TRUE(notifications);
    const Date time = Clock::Now();
    notifications->Schedule("Cake", "It is ready.", "cake", time);
    notifications->Schedule("Gown", "", "", time);
    // No frame has run since Schedule, so both are still pending although their time is now. An
    // empty body and image are accepted, and the order is that of scheduling.
    ASSERT_EQ(notifications->Pending().size(), 2u);
    const ILocalGameNotifiation& first = *notifications->Pending()[0];
    EXPECT_EQ(first.Title() + first.Body() + first.Image(), "CakeIt is ready.cake");
    EXPECT_EQ(first.Time(), time);
    EXPECT_EQ(notifications->Pending()[1]->Title(), "Gown");
}

}  // namespace
}  // namespace game
