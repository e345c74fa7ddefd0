#pragma once

#include <functional>
#include <string>

#include "engine/object/Event.h"

namespace engine {

// What the player has done and the disk doesn't take now, mostly because it's full. It's tried
// again every minute, when the application is paused, and at its end.
class Unsaved {
public:
    // The operation says whether it has saved the thing. A later one takes an earlier one's place.
    static void Add(const std::string& thing, std::function<bool()> save);
    // It's saved after all, or nobody wants it any more.
    static void Remove(const std::string& thing);
    static void Retry();

    // Goes out once, at the end of a frame: from then on somebody should make room.
    static Event<>& Appeared();

    // The frame loop's step.
    static void RunFrame();
    static void Reset();
};

}  // namespace engine
