#pragma once

#include <stdexcept>
#include <string>
#include <string_view>

#include "core/logging/CoreLogger.h"

namespace game {

class Debugger {
public:
    // Logs the message as an error and raises it, when the condition doesn't hold.
    static void Assert(bool condition, std::string_view message) {
        if (condition) return;
        CoreLogger::LogError(message);
        throw std::runtime_error(std::string(message));
    }
};

}  // namespace game
