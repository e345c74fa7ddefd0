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
    // All, or those that were started up to a routine.
    static void StopAllOf(const Component& host, RoutineHandle last = {~0ull});
    // The one that was started last, of all.
    static RoutineHandle Last();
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
    // It waits no longer: it goes on in its turn, but not in the frame in which its wait began.
    static void Release(std::uint64_t id);
};

}  // namespace engine
