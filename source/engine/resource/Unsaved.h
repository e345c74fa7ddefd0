#pragma once

#include <functional>
#include <string>

#include "engine/object/Event.h"

namespace engine {

// What the player has done and the disk doesn't take now, mostly because it's full. It's tried
// again every minute, when the application is paused, and at its end.
class Unsaved {
public:
    // Is given the thing's name, and says whether it has saved it.
    using Save = std::function<bool(const std::string& thing)>;
    // A later one takes an earlier one's place.
    static void Add(const std::string& thing, Save save);
    // It's to be saved under that name, in the place of what waits there. False when it doesn't
    // wait.
    static bool Rename(const std::string& thing, const std::string& name);
    // It's saved after all, or nobody wants it any more.
    static void Remove(const std::string& thing);
    // Only things whose names begin like that, so that nothing else takes the room.
    static void Retry(const std::string& beginning = {});

    // Goes out once, at the end of a frame: from then on somebody should make room.
    static Event<>& Appeared();

    // The frame loop's step.
    static void RunFrame();
    static void Reset();
};

}  // namespace engine
