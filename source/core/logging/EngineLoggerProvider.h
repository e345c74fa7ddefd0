#pragma once

#include "core/logging/ILoggerProvider.h"

namespace game {

// Writes lines to the engine's console, with the game time, the severity and the module.
class EngineLoggerProvider : public ILoggerProvider {
public:
    LogSink LogTrace() override;
    LogSink LogInfo() override;
    LogSink LogDebug() override;
    LogSink LogNotice() override;
    LogSink LogWarning() override;
    LogSink LogError() override;
    LogSink LogCritical() override;

    // The console shows critical lines as errors; this is how many there were in this run.
    static int CriticalCount();
};

}  // namespace game
