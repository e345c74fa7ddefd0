#pragma once

#include <functional>

namespace game {

// Runs an action in a process of its own, and kills that before its step-th call (from 1) that
// changes a file or a folder. False when the action ended before.
bool IsKilledAtFileStep(int step, const std::function<void()>& action);

}  // namespace game
