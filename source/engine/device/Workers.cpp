/*
 * Runs queued functions on a few threads that start with the first call of Do. Add puts work at
 * the back under the lock and wakes one thread; Run takes it from the front. When the program
 * ends, the static Crew drops what still waits and joins the threads, so work already running is
 * finished first.
 */
#include "engine/device/Workers.h"

#include <algorithm>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>
#include <vector>

namespace engine {
namespace {

class Crew {
public:
    // With 8 cores others is 7 and four threads start. With one core, or 0 for an unknown number,
    // max makes it 2 and one thread starts.
    Crew() {
        // One core stays with the game itself. More than a few would only fight for the memory.
        const unsigned others = std::max(std::thread::hardware_concurrency(), 2u) - 1;
        for (unsigned i = 0; i < std::min(others, 4u); ++i)
            m_threads.emplace_back([this] { Run(); });
    }

    ~Crew() {
        {
            const std::lock_guard lock(m_lock);
            m_ends = true;
            m_works.clear();
        }
        m_wake.notify_all();
        for (std::thread& thread : m_threads) thread.join();
    }

    void Add(std::function<void()> work) {
        {
            const std::lock_guard lock(m_lock);
            m_works.push_back(std::move(work));
        }
        m_wake.notify_one();
    }

private:
    void Run() {
        std::unique_lock lock(m_lock);
        while (true) {
            m_wake.wait(lock, [this] { return m_ends || !m_works.empty(); });
            if (m_ends) return;
            const std::function<void()> work = std::move(m_works.front());
            m_works.pop_front();
            lock.unlock();
            // Runs without the lock, so others can add and take work meanwhile. It must catch its
            // own exceptions: one that leaves a thread ends the program.
            work();
            lock.lock();
        }
    }

    std::mutex m_lock;
    std::condition_variable m_wake;
    std::deque<std::function<void()>> m_works;
    bool m_ends = false;
    std::vector<std::thread> m_threads;
};

}  // namespace

void Workers::Do(std::function<void()> work) {
    static Crew crew;
    crew.Add(std::move(work));
}

}  // namespace engine
