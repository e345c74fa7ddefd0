#pragma once

#include <cstddef>
#include <string_view>

#include "engine/object/Component.h"
#include "engine/routine/Routine.h"

namespace engine {

// The scheduler of all started routines. Components start and stop theirs through themselves.
class Routines {
public:
    static RoutineHandle Start(Component& host, Routine routine, std::string_view name);
    static void Stop(RoutineHandle routine);
    static void Stop(const Component& host, std::string_view name);
    static void StopAllOf(const Component& host);
    static bool IsRunning(RoutineHandle routine);

    // The frame loop's steps: routines whose waits are over, in the order in which they began to
    // wait, and those that wait for the end of the frame.
    static void RunDue();
    static void RunFrameEnd();
    static std::size_t Count();
    static void Reset();

private:
    friend class RoutineFrame;

    // A routine has ended, wherever and why: whoever waits for it is released.
    static void Forget(std::uint64_t id);
    static bool HasLostNested(const RoutineFrame& frame);
};

}  // namespace engine
