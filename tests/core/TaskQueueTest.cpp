#include <gtest/gtest.h>

#include "core/tasks/TaskQueue.h"
#include "core/utilities/EnumerableExtensions.h"
#include "core/utilities/ICollectionExtensions.h"
#include "core/utilities/IListExtensions.h"
#include "engine/Engine.h"
#include "engine/routine/FrameLoop.h"

using namespace game;

TEST(TaskQueue, RunsInstantTasksInOneStep) {
    Engine engine(EngineOptions{});
    auto& queue = SceneObject::Create("Queue").AddComponent<TaskQueue>();
    std::string told;
    queue.Enqueue([&] { told += "a"; }, "a");
    queue.Enqueue([&] { told += "b"; }, "b");
    queue.QueueEmpty().Add([&] { told += "!"; });
    FrameLoop::Step(0.1);
    EXPECT_EQ(told, "ab!");
    EXPECT_EQ(ICollectionExtensions::ArrayString(std::vector{1, 2, 3}), "[1,2,3]");
}
