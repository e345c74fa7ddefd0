#pragma once

#include "engine/object/Event.h"

namespace engine {

// Developers' windows, made anew for each frame with Dear ImGui and drawn over everything else.
class DeveloperWindows {
public:
    // Raised in every frame that is drawn: listeners include "imgui.h" and make their windows.
    static Event<>& Drawing();
};

}  // namespace engine
