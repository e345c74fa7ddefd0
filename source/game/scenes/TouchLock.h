#pragma once

#include <source_location>

#include "game/scenes/GameMainController.h"

namespace game {

// Locks the touch of the screen while a routine is in the lock's scope, however that routine ends.
class TouchLock {
public:
    explicit TouchLock(std::source_location who = std::source_location::current()) : m_who(who) {
        Set(false);
    }
    ~TouchLock() { Set(true); }
    TouchLock(const TouchLock&) = delete;
    TouchLock& operator=(const TouchLock&) = delete;

private:
    void Set(bool enable) {
        if (const auto controller = GameMainController::Instance())
            controller->SetTouchEnable(enable, m_who);
    }

    std::source_location m_who;
};

}  // namespace game
