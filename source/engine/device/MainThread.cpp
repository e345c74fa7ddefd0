#include "engine/device/MainThread.h"

#include <mutex>
#include <utility>
#include <vector>

#include "engine/device/Guard.h"

namespace engine {
namespace {

struct State {
    std::mutex lock;
    std::vector<std::function<void()>> works;
};

State& The() {
    // Never freed: another thread may still call at the program's end.
    static State& state = *new State();
    return state;
}

std::vector<std::function<void()>> TakeAll() {
    const std::lock_guard lock(The().lock);
    return std::exchange(The().works, {});
}

}  // namespace

void MainThread::Do(std::function<void()> work) {
    const std::lock_guard lock(The().lock);
    The().works.push_back(std::move(work));
}

// What the work itself leaves here waits for the next time.
void MainThread::RunWaiting() {
    for (const auto& work : TakeAll()) Guarded("doing what another thread asked for", work);
}

void MainThread::Reset() {
    TakeAll();
}

}  // namespace engine
