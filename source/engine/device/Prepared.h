#pragma once

#include <atomic>
#include <functional>
#include <memory>
#include <mutex>

#include "engine/device/Workers.h"

namespace engine {

// Something that takes a while to make, like an unpacked picture. Another core makes it meanwhile,
// or whoever asks for it first.
template <class T>
class Prepared {
public:
    // What makes it holds copies only, since it may run on another core.
    explicit Prepared(std::function<T()> make) : m_work(std::make_shared<Work>(std::move(make))) {}
    // Waits while it is being made: what that needs may end with its owner.
    ~Prepared() {
        std::call_once(m_work->once, [] {});
    }
    Prepared(const Prepared&) = delete;
    Prepared& operator=(const Prepared&) = delete;

    // Lets another core make it.
    void Begin() {
        m_begun = true;
        Workers::Do([work = m_work] {
            try {
                work->Do();
            } catch (...) {  // Take tries again, and meets the error itself
                work->done = true;
            }
        });
    }
    // False while it is being made elsewhere: Take would wait.
    bool IsReady() const { return !m_begun || m_work->done; }
    // Once.
    T Take() {
        m_work->Do();
        return std::move(m_work->result);
    }

private:
    struct Work {
        explicit Work(std::function<T()> make) : make(std::move(make)) {}
        void Do() {
            std::call_once(once, [this] {
                result = make();
                make = nullptr;
                done = true;
            });
        }
        std::function<T()> make;
        T result{};
        std::once_flag once;
        std::atomic<bool> done = false;
    };

    std::shared_ptr<Work> m_work;
    bool m_begun = false;
};

}  // namespace engine
