/*
 * Checks how tasks, routines and the components that run them end: with which result and in which
 * frame. Tests make a Stage, start something on its host, step by hand and compare the told
 * string, where Done@3 means done in frame 3. A frame lasts half a second, so one second is two
 * frames. A task is Ready until it is started and then reports a single ending to its handlers,
 * whereas Handle gives a result at once, without frames going by. Tables make a new Stage for each
 * case, so that frames count from zero again.
 */
#include <gtest/gtest.h>

#include "core/Stage.h"
#include "core/logging/LoggerModules.h"
#include "core/tasks/AsyncOperationTask.h"
#include "core/tasks/EnumerableAction.h"
#include "core/tasks/RoutineRunner.h"
#include "engine/device/Console.h"
#include "engine/ioc/Context.h"

using namespace game;

namespace {

Routine Sleep(double seconds, int frames) {
    co_yield Seconds(seconds);
    while (frames-- > 0) co_yield NextFrame;
}

// Throws in the given step, counted from one: Fail(1) throws before it has waited at all, Fail(3)
// after two waits, in frame 2.
Routine Fail(int step) {
    while (--step > 0) co_yield NextFrame;
    throw std::runtime_error("broken");
}

// Done in a given frame.
class Delivery : public Operation {
public:
    // The frames count from the making of the operation, not from the start of the task that waits
    // for it.
    explicit Delivery(int frames) : m_due(Clock::FrameCount() + frames) {}
    bool IsDone() const override { return Clock::FrameCount() >= m_due; }
    float Progress() const override { return 0.25f; }

private:
    std::int64_t m_due;
};

}  // namespace

TEST(Tasks, EndInTheirFrame) {
    using Tasks = std::vector<TaskPtr>;
    const struct {
        const char* what;
        // Takes the host as a parameter because the stage of a case doesn't exist yet when the
        // table is built.
        TaskPtr (*make)(StageHost& host);
        // In seconds; -1 sets no limit. Zero sets none for a routine either, but ends an operation
        // at once. Waiters don't heed it: one second and a frame end as Done in spite of 0.1. A
        // routine is checked when it goes on, so a sleep of 2.5 seconds under a limit of 1 times
        // out in frame 5, and is Done if that step was its last. A routine has to pass the limit,
        // which takes until frame 3, while an operation just has to reach it, in frame 2.
        float timeout;
        const char* told;
    } cases[] = {
        {"no wait", [](auto& host) { return host.GetWaiter(0, 0); }, -1, "Done@0 "},
        {"three frames", [](auto& host) { return host.GetWaiter(0, 3); }, -1, "Done@3 "},
        {"seconds, then a frame", [](auto& host) { return host.GetWaiter(1, 1); }, 0.1f, "Done@3 "},

        {"routine without waits",
         [](auto& host) { return host.FromEnumerableAction([] { return Frames(0); }); }, -1,
         "Done@0 "},
        {"routine of three waits",
         [](auto& host) { return host.FromEnumerableAction([] { return Frames(3); }); }, 0,
         "Done@3 "},
        {"a wait past the time-out, then more",
         [](auto& host) { return host.FromEnumerableAction([] { return Sleep(2.5, 1); }); }, 1,
         "Timeout@5 "},
        {"a wait past the time-out, then the end",
         [](auto& host) { return host.FromEnumerableAction([] { return Sleep(2.5, 0); }); }, 1,
         "Done@5 "},
        {"time-out reached, but not passed",
         [](auto& host) { return host.FromEnumerableAction([] { return Frames(9); }); }, 1,
         "Timeout@3 "},
        {"error at once",
         [](auto& host) { return host.FromEnumerableAction([] { return Fail(1); }); }, -1,
         "Exception@0 "},
        {"error in the third step",
         [](auto& host) { return host.FromEnumerableAction([] { return Fail(3); }); }, -1,
         "Exception@2 "},
        {"condition that holds", [](auto& host) { return host.NullTask(); }, -1, "Done@0 "},
        {"condition that comes true",
         [](auto& host) {
             // The clock reads 1 after two steps of half a second.
             return host.FromPredicate([] { return Clock::Time() >= 1; }, "one second");
         },
         -1, "Done@2 "},

        {"nothing in a row", [](auto& host) { return host.Serialize({}); }, -1, "Done@0 "},
        {"three that end at once in a row",
         [](auto& host) {
             // Each task in a row costs a frame, even one that ends at once, which makes three.
             return host.Serialize({host.NullTask(), host.NullTask(), host.NullTask()});
         },
         -1, "Done@3 "},
        {"errors and waits in a row",
         [](auto& host) {
             // The error doesn't stop the row or show in its ending. It takes up one frame, the
             // waiter two, and one more passes after it: 1 + 2 + 1 = 4.
             return host.Serialize(
                 {host.FromEnumerableAction([] { return Fail(1); }), host.GetWaiter(0, 2)});
         },
         -1, "Done@4 "},
        {"a row that takes too long",
         [](auto& host) {
             // The limit is checked while the first task is still waiting: reached in frame 2,
             // passed in frame 3.
             return host.Serialize({host.GetWaiter(3, 0), host.NullTask()});
         },
         1, "Timeout@3 "},

        {"nothing side by side", [](auto& host) { return host.Parallelize(Tasks()); }, -1,
         "Done@0 "},
        {"two that end at once side by side",
         [](auto& host) {
             // Side by side there is no frame per task, unlike in a row.
             return host.Parallelize(Tasks{host.NullTask(), host.NullTask()});
         },
         -1, "Done@0 "},
        {"waits and errors side by side",
         [](auto& host) {
             // Ends with the slowest, in frame 3; the error in frame 1 neither ends the others
             // early nor changes the result.
             return host.Parallelize(
                 Tasks{host.GetWaiter(0, 3), host.FromEnumerableAction([] { return Fail(2); })});
         },
         -1, "Done@3 "},

        {"operation",
         [](auto& host) { return host.FromAsyncOperation(std::make_shared<Delivery>(4)); }, -1,
         "Done@4 "},
        {"operation made at the start",
         [](auto& host) {
             // Called when the task starts. Here that is still frame 0, so the operation is due in
             // frame 2.
             return host.FromAsyncOperation([] { return std::make_shared<Delivery>(2); });
         },
         5, "Done@2 "},
        {"operation without time",
         [](auto& host) { return host.FromAsyncOperation(std::make_shared<Delivery>(0)); }, 0,
         "Timeout@0 "},
        {"operation that there isn't",
         [](auto& host) {
             // A null operation ends the task with an exception ending; nothing is thrown at the
             // caller.
             return host.FromAsyncOperation([] { return std::shared_ptr<Operation>(); });
         },
         -1, "Exception@0 "},
        {"operation with too little time",
         [](auto& host) { return host.FromAsyncOperation(std::make_shared<Delivery>(9)); }, 1,
         "Timeout@2 "},
    };
    for (const auto& one : cases) {
        SCOPED_TRACE(one.what);
        Stage stage;
        const TaskPtr task = one.make(stage.host);
        EXPECT_EQ(task->State(), TaskState::Ready);
        EXPECT_EQ(task->Start(stage.Ending(), one.timeout), task);
        // Twelve frames are more than the slowest case needs, so a second ending would show up
        // too.
        stage.Step(12);
        EXPECT_EQ(stage.told, one.told);
        // The state says just that it is over; time-outs and errors are Done here as well.
        EXPECT_EQ(task->State(), TaskState::Done);
        task->Done().Add(stage.Ending());
        stage.Step(2);
        EXPECT_EQ(stage.told, one.told) << "a later handler is never called";
    }
}

// Cancelling takes effect at the next step. If that step is the last one, the routine has ended by
// itself and the result is Done. A cancelled row doesn't wait for the task it is in, while waiters
// and operations run on to their usual end.
TEST(Tasks, AreCancelled) {
    const struct {
        const char* what;
        TaskPtr (*make)(StageHost& host);
        const char* told;
    } cases[] = {
        {"one more step, then the end",
         [](auto& host) { return host.FromEnumerableAction([] { return Frames(3); }); },
         "Cancelled@1 "},
        {"one more step that is the last",
         [](auto& host) { return host.FromEnumerableAction([] { return Frames(1); }); }, "Done@1 "},
        {"a row",
         [](auto& host) {
             return host.Serialize({host.GetWaiter(0, 5), host.NullTask()});
         },
         "Cancelled@1 "},
        {"not a wait", [](auto& host) { return host.GetWaiter(0, 5); }, "Done@5 "},
        {"not an operation",
         [](auto& host) { return host.FromAsyncOperation(std::make_shared<Delivery>(5)); },
         "Done@5 "},
    };
    for (const auto& one : cases) {
        SCOPED_TRACE(one.what);
        Stage stage;
        const TaskPtr task = one.make(stage.host);
        task->Start(-1);
        // The handler is told the real ending, even if that is Done because the task can't be
        // cancelled.
        task->Cancel(stage.Ending());
        stage.Step(8);
        EXPECT_EQ(stage.told, one.told);
    }
}

TEST(Tasks, ReportOneEndingWhateverAHandlerDoes) {
    Stage stage;
    const TaskPtr task = stage.host.FromEnumerableAction([] { return Frames(2); });
    // Added before the handler that Start takes, so its error comes first and must not keep the
    // other from being called.
    task->Done().Add([&](TaskEnding) {
        // The task is already ending, so this neither changes the result nor calls the new
        // handler.
        task->Cancel(stage.Ending());
        throw std::runtime_error("careless");
    });
    task->Start(stage.Ending(), -1);
    // The handler's error isn't lost: it has to raise one of these two counts. Which one is left
    // open.
    const int errors = Console::Count(LineKind::Exception) + Console::Count(LineKind::Error);
    stage.Step(5);
    EXPECT_EQ(stage.told, "Done@2 ");
    EXPECT_GT(Console::Count(LineKind::Exception) + Console::Count(LineKind::Error), errors);
}

// The first two policies end the task with Exception and differ in the severity of the log line.
// With Raise, an error in the first step comes out of Start itself, while one in a later step
// comes up inside the frame loop and doesn't reach this test. In both cases no ending is told and
// the task isn't done.
TEST(Tasks, TreatErrorsByTheirPolicy) {
    const struct {
        ExceptionHandling handling;
        int step;
        const char* told;
        // How the logged text begins; empty means that no line from Tasks may appear. The time in
        // front follows from the step: the third runs in frame 2, at one second.
        const char* line;
    } cases[] = {
        {ExceptionHandling::ReportAsError, 1, "Exception@0 ",
         "0:Error:                  Tasks:exception raised by task [cake]: broken)\nStack:\n"},
        {ExceptionHandling::ReportAsError, 3, "Exception@2 ",
         "1:Error:                  Tasks:exception raised by task [cake] during iteration #3: "
         "broken, "},
        {ExceptionHandling::Ignore, 2, "Exception@1 ",
         "0.5:Notice:                  Tasks:exception raised by task [cake] during iteration #2: "
         "broken, "},
        {ExceptionHandling::Raise, 1, "raised@0 ", ""},
        {ExceptionHandling::Raise, 3, "", ""},
    };
    for (const auto& one : cases) {
        Stage stage;
        std::string lines;
        const Handler<LineKind, const std::string&> listener(
            [&](LineKind, const std::string& line) {
                // Keeps lines of the Tasks module alone. Its name comes after padding, and an
                // error raised in the frame loop may write lines from elsewhere.
                if (line.find(":Tasks:") != std::string::npos ||
                    line.find(" Tasks:") != std::string::npos)
                    lines += line;
            });
        Console::Written().Add(listener);
        stage.host.exceptionHandling = one.handling;
        const TaskPtr task = stage.host.FromEnumerableAction([&one] { return Fail(one.step); });
        task->SetName("cake");
        try {
            task->Start(stage.Ending(), -1);
        } catch (const std::runtime_error&) {
            stage.Tell("raised");
        }
        stage.Step(5);
        Console::Written().Remove(listener);
        EXPECT_EQ(stage.told, one.told);
        EXPECT_TRUE(lines.starts_with(one.line)) << lines;
        EXPECT_EQ(lines.empty(), *one.line == '\0') << lines;
        EXPECT_EQ(TaskStateExtensions::IsDone(task->State()),
                  one.handling != ExceptionHandling::Raise);
    }
}

// Handle tells how a task ends if it doesn't wait for frames to pass. On a routine that hasn't
// started it runs through the waits, here 100 seconds and nine frames, and leaves the task Ready
// to be started.
TEST(Tasks, RunToTheirEndAtOnce) {
    Stage stage;
    auto& host = stage.host;
    const TaskPtr sleeper = host.FromEnumerableAction([] { return Sleep(100, 9); });
    EXPECT_EQ(sleeper->Handle(), TaskEnding::Done);
    EXPECT_EQ(sleeper->State(), TaskState::Ready);

    // The time that a pause takes doesn't count against the time-out.
    Clock::SetTimeScale(0);
    // Ten frames at a time scale of zero use up nothing of the two seconds. The five frames after
    // that bring 2.5 seconds, so the next Handle finds the limit passed. None of these calls tells
    // the handler.
    sleeper->Start(stage.Ending(), 2);
    stage.Step(10);
    EXPECT_EQ(sleeper->Handle(), TaskEnding::Done);
    Clock::SetTimeScale(1);
    stage.Step(5);
    EXPECT_EQ(sleeper->Handle(), TaskEnding::Timeout);
    EXPECT_EQ(stage.told, "");

    // Unlike the routine above, a waiter and a row do call their handlers from Handle, in frame
    // 15.
    const TaskPtr waiter = host.GetWaiter(5, 5);
    waiter->Done().Add(stage.Ending());
    EXPECT_EQ(waiter->Handle(), TaskEnding::Done);
    const TaskPtr row = host.Serialize({host.NullTask(), host.NullTask()});
    row->Done().Add(stage.Ending());
    EXPECT_EQ(row->Handle(), TaskEnding::Done);
    // A waiter by itself is Done at once, but a row that holds one gives Timeout, as does an
    // operation that isn't due yet.
    EXPECT_EQ(host.Serialize({host.GetWaiter(1, 0)})->Handle(), TaskEnding::Timeout);
    EXPECT_EQ(host.FromAsyncOperation(std::make_shared<Delivery>(0))->Handle(), TaskEnding::Done);
    EXPECT_EQ(host.FromAsyncOperation(std::make_shared<Delivery>(1))->Handle(),
              TaskEnding::Timeout);
    EXPECT_EQ(stage.told, "Done@15 Done@15 ");
}

TEST(Tasks, TellTheirProgressFromNoneToWhole) {
    Stage stage;
    auto& host = stage.host;
    // Four is the expected number of steps, not a limit: the routine really has nine waits.
    const TaskPtr task =
        host.FromEnumerableAction(EnumerableAction::Create([] { return Frames(9); }, 4, "cake"));
    EXPECT_EQ(task->Name(), "cake");
    EXPECT_EQ(task->Progress(), 0);
    task->Start(-1);
    // The same value that EstimateProgress gives for two steps out of four.
    EXPECT_EQ(task->Progress(), 0.5f);
    // More steps than expected have been taken and the routine still runs, so the progress has to
    // stop at 1.
    stage.Step(8);
    EXPECT_EQ(task->Progress(), 1);

    const TaskPtr none = host.Parallelize(std::vector<TaskPtr>());
    EXPECT_EQ(none->Name(), "parallelization of 0 tasks");
    // With no tasks there is nothing to divide by, so none and whole depend on whether it was
    // started.
    EXPECT_EQ(none->Progress(), 0);
    none->Start(-1);
    EXPECT_EQ(none->Progress(), 1);

    const TaskPtr waiter = host.GetWaiter(2, 0);
    waiter->Start(-1);
    // Half a second out of two.
    stage.Step();
    EXPECT_EQ(waiter->Progress(), 0.25f);
    // Without seconds to wait for, a waiter counts as whole even before its start, although three
    // frames are to come.
    EXPECT_EQ(host.GetWaiter(0, 3)->Progress(), 1);
    const TaskPtr load = host.FromAsyncOperation(std::make_shared<Delivery>(3));
    load->Start(-1);
    EXPECT_EQ(load->Progress(), 0.25f);
}

TEST(Tasks, HaveTypedResults) {
    class Bake : public CoroutineTaskOf<std::string> {
    public:
        explicit Bake(StageHost& host) {
            // The action calls back into this object, so the routine can set the result of the
            // very task that runs it.
            Init(&host, EnumerableAction::Create([this] { return Work(); }));
        }
        Routine Work() {
            co_yield NextFrame;
            // Has to be set before the next call, which hands it to the handlers. They run ahead
            // of those for the ending, so cake is told before Done.
            m_result = "cake";
            InvokeResultSet();
        }
    };
    Stage stage;
    // Kept under its own type as well, for the calls made on it at the end.
    const auto bake = std::make_shared<Bake>(stage.host);
    const TaskPtrOf<std::string> task = bake;
    task->ResultSet().Add([&](const std::string& result) { stage.Tell(result); });
    task->Start(stage.Ending(), -1);
    stage.Step(2);
    EXPECT_EQ(stage.told, "cake@1 Done@1 ");
    EXPECT_EQ(task->Result(), "cake");
    EXPECT_EQ(bake->WorkTime(), 0.5);
    EXPECT_EQ(bake->ToString(), "[Task: Routine=, State=Done]");
}

// The routine loops for ever, so an ending can only come from the destruction of the worker. It is
// reported as Done, neither as an error nor as cancelled, although the host that started the task
// lives on.
TEST(Tasks, EndWithTheOwnerOfTheirRoutine) {
    class Worker : public Component {
    public:
        Routine Work() {
            while (true) co_yield NextFrame;
        }
    };
    Stage stage;
    auto& worker = SceneObject::Create("Worker").AddComponent<Worker>();
    const TaskPtr task = stage.host.FromEnumerableAction([&] { return worker.Work(); });
    task->Start(stage.Ending(), -1);
    stage.Step(2);
    worker.GetObject().Destroy();
    stage.Step(2);
    EXPECT_EQ(stage.told, "Done@4 ");
}

TEST(AsyncOperationTask, RunsOnTheApplicationsFactory) {
    Stage stage;
    auto& kernel = SceneObject::Create("Kernel").AddComponent<StageHost>();
    // Has to come before the start below. The operation then runs on this component, so destroying
    // the host that made the task doesn't stop it.
    TaskFactory::SetOfApplication(&kernel);
    stage.host.FromAsyncOperation(std::make_shared<Delivery>(3))->Start(stage.Ending(), -1);
    stage.host.GetObject().Destroy();
    stage.Step(5);
    EXPECT_EQ(stage.told, "Done@3 ");
}

TEST(ControllerTask, RunsItsOwnRoutine) {
    class Bake : public ControllerTask {
    public:
        using ControllerTask::Cancel;
        using ControllerTask::ControllerTask;
        // Overriding this one hides the overloads of the base class, which is why they are brought
        // back above.
        void Cancel() override {}

    protected:
        // One second is two frames and the wait makes three, hence Done@3.
        Routine Controller() override { return Sleep(1, 1); }
    };
    Stage stage;
    const auto bake = std::make_shared<Bake>(&stage.host);
    bake->Starting().Add([&] { stage.Tell("starting"); });
    bake->Start(stage.Ending(), -1);
    stage.Step(4);
    // A second task, because the first has ended. Handle passes over the waits and still tells its
    // handlers, in the current frame.
    const auto atOnce = std::make_shared<Bake>(&stage.host);
    atOnce->Done().Add(stage.Ending());
    EXPECT_EQ(atOnce->Handle(), TaskEnding::Done);
    EXPECT_EQ(stage.told, "starting@0 Done@3 Done@4 ");
}

// In a row the waits add up, 2 + 0 + 2 = 4, and routines without waits cost nothing. Side by side
// the longest counts, plus one frame: 2 + 1 = 3, or 1 if nothing waits. The expanded kind doesn't
// sit out seconds, so ten of them are over in two frames. A condition with a limit has to pass it:
// one second takes until frame 3.
TEST(EnumerableAction, CombinesRoutines) {
    const RoutineFactory two = [] { return Frames(2); };
    const RoutineFactory none = &EnumerableAction::NullAction;
    const RoutineFactory sleep = [] { return Sleep(10, 0); };
    const auto action = [](RoutineFactory factory) { return EnumerableAction::Create(factory); };
    const struct {
        const char* what;
        RoutineFactory factory;
        int frames;
    } cases[] = {
        {"nothing in a row", EnumerableAction::Serialize(std::vector<RoutineFactory>()), 0},
        {"a row", EnumerableAction::Serialize(std::vector{two, none, two}), 4},
        {"a row of actions",
         [=] {
             return EnumerableAction::Serialize(std::vector{action(two), action(two)})->Run();
         },
         4},
        {"two", EnumerableAction::Concat(two, two), 4},
        {"side by side", EnumerableAction::Parallelize({two, none, two}), 3},
        {"side by side, without a wait", EnumerableAction::Parallelize({none, none, none}), 1},
        {"side by side, sleeping", EnumerableAction::ParallelizeExpanded({sleep}), 2},
        {"callables",
         [] {
             // Unlike empty routines in a row, each callable takes a frame of its own.
             return EnumerableAction::FromActions({[] {}, [] {}, [] {}});
         },
         3},
        {"condition",
         [] { return EnumerableAction::WaitForPredicate([] { return Clock::Time() >= 1; }, -1); },
         2},
        {"condition with a limit",
         [] { return EnumerableAction::WaitForPredicate([] { return false; }, 1); }, 3},
        {"condition with no time",
         [] { return EnumerableAction::WaitForPredicate([] { return false; }, 0); }, 1},
        {"waits in a row", EnumerableAction::Concat([] { return Sleep(1, 0); }, two), 4},
    };
    for (const auto& one : cases) {
        SCOPED_TRACE(one.what);
        Stage stage;
        // The loop below gives up after 20 frames, so a routine that doesn't end fails the
        // comparison and can't hang the test.
        const RoutineHandle routine = stage.host.StartCoroutine(one.factory);
        while (routine.IsRunning() && stage.frame < 20) stage.Step();
        EXPECT_EQ(stage.frame, one.frames);
    }
}

// The result is worked out at the end of a run, not when it is made, so the runs give 1 and 2
// although both exist before the first step. The handler passed to the first run stays with the
// action and hears of the second as well.
TEST(EnumerableAction, AnnouncesTheResultOfEachRun) {
    Stage stage;
    int result = 0;
    const auto action =
        EnumerableAction::Create<int>([] { return Frames(1); }, [&result] { return ++result; }, 4);
    // The default name is compared letter by letter, in this spelling.
    EXPECT_EQ(action->Name(), "<unkonwn>");
    EXPECT_EQ(action->EstimateProgress(2), 0.5f);
    Routine first = action->Run([&](int value) { stage.Tell(std::to_string(value)); });
    Routine second = action->Run();
    // True while the routine waits, false once it has ended. Stepping by hand moves no frame,
    // hence the zeros in the told string.
    EXPECT_TRUE(first.Step());
    EXPECT_FALSE(first.Step());
    EXPECT_EQ(stage.told, "1@0 ");
    EXPECT_TRUE(second.Step());
    EXPECT_FALSE(second.Step());
    EXPECT_EQ(stage.told, "1@0 2@0 ");
}

TEST(ComponentDispatcher, RunsPostedActionsInTheirFrame) {
    Stage stage;
    auto& dispatcher = SceneObject::Create("Posts").AddComponent<ComponentDispatcher>();
    const auto tell = [&](const char* what) { return [&stage, what] { stage.Tell(what); }; };
    dispatcher.Post(tell("third"), 3);
    // Due in the same frame as the action that tells first, which must run in spite of the error.
    dispatcher.Post([] { throw std::runtime_error("broken"); }, 1);
    // A delay of zero frames means that the action isn't run at all.
    dispatcher.Post(tell("never"), 0);
    dispatcher.Post(
        [&] {
            stage.Tell("first");
            // Counted from the frame in which the action runs: posted in frame 1, due in frame 2.
            dispatcher.Post(tell("posted"), 1);
        },
        1);
    // Runs inside the call, ahead of everything posted before it.
    dispatcher.Send(tell("now"));
    stage.Step(5);
    EXPECT_EQ(stage.told, "now@0 first@1 posted@2 third@3 ");

    stage.told.clear();
    // Five actions are due in frame 6, but just two run in each frame, so the rest moves on: 2, 2
    // and 1.
    dispatcher.actionsPerIteration = 2;
    for (int i = 0; i < 5; ++i) dispatcher.Post(tell("x"), 1);
    stage.Step(4);
    EXPECT_EQ(stage.told, "x@6 x@6 x@7 x@7 x@8 ");

    // Shown again by an action, it goes on with the others.
    stage.told.clear();
    dispatcher.Post(
        [&] {
            for (int i = 0; i < 2; ++i) dispatcher.Post(tell("inner"), 1);
            // Hiding and showing restarts the dispatcher in the middle of its own round. The inner
            // actions then run in this frame, ahead of the outer one, which must be neither lost
            // nor run twice.
            dispatcher.GetObject().SetActive(false);
            dispatcher.GetObject().SetActive(true);
        },
        1);
    dispatcher.Post(tell("outer"), 1);
    stage.Step(2);
    EXPECT_EQ(stage.told, "inner@10 inner@10 outer@10 ");
}

TEST(CoroutineFactory, WaitsForTasksAndConditions) {
    Stage stage;
    auto& host = stage.host;
    const TaskPtr task = host.FromEnumerableAction([] { return Frames(3); });
    const auto never = [] { return false; };
    // Each wait goes with the frame in which it is first seen to have ended. Waiting for a task
    // takes one frame more than the task: 3 + 1 = 4. A limit just has to be reached here, so one
    // second takes two frames and zero takes none. Both waits in the last row start now and run
    // side by side, so joining them gives 4 + 1 = 5 and not 4 + 2.
    const std::vector<std::pair<RoutineHandle, int>> waits{
        {host.StartWait(host.NullTask()), 1},
        {host.Wait(task), 4},
        {host.Wait(task, 1), 2},
        {host.StartWait(never, 0), 0},
        {host.StartWait(never, 1), 2},
        {host.Concat(host.StartWait(never, 2), host.StartWait(never, 1)), 5},
    };
    // Wait doesn't start the task itself, in contrast to StartWait, so it has to be started here.
    task->Start(-1);
    std::vector<int> ended(waits.size(), -1);
    // Looks before it steps, or a wait that ends in frame 0 would be noted a frame late.
    for (; stage.frame < 8; stage.Step())
        for (std::size_t i = 0; i < waits.size(); ++i)
            if (ended[i] < 0 && !waits[i].first.IsRunning()) ended[i] = stage.frame;
    for (std::size_t i = 0; i < waits.size(); ++i) EXPECT_EQ(ended[i], waits[i].second) << i;
    EXPECT_THROW(host.StartCoroutine(RoutineFactory()), std::runtime_error);
}

TEST(RoutineRunner, RunsOnTheContextsObject) {
    Stage stage;
    Context& context = Context::Create<Context>(stage.host);
    // Runners asked for below come from this binding, and their routines run on the object that
    // holds the context.
    context.Injections().Bind<IRoutineRunner>().To<RoutineRunner>().ToSingleton();
    const auto runner = context.Injections().GetInstance<IRoutineRunner>();
    const RoutineHandle stopped = runner->StartCoroutine(Frames(5));
    const RoutineHandle running = runner->StartCoroutine(Frames(5));
    // Stops just the one it is given; the other, started in the same way, goes on.
    runner->StopCoroutine(stopped);
    EXPECT_FALSE(stopped.IsRunning());
    EXPECT_TRUE(running.IsRunning());
    // Hiding the context's object ends the second routine, which shows where the runner had
    // started it.
    stage.host.GetObject().SetActive(false);
    EXPECT_FALSE(running.IsRunning());
}
