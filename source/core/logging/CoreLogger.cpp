/*
 * Filters log lines by the threshold of their module and hands them to the sinks of the installed
 * provider. All calls share one State: a fixed table of modules, a dictionary from names to its
 * slots, and one sink for each severity. A line goes through Write, which compares thresholds, to
 * Send, which picks the sink; trace lines skip Write. Index 0 is the default module, there from
 * the start.
 */
#include "core/logging/CoreLogger.h"

#include <fmt/format.h>

#include <array>

#include "core/collections/DefaultingDictionary.h"
#include "core/logging/EngineLoggerProvider.h"

namespace game {
namespace {

// The place in Levels gives the severity, (place + 1) * 100, so the order must match the constants
// in Severity: Error stands at 5 and is 600.
struct Level {
    std::string_view name;
    LogSink (ILoggerProvider::*sink)();
};
// Each severity is a hundred above the one before.
constexpr std::array Levels{
    Level{"Trace", &ILoggerProvider::LogTrace},      Level{"Info", &ILoggerProvider::LogInfo},
    Level{"Debug", &ILoggerProvider::LogDebug},      Level{"Notice", &ILoggerProvider::LogNotice},
    Level{"Warning", &ILoggerProvider::LogWarning},  Level{"Error", &ILoggerProvider::LogError},
    Level{"Critical", &ILoggerProvider::LogCritical}};

// byName points into modules, so a State must stay where it was made.
struct State {
    std::array<CoreLogger::Module, CoreLogger::MaxModules> modules;
    int count = 1;
    DefaultingDictionary<std::string, CoreLogger::Module*> byName{&modules[0]};
    std::shared_ptr<ILoggerProvider> provider;
    std::array<LogSink, Levels.size()> sinks;

    State() {
        modules[0].Name = CoreLogger::DefaultModuleName;
        byName.Set(modules[0].Name, &modules[0]);
        // The() is still building its static here, so neither this provider's constructor nor the
        // methods that give its sinks may log.
        Install(std::make_shared<EngineLoggerProvider>());
    }
    void Install(std::shared_ptr<ILoggerProvider> next) {
        provider = std::move(next);
        // The provider must not be null. Its sinks are kept until the next Install, so what its
        // methods would return later goes unnoticed.
        for (std::size_t i = 0; i < Levels.size(); ++i) sinks[i] = (*provider.*Levels[i].sink)();
    }
    void Send(int severity, std::string_view moduleName, std::string_view message) {
        // 500 / 100 - 1 = 4, the Warning sink; below 100 or from 800 on there is none.
        const LogSink sink = sinks[severity / 100 - 1];  // writing may install another provider
        sink(moduleName, message);
    }
};

// Made on first use, so that initializers of other statics can register modules before main.
State& The() {
    static State state;
    return state;
}

}  // namespace

int CoreLogger::Severity::ParseSeverity(std::string_view text) {
    for (std::size_t i = 0; i < Levels.size(); ++i)
        if (Levels[i].name == text) return static_cast<int>(i + 1) * 100;
    return Trace;
}

void CoreLogger::Write(int severity, std::string_view moduleName, std::string_view message) {
    // An unknown name is judged by the default module's threshold, but the line keeps the name as
    // given.
    if (GetThreshold(moduleName) <= severity) The().Send(severity, moduleName, message);
}

void CoreLogger::Write(int severity, int moduleIndex, std::string_view message) {
    // The index isn't checked: it must be 0 or come from RegisterModule.
    const Module& found = The().modules[moduleIndex];
    if (found.Threshold <= severity) The().Send(severity, found.Name, message);
}

void CoreLogger::LogTrace(std::string_view moduleName, std::string_view message) {
    The().Send(Severity::Trace, moduleName, message);
}

void CoreLogger::LogTrace(int moduleIndex, std::string_view message) {
    LogTrace(The().modules[moduleIndex].Name, message);
}

void CoreLogger::Log(int severity, std::string_view moduleName, std::string_view message) {
    // A Notice, at 400, becomes a Debug line and so needs Enabled; a Critical becomes an Error
    // line.
    if (severity >= Severity::Error)
        LogError(moduleName, message);
    else if (severity >= Severity::Warning)
        LogWarning(moduleName, message);
    else
        LogDebug(moduleName, message);
}

void CoreLogger::Log(int severity, int moduleIndex, std::string_view message) {
    Log(severity, std::string_view(The().modules[moduleIndex].Name), message);
}

void CoreLogger::Log(std::string_view moduleName, const std::exception& error) {
    LogError(moduleName, error.what());
}

int CoreLogger::RegisterModule(std::string_view name) {
    State& state = The();
    const std::string key(name);
    if (state.byName.ContainsKey(key))
        return static_cast<int>(state.byName[key] - state.modules.data());
    if (state.count >= MaxModules) {
        LogWarning("Logger",
                   fmt::format("unable to register module {} - too many modules already!", name));
        return 0;
    }
    const int index = state.count;
    LogDebug("Logger", fmt::format("module {} registered as {}", name, index));
    // The threshold is copied, so a later change to the default module's doesn't reach this one.
    state.modules[index] = {key, state.modules[0].Threshold};
    state.byName.Set(key, &state.modules[index]);
    ++state.count;
    return index;
}

int CoreLogger::RegisterModule(std::string_view name, int defaultThreshold) {
    const int before = The().count;
    const int index = RegisterModule(name);
    // The count grows only for a new module: a known one keeps its threshold, and a full table
    // leaves the default module's alone.
    if (The().count > before) SetThreshold(index, defaultThreshold);
    return index;
}

void CoreLogger::SetThreshold(int moduleIndex, int threshold) {
    The().modules[moduleIndex].Threshold = threshold;
}

void CoreLogger::SetThreshold(std::string_view moduleName, int threshold) {
    SetThreshold(RegisterModule(moduleName), threshold);
}

int CoreLogger::GetThreshold(int moduleIndex) {
    return The().modules[moduleIndex].Threshold;
}

int CoreLogger::GetThreshold(std::string_view moduleName) {
    // For an unknown name byName gives the fallback set in State, so there is a module to read.
    return The().byName[std::string(moduleName)]->Threshold;
}

const std::string& CoreLogger::ModuleNames::Iterator::operator*() const {
    return The().modules[index].Name;
}

bool CoreLogger::ModuleNames::Iterator::operator!=(End) const {
    return index < The().count;
}

const std::shared_ptr<ILoggerProvider>& CoreLogger::Provider() {
    return The().provider;
}

void CoreLogger::Provider(std::shared_ptr<ILoggerProvider> provider) {
    if (provider != The().provider) SetProvider(std::move(provider));
}

void CoreLogger::SetProvider(std::shared_ptr<ILoggerProvider> provider) {
    The().Install(std::move(provider));
}

}  // namespace game
