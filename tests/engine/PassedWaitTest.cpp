/*
 * Checks what becomes of a routine's waiters when the object that owns the routine is destroyed.
 * Work waits for an operation that never ends, so only its owner's going can end it. One host
 * routine yields the whole of Work, another steps it and yields its waits itself, and a third is
 * held by the test.
 */
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/object/SceneObject.h"
#include "engine/routine/FrameLoop.h"
#include "engine/routine/Routine.h"

using namespace engine;

namespace {

class Slow : public Operation {
public:
    bool IsDone() const override { return false; }
};

class Worker : public Component {
public:
    Routine Work() {
        const auto operation = std::make_shared<Slow>();
        co_yield operation;
    }
};

class Host : public Component {};

// Both arguments are taken by value and live in the coroutine's frame, so they last as long as it
// is suspended.
Routine Nest(Routine work, std::shared_ptr<int> ended) {
    co_yield work;
    ++*ended;
}

Routine StepByHand(Routine work, std::shared_ptr<int> ended) {
    while (work.Step()) co_yield work.Current();
    ++*ended;
}

}  // namespace

TEST(Routine, EndsForThoseWhoAwaitItWhenItsOwnerGoes) {
    Engine engine(EngineOptions{});
    auto& host = SceneObject::Create("Host").AddComponent<Host>();
    auto& worker = SceneObject::Create("Worker").AddComponent<Worker>();
    const auto ended = std::make_shared<int>(0);
    host.StartRoutine(Nest(worker.Work(), ended));
    host.StartRoutine(StepByHand(worker.Work(), ended));
    Routine held = worker.Work();
    // Brings it to its first wait, so that it ends from there and not before having begun.
    held.Step();
    worker.GetObject().Destroy();
    FrameLoop::Step(0.1);
    EXPECT_TRUE(held.HasEnded());
    FrameLoop::Step(0.1);
    // Only Nest counts up. StepByHand had handed on the bare operation, which has no owner to go
    // with and is never done.
    EXPECT_EQ(*ended, 1) << "Who awaits it finds it ended; a wait taken by hand goes on.";
}

TEST(Routine, PassesOverAMissingNestedOne) {
    Engine engine(EngineOptions{});
    auto& host = SceneObject::Create("Host").AddComponent<Host>();
    const auto ended = std::make_shared<int>(0);
    host.StartRoutine(Nest(Routine(), ended));
    // No frame was stepped: starting a routine runs it at once up to its first real wait, and an
    // empty routine is none.
    EXPECT_EQ(*ended, 1);
}
