/*
 * Builds a sink for each severity that writes one formatted line to the console. CoreLogger
 * fetches the sinks when the provider is installed and calls them for the lines that pass its
 * filter.
 */
#include "core/logging/EngineLoggerProvider.h"

#include <fmt/format.h>

#include <atomic>

#include "engine/device/Console.h"
#include "engine/routine/Clock.h"

namespace game {
namespace {

// Shared by the critical sinks of all instances, and never reset.
std::atomic<int> criticals = 0;

LogSink To(LineKind kind, std::string_view word) {
    // word is kept as a view, so its text must outlive the sink, as the literals below do.
    return [kind, word](std::string_view module, std::string_view message) {
        // At time 12.5 an error of Tasks reads "12.5:Error:", then 18 blanks, "Tasks:" and the
        // message.
        Console::Write(kind, fmt::format("{:.7g}:{}:{:18}{}:{}", static_cast<float>(Clock::Time()),
                                         word, "", module, message));
    };
}

}  // namespace

LogSink EngineLoggerProvider::LogTrace() {
    return To(LineKind::Log, "Trace");
}
LogSink EngineLoggerProvider::LogInfo() {
    return To(LineKind::Log, "Info");
}
LogSink EngineLoggerProvider::LogDebug() {
    return To(LineKind::Log, "Debug");
}
LogSink EngineLoggerProvider::LogNotice() {
    return To(LineKind::Log, "Notice");
}
LogSink EngineLoggerProvider::LogWarning() {
    return To(LineKind::Warning, "Warning");
}
LogSink EngineLoggerProvider::LogError() {
    return To(LineKind::Error, "Error");
}
LogSink EngineLoggerProvider::LogCritical() {
    return [write = To(LineKind::Error, "Critical")](std::string_view module,
                                                     std::string_view message) {
        ++criticals;
        write(module, message);
    };
}

int EngineLoggerProvider::CriticalCount() {
    return criticals;
}

}  // namespace game
