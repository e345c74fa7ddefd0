#include <benchmark/benchmark.h>

#include "core/logging/LoggerModules.h"
#include "core/tasks/TaskQueue.h"
#include "engine/Engine.h"
#include "engine/routine/FrameLoop.h"

using namespace game;

// A line that isn't written costs a load and a branch.
static void DisabledInfoLine(benchmark::State& state) {
    for (auto _ : state) CoreLogger::LogInfo(LoggerModules::Tasks, "a line");
    state.SetLabel("at most 1 ns");
}
BENCHMARK(DisabledInfoLine);

// A thousand tasks that end at once run in one frame.
static void QueuedInstantTasks(benchmark::State& state) {
    Engine engine(EngineOptions{});
    auto& queue = SceneObject::Create("Queue").AddComponent<TaskQueue>();
    FrameLoop::Step(0.1);
    int ended = 0;
    for (auto _ : state) {
        state.PauseTiming();
        for (int i = 0; i < 1000; ++i) queue.Enqueue([&ended] { ++ended; }, "task");
        ended = 0;
        state.ResumeTiming();
        FrameLoop::Step(0.1, false);
        if (ended != 1000) state.SkipWithError("the tasks took more than one frame");
    }
    state.SetLabel("at most 1 ms");
}
BENCHMARK(QueuedInstantTasks)->Unit(benchmark::kMillisecond);

BENCHMARK_MAIN();
