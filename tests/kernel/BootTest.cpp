#include "kernel/KernelFixture.h"

#include "engine/ioc/Command.h"
#include "engine/routine/Clock.h"
#include "kernel/boot/Module.h"
#include "kernel/services/ComponentService.h"
#include "kernel/signals/LifecycleSignals.h"

namespace game {
namespace {

// What happened, by whom it was told.
std::vector<std::string> told;

class LateModule : public Module {
public:
    Routine ModuleInitializer() override {
        co_yield NextFrame;
        told.push_back("late initialised");
    }
    void StartModule() override { told.push_back("late started"); }
};

class BrokenModule : public Module {
public:
    Routine ModuleInitializer() override {
        co_yield NextFrame;
        throw std::runtime_error("no luck");
    }
    void StartModule() override { told.push_back("broken started"); }
};

class RefusingModule : public Module {
public:
    TaskPtr GetInitializer(IModuleContainer&) override { throw std::runtime_error("not today"); }
    Routine ModuleInitializer() override { co_return; }
};

class SilentModule : public Module {
public:
    Routine ModuleInitializer() override {
        while (true) co_yield NextFrame;
    }
};

class ReportReady : public Command {
public:
    void Execute() override {
        told.push_back("commands run");
        GameApplication::Instance()->SetIocServicesInitDone(true);
    }
};
class NeverReady : public Command {
public:
    void Execute() override { Retain(); }
};

class BootTest : public KernelTest {
protected:
    BootTest() {
        told.clear();
        Types::Add<LateModule>();
        Types::Add<BrokenModule>();
        Types::Add<RefusingModule>();
        Types::Add<SilentModule>();
        WriteFile("Levels/Boot.level.json", R"({"objects": [{"name": "Boot", "components": [
            {"type": "GameInitializer", "openingScene": "First"}]}]})");
    }
    void WriteKernel(const std::string& modules) {
        WriteFile(
            "LocalFramework/Morvane_Application.template.json",
            R"({"components": [{"type": "GameApplication"}, {"type": "IocRoot"})" + modules + "]}");
    }
    // Frames until the kernel says that it is done.
    int Boot(int longest) {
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
    ContextBindings::Add(MainBindings::LifeCycle, [](BaseContext& context, IGameApplication&) {
        context.Commands().Bind<StartSignal>().To<ReportReady>().InSequence().Once();
    });
    StartEngine();
    const int frames = Boot(60);
    EXPECT_GT(frames, 0);
    // Where nothing waits, nothing costs a frame.
    EXPECT_LT(frames, 25);
    EXPECT_THAT(told, testing::ElementsAre("late initialised", "late started", "commands run"));
    EXPECT_TRUE(Saw("failed with module BrokenModule (Exception)"));
    EXPECT_TRUE(Saw("failed to retrieve initializer for module RefusingModule"));

    const Ref<IGameApplication> kernel = GameApplication::Instance();
    const Ref<IocRoot> root = kernel->ModuleContainer()->Get<IocRoot>();
    ASSERT_TRUE(root);
    EXPECT_FALSE(kernel->ModuleContainer()->Get<BrokenModule>());
    EXPECT_EQ(root->context, Context::Root());
    EXPECT_TRUE(root->GameRoot()->GetObject().IsPersistent());
    EXPECT_EQ(root->GameRoot()->GetTransform().GetParent(), &root->GetTransform());
}

// Whatever is missing or never answers: the game opens, and the console says what happened.
TEST_F(BootTest, EndsInEveryCase) {
    struct Case {
        const char* name;
        std::function<void()> prepare;
        double longest;  // seconds
        const char* line;
    };
    const Case cases[] = {
        {"no kernel template", [] {}, 2, "Unable to load Morvane_Application"},
        {"a module that never becomes ready",
         [this] { WriteKernel(R"(, {"type": "SilentModule"})"); }, 80, "did not become ready"},
        {"commands that never end",
         [this] {
             WriteKernel("");
             ContextBindings::Add(MainBindings::LifeCycle,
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
        EXPECT_GT(Boot(static_cast<int>(one.longest * 30)), 0);
        EXPECT_TRUE(Saw(one.line));
        engine.reset();
        GameApplication::Reset();
        ContextBindings::Reset();
        lines.clear();
    }
}

TEST_F(BootTest, RefusesTwoModulesOfOneClass) {
    WriteKernel(R"(, {"type": "LateModule"}, {"type": "LateModule"})");
    StartEngine();
    Levels::Load("Boot");
    Step(5);
    EXPECT_TRUE(Saw("two modules of the class LateModule"));
    EXPECT_TRUE(Application::IsQuitting());
}

TEST_F(BootTest, TellsOfPauseAndResume) {
    StartEngine();
    const Ref<GameApplication> kernel = GameApplication::CreateOrGet();
    std::vector<float> pauses;
    kernel->ApplicationEvents().Resumed().Add(
        [&pauses](float seconds) { pauses.push_back(seconds); });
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
            if (m_atOnce) m_done.Invoke(false);
        }

    private:
        Event<bool> m_done;
        bool m_atOnce;
    };
    Service first(true), second(false);
    std::vector<bool> results;
    std::make_shared<GameInitializer::ServiceInitializer>()->Run(
        {&first, &second}, [&results](bool ok) { results.push_back(ok); });
    first.Done().Invoke(true);
    EXPECT_TRUE(results.empty());
    second.Done().Invoke(true);
    second.Done().Invoke(true);
    EXPECT_THAT(results, testing::ElementsAre(false));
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
    EXPECT_TRUE(connection["own"]["b"].IsNull());
    EXPECT_TRUE(GameApplication::GetConfiguration("nowhere").IsNull());
    GameApplication::LoadLoggerConfig();
    EXPECT_EQ(CoreLogger::GetThreshold("SceneManager"), 500);
    EXPECT_EQ(CoreLogger::GetThreshold("Tasks"), 300);
    CoreLogger::SetThreshold("Tasks", 0);
    for (const std::string& name : CoreLogger::Modules()) CoreLogger::SetThreshold(name, 0);
}

}  // namespace
}  // namespace game
