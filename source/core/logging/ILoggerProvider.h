#pragma once

#include <functional>
#include <string_view>

#include "core/Namespace.h"

namespace game {

// Takes a module's name and a message.
using LogSink = std::function<void(std::string_view module, std::string_view message)>;

// Where the lines that pass the logger's filter go: one sink for each severity.
class ILoggerProvider {
public:
    virtual ~ILoggerProvider() = default;
    virtual LogSink LogTrace() = 0;
    virtual LogSink LogInfo() = 0;
    virtual LogSink LogDebug() = 0;
    virtual LogSink LogNotice() = 0;
    virtual LogSink LogWarning() = 0;
    virtual LogSink LogError() = 0;
    virtual LogSink LogCritical() = 0;
};

}  // namespace game
