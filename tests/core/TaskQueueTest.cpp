/*
 * Checks when a queue starts its tasks, one after another, and what delays or ends them. Each test
 * fills the queue of a QueueStage, steps the frames by hand and compares the told string, where
 * b@3 means that b started in frame 3. Tests switch off the queue or hide its object between
 * steps, since the two act differently on a running task. A frame is half a second, so time limits
 * can be counted in frames.
 */
#include "core/tasks/TaskQueue.h"

#include <gtest/gtest.h>

#include "core/Stage.h"
#include "core/logging/CoreLogger.h"
#include "engine/device/Console.h"

using namespace game;

namespace {

// A queue that tells what its tasks do.
struct QueueStage : Stage {
    TaskQueue& queue = SceneObject::Create("Queue").AddComponent<TaskQueue>();

    TaskPtr Add(std::string name, int frames) {
        // The routine is made when the queue calls this function, not here, so the name is told at
        // the task's start.
        return queue.Enqueue([this, name, frames] { return Work(this, name, frames); }, name);
    }
    // A coroutine copies its parameters into its frame, while captures of a lambda would go with
    // the lambda. The stage is a plain pointer and has to outlive the task.
    static Routine Work(QueueStage* stage, std::string name, int frames) {
        stage->Tell(name);
        while (frames-- > 0) co_yield NextFrame;
    }
    void TellEmpty() {
        queue.QueueEmpty().Add([this] { Tell("empty"); });
    }
};

Routine Child(int frames) {
    while (frames-- > 0) co_yield NextFrame;
}
// The child runs on the host by itself, and this routine goes on once it has ended.
Routine WaitForChild(Component* host) {
    const RoutineHandle child = host->StartRoutine(Child(2));
    co_yield Ended(child);
}
Routine SleepOnce() {
    co_yield Seconds(100);
}

}  // namespace

// Tasks without waits share a frame: a ends in frame 1 and b starts there. The two waits of b last
// until frame 3, those of the child until 5. Then c, the failing task and d all pass in one frame;
// d, cancelled beforehand, still takes its first step. After e the queue tells in each frame that
// it is empty.
TEST(TaskQueue, StartsEachTaskWhenTheLastOneEnds) {
    QueueStage stage;
    stage.TellEmpty();
    stage.Add("a", 0);
    stage.Add("b", 2);
    stage.queue.Enqueue([&] { return WaitForChild(&stage.queue); }, "waits for a routine");
    stage.Add("c", 0);
    stage.queue.Enqueue([] { throw std::runtime_error("broken"); }, "fails");
    stage.Add("d", 1)->Cancel();
    stage.Add("e", 1);
    EXPECT_EQ(stage.queue.Count(), 7);
    stage.Step(3);
    // Two have ended; the running one still counts.
    EXPECT_EQ(stage.queue.Count(), 5);
    stage.Step(5);
    EXPECT_EQ(stage.told, "a@1 b@1 c@5 d@5 e@5 empty@6 empty@7 empty@8 ");
    EXPECT_EQ(stage.queue.Count(), 0);
}

// Hiding an object ends its routines; what is queued there is not lost with them.
TEST(TaskQueue, GoesOnWhenItsObjectShowsAgain) {
    QueueStage stage;
    stage.Add("a", 9)->Done().Add(stage.Ending());
    stage.Add("b", 0);
    stage.Step(2);
    SceneObject& object = stage.queue.GetObject();
    object.SetActive(false);
    stage.Step(2);
    // The ending of a is told here, not on hiding, and b starts at once, before the next step.
    object.SetActive(true);
    stage.Step(2);
    EXPECT_EQ(stage.told, "a@1 Cancelled@4 b@4 ");
}

TEST(TaskQueue, GivesEachTaskItsOwnTime) {
    QueueStage stage;
    // Starts at 0.5 seconds. In frame 3 the limit of one second is reached but not passed, so the
    // time-out comes in frame 4.
    const TaskPtr wait = stage.queue.Parallelize([] { return false; }, 1, "bounded");
    wait->Done().Add([](TaskEnding) { throw std::runtime_error("careless"); });
    wait->Done().Add(stage.Ending());
    stage.Add("a", 0);
    const TaskPtr asked =
        stage.queue.FromPredicate([&] { return stage.frame >= 6; }, "asked each frame");
    EXPECT_EQ(asked->Name(), "asked each frame");
    // Has no wait of its own, so its ending in frame 6 shows how long the task before it held the
    // queue.
    stage.queue.NullTask()->Done().Add(stage.Ending());
    stage.Step(8);
    EXPECT_EQ(stage.told, "Timeout@4 a@4 Done@6 ");
}

TEST(TaskQueue, StartsNothingWhileInactive) {
    QueueStage stage;
    stage.queue.SetActive(false);
    stage.Add("a", 2);
    stage.Add("b", 0);
    stage.Step(2);
    EXPECT_EQ(stage.told, "");
    stage.queue.SetActive(true);
    stage.Step();
    // Holds back the next task, not the running one: b starts right in frame 11, so the two waits
    // of a have passed meanwhile.
    stage.queue.SetActive(false);
    stage.Step(7);
    EXPECT_EQ(stage.told, "a@3 ");
    stage.queue.SetActive(true);
    stage.Step();
    EXPECT_EQ(stage.told, "a@3 b@11 ");
}

TEST(TaskQueue, StartsWhenItsHiddenObjectIsShown) {
    QueueStage stage;
    stage.Add("a", 0);
    stage.queue.GetObject().SetActive(false);
    // If this left the queue marked as busy, a would not start once the object shows.
    stage.queue.ManualStart();
    stage.queue.GetObject().SetActive(true);
    stage.Step();
    EXPECT_EQ(stage.told, "a@1 ");
}

TEST(TaskQueue, TakesTasksFromWhatAnEndedOneLetsGo) {
    QueueStage stage;
    // A shared_ptr calls its deleter even for a null pointer. The queued function holds the last
    // reference, so a new task is added at the moment when the queue lets go of the ended one.
    std::shared_ptr<void> held(nullptr, [&](void*) { stage.Add("last", 0); });
    stage.queue.Enqueue([held] {}, "first");
    held.reset();
    stage.Step();
    EXPECT_EQ(stage.told, "last@1 ");
}

TEST(TaskQueue, RunsEverythingAtOnceOnDemand) {
    QueueStage stage;
    stage.TellEmpty();
    stage.queue.autoStart = false;
    stage.Add("a", 3)->Done().Add(stage.Ending());
    stage.queue.Enqueue([] { throw std::runtime_error("broken"); }, "fails");
    stage.queue.Enqueue([] { return SleepOnce(); }, "sleeps");
    stage.Add("b", 3);
    // Everything passes in frame 0: waits are skipped, the 100 seconds aren't slept and the error
    // stops nothing. The handler for the ending of a isn't called.
    stage.queue.HandleAll();
    stage.Step(2);
    EXPECT_EQ(stage.told, "a@0 b@0 empty@0 ");
}

TEST(TaskQueue, WritesWhatItDoes) {
    QueueStage stage;
    std::string lines;
    const Handler<LineKind, const std::string&> listener(
        [&](LineKind, const std::string& line) { lines += line + "\n"; });
    Console::Written().Add(listener);
    CoreLogger::Enabled = true;
    stage.Add("a", 1);
    stage.Step(2);
    // The last task is over, but the queue is still handling, so this just logs a notice.
    stage.queue.ManualStart();
    CoreLogger::Enabled = false;
    Console::Written().Remove(listener);
    EXPECT_EQ(lines,
              "0.5:Info:                  Queue:starting task...a\n"
              "1:Info:                  Queue:done with task a, result: Done, time: 1\n"
              "1:Notice:                  Queue:TaskQueue.ManualStart called when queue already "
              "handling!\n");
}
