#pragma once

#include <exception>
#include <memory>
#include <string>
#include <string_view>

#include "core/logging/ILoggerProvider.h"

namespace game {

// The one log of the whole application. A line names its module by text or by index, or uses the
// default module; it passes when the module's threshold is not above the line's severity, and then
// goes to the provider's sink for that severity.
class CoreLogger {
public:
    struct Severity {
        static constexpr int Trace = 100;
        static constexpr int Info = 200;
        static constexpr int Debug = 300;
        static constexpr int Notice = 400;
        static constexpr int Warning = 500;
        static constexpr int Error = 600;
        static constexpr int Critical = 700;
        // The value of one of the names above, to the letter; Trace for any other text.
        static int ParseSeverity(std::string_view text);
    };
    // A named channel.
    struct Module {
        std::string Name;
        int Threshold = 0;
    };

    static constexpr int MaxModules = 100;
    static constexpr std::string_view DefaultModuleName = "Default";

    // Info and Debug lines are written only while this is set.
    static inline bool Enabled = false;

    // Trace lines pass whatever the threshold is.
    static void LogTrace(std::string_view moduleName, std::string_view message);
    static void LogTrace(int moduleIndex, std::string_view message);
    static void LogTrace(std::string_view message) { LogTrace(0, message); }
    static void LogInfo(std::string_view moduleName, std::string_view message) {
        if (Enabled) Write(Severity::Info, moduleName, message);
    }
    static void LogInfo(int moduleIndex, std::string_view message) {
        if (Enabled) Write(Severity::Info, moduleIndex, message);
    }
    static void LogInfo(std::string_view message) { LogInfo(0, message); }
    static void LogDebug(std::string_view moduleName, std::string_view message) {
        if (Enabled) Write(Severity::Debug, moduleName, message);
    }
    static void LogDebug(int moduleIndex, std::string_view message) {
        if (Enabled) Write(Severity::Debug, moduleIndex, message);
    }
    static void LogDebug(std::string_view message) { LogDebug(0, message); }
    static void LogNotice(std::string_view moduleName, std::string_view message) {
        Write(Severity::Notice, moduleName, message);
    }
    static void LogNotice(int moduleIndex, std::string_view message) {
        Write(Severity::Notice, moduleIndex, message);
    }
    static void LogNotice(std::string_view message) { LogNotice(0, message); }
    static void LogWarning(std::string_view moduleName, std::string_view message) {
        Write(Severity::Warning, moduleName, message);
    }
    static void LogWarning(int moduleIndex, std::string_view message) {
        Write(Severity::Warning, moduleIndex, message);
    }
    static void LogWarning(std::string_view message) { LogWarning(0, message); }
    static void LogError(std::string_view moduleName, std::string_view message) {
        Write(Severity::Error, moduleName, message);
    }
    static void LogError(int moduleIndex, std::string_view message) {
        Write(Severity::Error, moduleIndex, message);
    }
    static void LogError(std::string_view message) { LogError(0, message); }
    static void LogCritical(std::string_view moduleName, std::string_view message) {
        Write(Severity::Critical, moduleName, message);
    }
    static void LogCritical(int moduleIndex, std::string_view message) {
        Write(Severity::Critical, moduleIndex, message);
    }
    static void LogCritical(std::string_view message) { LogCritical(0, message); }

    // By number: an Error line from 600 on, a Warning from 500 on, else a Debug line.
    static void Log(int severity, std::string_view moduleName, std::string_view message);
    static void Log(int severity, int moduleIndex, std::string_view message);
    static void Log(std::string_view moduleName, const std::exception& error);

    // The module's index, which never changes. A new module takes the default module's threshold,
    // or the given one. When the table is full, that of the default module.
    static int RegisterModule(std::string_view name);
    static int RegisterModule(std::string_view name, int defaultThreshold);

    // By index, by name (which registers an unknown one), or for the default module.
    static void SetThreshold(int moduleIndex, int threshold);
    static void SetThreshold(std::string_view moduleName, int threshold);
    static void SetThreshold(int threshold) { SetThreshold(0, threshold); }
    // An unknown name reads the default module's threshold.
    static int GetThreshold(int moduleIndex);
    static int GetThreshold(std::string_view moduleName);

    // The names in the order of their indexes, also of modules registered during the walk.
    class ModuleNames {
    public:
        struct End {};
        struct Iterator {
            int index = 0;
            const std::string& operator*() const;
            Iterator& operator++() {
                ++index;
                return *this;
            }
            bool operator!=(End) const;
        };
        Iterator begin() const { return {}; }
        End end() const { return {}; }
    };
    static ModuleNames Modules() { return {}; }

    static const std::shared_ptr<ILoggerProvider>& Provider();
    // Installs another provider; the one in place already is left alone.
    static void Provider(std::shared_ptr<ILoggerProvider> provider);
    // Asks the provider for its sinks, also when it is in place already.
    static void SetProvider(std::shared_ptr<ILoggerProvider> provider);

private:
    static void Write(int severity, std::string_view moduleName, std::string_view message);
    static void Write(int severity, int moduleIndex, std::string_view message);
};

}  // namespace game
