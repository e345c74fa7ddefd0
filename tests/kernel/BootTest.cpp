/*
 * Starts the kernel from templates and levels that the tests write as JSON, and checks in which
 * order modules, contexts and commands come up, which failures the game survives and which end it.
 * The module classes put lines into told as they go, while the kernel's own complaints are read
 * from the console. The common path is WriteKernel, then context bindings, StartEngine and Boot,
 * which loads the level and steps frames until the kernel reports. Some tests skip the level and
 * drive the kernel or its module container by hand. Templates and bindings must be in place before
 * the start-up that reads them.
 */
#include "kernel/KernelFixture.h"

#include "engine/ioc/Command.h"
#include "engine/routine/Clock.h"
#include "kernel/boot/ISplashScreen.h"
#include "kernel/boot/Module.h"
#include "kernel/services/ComponentService.h"
#include "kernel/signals/LifecycleSignals.h"

namespace game {
namespace {

// What happened, by whom it was told.
std::vector<std::string> told;

// Takes one frame to initialise, so the order of its two lines shows whether the start really
// waited for the initialiser to end.
class LateModule : public Module {
public:
    Routine ModuleInitializer() override {
        co_yield NextFrame;
        told.push_back("late initialised");
    }
    void StartModule() override { told.push_back("late started"); }
};

// Fails inside the running routine, one frame after the kernel has accepted the initialiser. Its
// start line must therefore never appear in told.
class BrokenModule : public Module {
public:
    Routine ModuleInitializer() override {
        co_yield NextFrame;
        throw std::runtime_error("no luck");
    }
    void StartModule() override { told.push_back("broken started"); }
};

// Fails one step earlier than BrokenModule: the exception leaves GetInitializer itself, so there
// is no task yet that could report it.
class RefusingModule : public Module {
public:
    TaskPtr GetInitializer(IModuleContainer&) override { throw std::runtime_error("not today"); }
    Routine ModuleInitializer() override { co_return; }
};

// Its routine has no end, so only a time limit of the waiting side can get past it.
class SilentModule : public Module {
public:
    Routine ModuleInitializer() override {
        while (true) co_yield NextFrame;
    }
};

class WantedModule : public Module {
public:
    Routine ModuleInitializer() override { co_return; }
    void StartModule() override { told.push_back("wanted started"); }
};

// Asks for another module in the middle of its own start. The line it leaves tells whether the
// container could hand that module out at this moment.
class AskingModule : public Module {
public:
    Routine ModuleInitializer() override { co_return; }
    void StartModule() override {
        const bool found = !!_moduleContainer->Get<WantedModule>();
        told.push_back(found ? "asking started" : "nothing found");
    }
};

// Ends when the test says so.
class SplashByHand : public TaskQueue, public ISplashScreen {
public:
    ITaskQueue& Queue() override { return *this; }
    // The qualified name matters: a plain ManualStart() would call this override again without
    // end.
    void ManualStart() override { TaskQueue::ManualStart(); }
    Event<>& Done() override { return m_done; }

private:
    Event<> m_done;
};

// Stands for the last step of a good start: the flag it sets is what the kernel waits for once the
// start commands are running.
class ReportReady : public Command {
public:
    void Execute() override {
        told.push_back("commands run");
        GameApplication::Instance()->SetIocServicesInitDone(true);
    }
};
class NeverReady : public Command {
public:
    // Retains itself without a release and never sets the flag, so the kernel waits until its time
    // limit.
    void Execute() override { Retain(); }
};

class BootTest : public KernelTest {
protected:
    // The list told outlives a single test and has to be emptied here, or the exact comparisons
    // would see lines of an earlier one. The types are registered because the JSON names
    // components by their class.
    BootTest() {
        told.clear();
        Types::Add<LateModule>();
        Types::Add<BrokenModule>();
        Types::Add<RefusingModule>();
        Types::Add<SilentModule>();
        Types::Add<WantedModule>();
        Types::Add<AskingModule>();
        Types::Add<SplashByHand>();
        // A default only: a test that needs another boot level writes the same file again before
        // it starts the engine.
        WriteFile("Levels/Boot.level.json", R"({"objects": [{"name": "Boot", "components": [
            {"type": "GameInitializer", "openingScene": "First"}]}]})");
    }
    // The text is pasted right behind the IocRoot entry, so it must be empty or begin with a
    // comma. With one module given, the template ends up with three components.
    void WriteKernel(const std::string& modules) {
        WriteFile(
            "LocalFramework/Morvane_Application.template.json",
            R"({"components": [{"type": "GameApplication"}, {"type": "IocRoot"})" + modules + "]}");
    }
    // Frames until the kernel says that it is done.
    int Boot(int longest) {
        // Gives the number of frames stepped, or -1 if the kernel has not reported within the
        // longest allowed. A report during the load itself would give 0, which the tests that
        // expect a normal start do not accept.
        bool done = false;
        GameApplication::InitDone().Add([&done] { done = true; });
        Levels::Load("Boot");
        int frames = 0;
        while (!done && frames < longest) {
            Step(1);
            ++frames;
        }
        return done ? frames : -1;
    }
};

TEST_F(BootTest, InitialisesModulesThenContextsThenCommands) {
    WriteKernel(R"(, {"type": "LateModule", "loadingStage": -5}, {"type": "BrokenModule"},
                     {"type": "RefusingModule"})");
    // Added before the boot, because the function runs when a context sets up its life cycle.
    // Without ReportReady nothing in this test would tell the kernel that the services are ready.
    ContextBindings::Add(MainBindings::BindLifeCycle, [](BaseContext& context, IGameApplication&) {
        context.Commands().Bind<StartSignal>().To<ReportReady>().InSequence().Once();
    });
    StartEngine();
    const int frames = Boot(60);
    EXPECT_GT(frames, 0);
    // Where nothing waits, nothing costs a frame.
    EXPECT_LT(frames, 25);
    // An exact list: the two failing modules leave no line, and they do not keep the others from
    // starting.
    EXPECT_THAT(told, testing::ElementsAre("late initialised", "late started", "commands run"));
    EXPECT_TRUE(Saw("failed with module BrokenModule (Exception)"));
    EXPECT_TRUE(Saw("failed to retrieve initializer for module RefusingModule"));

    const Ref<IGameApplication> kernel = GameApplication::Instance();
    const Ref<IocRoot> root = kernel->ModuleContainer()->Get<IocRoot>();
    ASSERT_TRUE(root);
    EXPECT_FALSE(kernel->ModuleContainer()->Get<BrokenModule>());
    // Nobody provides it: the static access serves everybody.
    EXPECT_FALSE(kernel->Configuration());
    EXPECT_EQ(root->context, Context::Root());
    EXPECT_TRUE(root->GameRoot()->GetObject().IsPersistent());
    EXPECT_EQ(root->GameRoot()->GetTransform().GetParent(), &root->GetTransform());

    // Of the kernel's events, those that have a signal go out as that.
    BindShared<GameResumedSignal>(root->context->Injections());
    root->HookupApplicationEvents();
    float pause = 0;
    root->context->Injections().GetInstance<GameResumedSignal>()->AddListener(
        [&pause](float seconds) { pause = seconds; });
    Application::ReportPause(true);
    // One single frame of 2 seconds, a value that a float holds exactly, so the pause can be
    // compared without a tolerance.
    FrameLoop::Step(2);
    Application::ReportPause(false);
    EXPECT_EQ(pause, 2);
}

// Whatever is missing or never answers: the game opens, and the console says what happened.
TEST_F(BootTest, EndsInEveryCase) {
    // One start-up that cannot succeed as usual. The prepare function runs before the engine
    // starts, and line is a part of the console line that must appear.
    struct Case {
        const char* name;
        std::function<void()> prepare;
        double longest;  // seconds
        const char* line;
    };
    // The order counts: the folder is not emptied between the cases, so the one without a template
    // has to come before those that write one.
    const Case cases[] = {
        {"no kernel template", [] {}, 2, "Unable to load Morvane_Application"},
        {"a template without a kernel",
         [this] {
             WriteFile("LocalFramework/Morvane_Application.template.json", R"({"components": []})");
         },
         2, "the kernel has no contexts"},
        {"a module that never becomes ready",
         [this] { WriteKernel(R"(, {"type": "SilentModule"})"); }, 80, "did not become ready"},
        {"commands that never end",
         [this] {
             WriteKernel("");
             ContextBindings::Add(MainBindings::BindLifeCycle,
                                  [](BaseContext& context, IGameApplication&) {
                                      context.Commands().Bind<StartSignal>().To<NeverReady>();
                                  });
         },
         40, "the contexts' services did not become ready"},
    };
    for (const Case& one : cases) {
        SCOPED_TRACE(one.name);
        one.prepare();
        StartEngine();
        // Step takes 30 frames for a second, so the limits of 2, 80 and 40 seconds become 60, 2400
        // and 1200 frames. Boot returns -1 if the game has not opened by then, which fails the
        // check.
        EXPECT_GT(Boot(static_cast<int>(one.longest * 30)), 0);
        EXPECT_TRUE(Saw(one.line));
        // The kernel and the bindings are static and would leak into the next case. The engine
        // goes first, as in the fixture's destructor.
        engine.reset();
        GameApplication::Reset();
        ContextBindings::Reset();
        // Otherwise a message of this case could satisfy the check of a later one.
        lines.clear();
    }
}

// The player was elsewhere for a minute, where no command can go on.
TEST_F(BootTest, APauseIsNoneOfTheTimeThatCommandsMayTake) {
    WriteKernel("");
    ContextBindings::Add(MainBindings::BindLifeCycle, [](BaseContext& context, IGameApplication&) {
        context.Commands().Bind<StartSignal>().To<NeverReady>();
    });
    StartEngine();
    // After 60 frames, or 2 seconds, the kernel is still waiting for the command that never ends.
    EXPECT_EQ(Boot(60), -1);
    Clock::SetTimeScale(0);
    // A single frame of 60 seconds, longer than the 40 within which EndsInEveryCase sees the
    // kernel give up. With a time scale of 0 it must not count towards that limit.
    FrameLoop::Step(60);
    Clock::SetTimeScale(1);
    // Time runs again for one frame, which gives the waiting kernel a chance to look at its limit
    // and complain if the pause had counted.
    Step(1);
    EXPECT_FALSE(Saw("the contexts' services did not become ready"));
}

TEST_F(BootTest, HandsOutModulesWhileOthersStart) {
    WriteKernel(R"(, {"type": "LateModule", "loadingStage": -5}, {"type": "BrokenModule"},
                     {"type": "AskingModule"}, {"type": "WantedModule", "loadingStage": 7})");
    StartEngine();
    // No level is loaded here, so no GameInitializer runs the stages and the test can call them
    // one by one.
    const Ref<GameApplication> kernel = GameApplication::CreateOrGet();
    const auto modules = kernel->ModuleContainer().As<ModuleContainer>();
    int ended = 0;
    // Covers the stages from -9 to -1, which takes in LateModule at -5 and leaves the other three
    // modules alone.
    modules->Init(-9, -1, [&ended] { ++ended; });
    // LateModule still waits for its frame. A request at this point gets nothing and a line on the
    // console instead of a half-initialised module.
    EXPECT_FALSE(modules->Get<LateModule>());
    EXPECT_TRUE(Saw("module LateModule is initializing and cannot be retrieved at the moment"));
    Step(3);
    EXPECT_EQ(ended, 1);
    EXPECT_TRUE(modules->Get<LateModule>());

    // Called without a callback, and the failure is expected at once: BrokenModule gets past its
    // frame within the call, with no Step in between.
    modules->Init(0, 0);
    EXPECT_TRUE(Saw("failed to initalize module BrokenModule: Exception"));
    EXPECT_FALSE(modules->Get<BrokenModule>());

    modules->Start();
    // The second call may only complain. If it started the modules again, the list below would
    // hold their lines twice.
    modules->Start();
    EXPECT_TRUE(Saw("Start called twice!"));
    // WantedModule has stage 7 and was in neither range given to Init. AskingModule still finds
    // it, so the container brings it up on request, and its start line follows that of the one who
    // asked.
    EXPECT_THAT(told, testing::ElementsAre("late initialised", "late started", "asking started",
                                           "wanted started"));
}

// The first level goes in the middle of the start-up, and another one begins it anew.
TEST_F(BootTest, StartsAnewWhenTheFirstStartDiesWithItsLevel) {
    WriteKernel(R"(, {"type": "LateModule"})");
    ContextBindings::Add(MainBindings::BindLifeCycle, [](BaseContext& context, IGameApplication&) {
        context.Commands().Bind<StartSignal>().To<ReportReady>().InSequence().Once();
    });
    StartEngine();
    Levels::Load("Boot");
    Step(1);
    // CreateOrGet reaches the kernel during the start-up without the complaint about early access
    // that Instance makes further down.
    const Ref<GameApplication> kernel = GameApplication::CreateOrGet();
    // A second initialisation while the first is under way must be turned away with a message, and
    // must not disturb the first.
    kernel->StartRoutine(kernel->Init(false));
    const std::string refusal = "attempt to initialize kernel while already doing so!";
    EXPECT_TRUE(Saw(refusal));
    const std::string early = "early access to application singleton";
    EXPECT_FALSE(Saw(early));
    // Early access is reported, but the caller still gets the kernel.
    EXPECT_EQ(GameApplication::Instance(), kernel);
    EXPECT_TRUE(Saw(early));
    // From here on only the second start counts. Loading the level again takes the first
    // GameInitializer away in the middle of its work.
    lines.clear();
    EXPECT_GT(Boot(60), 0);
    EXPECT_TRUE(Saw("GameApplication initialization called twice!"));
    // The kernel has survived the level, so the new start must neither be refused as a parallel
    // one nor touch the singleton too early.
    EXPECT_FALSE(Saw(refusal) || Saw(early));
}

TEST_F(BootTest, LeavesTheSplashScreenOnlyWithAWorkingKernel) {
    WriteFile("Levels/Boot.level.json", R"({"objects": [{"name": "Boot", "components": [
        {"type": "GameInitializer"}, {"type": "SplashByHand", "autoStart": false}]}]})");
    // SilentModule keeps the kernel from ever being ready, so it exists without working when the
    // splash screen ends.
    WriteKernel(R"(, {"type": "SilentModule"})");
    StartEngine();
    Levels::Load("Boot");
    Step(3);
    EXPECT_TRUE(GameApplication::Exists());
    // The splash screen reports its end by hand after three frames. As the kernel is not ready,
    // the game quits with an error and does not go on.
    World::FindComponent<SplashByHand>()->Done().Invoke();
    EXPECT_TRUE(Saw("Error:Init:failed to start the application"));
    EXPECT_FALSE(Saw("GameApplication.Instance =="));
    EXPECT_TRUE(Application::IsQuitting());
}

TEST_F(BootTest, RefusesTwoModulesOfOneClass) {
    WriteKernel(R"(, {"type": "LateModule"}, {"type": "LateModule"})");
    StartEngine();
    Levels::Load("Boot");
    Step(5);
    // Modules are looked up by class, so two of one class would be ambiguous. Unlike a module that
    // fails, this ends the application.
    EXPECT_TRUE(Saw("two modules of the class LateModule"));
    EXPECT_TRUE(Application::IsQuitting());
}

TEST_F(BootTest, TellsOfPauseAndResume) {
    StartEngine();
    const Ref<GameApplication> kernel = GameApplication::CreateOrGet();
    std::vector<float> pauses;
    kernel->ApplicationEvents().Resumed().Add(
        [&pauses](float seconds) { pauses.push_back(seconds); });
    // Brings the clock to 100 in one frame. The pause then lasts 30.5 seconds and ends at 130.5,
    // and floats hold these values exactly.
    FrameLoop::Step(100);
    Application::ReportPause(true);
    FrameLoop::Step(30.5);
    Application::ReportPause(false);
    EXPECT_THAT(pauses, testing::ElementsAre(30.5f));
    EXPECT_TRUE(Saw("Game Paused at time 100"));
    EXPECT_TRUE(Saw("Game Resumed at time 130.5, after 30.5 seconds"));
}

TEST_F(BootTest, PreparingServicesReportOnce) {
    // One reports inside its start, and again later.
    class Service : public NullService, public IApplicationPreInit {
    public:
        explicit Service(bool atOnce) : m_atOnce(atOnce) {}
        Event<bool>& Done() override { return m_done; }
        void Init() override {
            // Reports failure while Run is still starting the services, so the runner has to
            // listen before it calls Init and must not take this first report for the last.
            if (m_atOnce) m_done.Invoke(false);
        }

    private:
        Event<bool> m_done;
        bool m_atOnce;
    };
    Service first(true), second(false);
    std::vector<bool> results;
    // The test keeps no pointer to the runner, although the answer comes only after this statement
    // has ended.
    std::make_shared<GameInitializer::ServiceInitializer>()->Run(
        {&first, &second}, [&results](bool ok) { results.push_back(ok); });
    // A second report of the same service. It must neither stand in for the missing one nor turn
    // the earlier false into true.
    first.Done().Invoke(true);
    EXPECT_TRUE(results.empty());
    second.Done().Invoke(true);
    second.Done().Invoke(true);
    // One false and one true make false, and the repeated report of the second service brings no
    // second result.
    EXPECT_THAT(results, testing::ElementsAre(false));
}

TEST_F(BootTest, LooksForResourcesInTheGamesFoldersFirst) {
    WriteFile("Framework/Hat.txt", "felt");
    WriteFile("Framework/Veil.txt", "silk");
    WriteFile("LocalFramework/Veil.txt", "lace");
    StartEngine();
    const auto find = [](const std::string& name) {
        const auto text = GameApplication::LoadFrameworkResource<TextResource>(name);
        return text ? text->GetText() : "none";
    };
    // The list is compared as a whole below, so the lines of the engine's start have to go.
    lines.clear();
    EXPECT_EQ(find("Hat"), "felt");
    const std::string info = "Info:GameApplication:resource Hat not found in ";
    EXPECT_THAT(lines,
                testing::ElementsAre(info + "Android/LocalFramework, looking in LocalFramework...",
                                     info + "LocalFramework, looking in Android/Framework...",
                                     info + "Android/Framework, looking in Framework..."));
    // Both folders have a Veil and the game's own wins. The cascading load in the next check
    // returns the two of them.
    EXPECT_EQ(find("Veil"), "lace");
    EXPECT_EQ(GameApplication::LoadCascadingFrameworkResource<TextResource>("Veil").size(), 2u);
    EXPECT_EQ(find("Shoe"), "none");
    EXPECT_EQ(lines.back(), "Warning:GameApplication:resource Shoe not found in framework paths!");
}

TEST_F(BootTest, MergesConfigurationsAndSetsThresholds) {
    WriteFile("LocalFramework/Config/connection.json", R"({"server": "A", "own": {"a": 1}})");
    WriteFile("Framework/Config/connection.json",
              R"({"server": "B", "syncType": "Off", "own": {"b": 2}})");
    WriteFile("Framework/Config/logger.json", R"({"Default": "Warning", "Tasks": "Debug"})");
    StartEngine();
    const DataElement connection = GameApplication::GetConfiguration("connection");
    EXPECT_EQ(connection["server"].ToString(), "A");
    EXPECT_EQ(connection["syncType"].ToString(), "Off");
    // Merging works on the top level only: syncType is filled in from the framework, but own is
    // taken whole from the game's file, so its b is missing.
    EXPECT_TRUE(connection["own"]["b"].IsNull());
    EXPECT_TRUE(GameApplication::GetConfiguration("nowhere").IsNull());
    GameApplication::LoadLoggerConfig();
    // SceneManager has no entry of its own and gets the default, Warning, which is 500. Tasks has
    // one, Debug, which is 300.
    EXPECT_EQ(CoreLogger::GetThreshold("SceneManager"), 500);
    EXPECT_EQ(CoreLogger::GetThreshold("Tasks"), 300);
    // Thresholds are static and outlast the engine. They go back to 0, below the 300 of Debug, so
    // that later tests see their lines.
    CoreLogger::SetThreshold("Tasks", 0);
    for (const std::string& name : CoreLogger::Modules()) CoreLogger::SetThreshold(name, 0);
}

}  // namespace
}  // namespace game
