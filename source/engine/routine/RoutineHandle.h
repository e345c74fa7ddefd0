#pragma once

#include <cstdint>

namespace engine {

// Names a started routine. It can be waited for and stopped, and may be kept after its end.
struct RoutineHandle {
    std::uint64_t id = 0;

    bool IsRunning() const;
    friend bool operator==(RoutineHandle, RoutineHandle) = default;
};

}  // namespace engine
