/*
 * Formats log lines and hands them to CoreLogger under one module's number. Info and Debug are
 * dropped while CoreLogger::Enabled is false; the levels from Notice up go on regardless. That
 * number is the only state, so one constant object can serve a whole source file.
 */
#pragma once

#include <fmt/format.h>

#include <utility>

#include "core/logging/LoggerModules.h"

namespace game {

// The application's log for one of its modules, with lines like a pattern for fmt:
// Log.Info("{} scenes are loaded", count).
class ModuleLog {
public:
    explicit ModuleLog(int module) : m_module(module) {}

    template <class... A>
    void Info(fmt::format_string<A...> line, A&&... values) const {
        // The check comes before Text, so a disabled line costs no formatting, though the caller
        // still evaluates its arguments.
        if (CoreLogger::Enabled) CoreLogger::LogInfo(m_module, Text(line, values...));
    }
    template <class... A>
    void Debug(fmt::format_string<A...> line, A&&... values) const {
        if (CoreLogger::Enabled) CoreLogger::LogDebug(m_module, Text(line, values...));
    }
    template <class... A>
    void Notice(fmt::format_string<A...> line, A&&... values) const {
        CoreLogger::LogNotice(m_module, Text(line, values...));
    }
    template <class... A>
    void Warning(fmt::format_string<A...> line, A&&... values) const {
        CoreLogger::LogWarning(m_module, Text(line, values...));
    }
    template <class... A>
    void Error(fmt::format_string<A...> line, A&&... values) const {
        CoreLogger::LogError(m_module, Text(line, values...));
    }
    template <class... A>
    void Critical(fmt::format_string<A...> line, A&&... values) const {
        CoreLogger::LogCritical(m_module, Text(line, values...));
    }

private:
    template <class... A>
    static std::string Text(fmt::string_view line, const A&... values) {
        // vformat checks nothing at compile time; the callers' format_string has already matched
        // the pattern to the types.
        return fmt::vformat(line, fmt::make_format_args(values...));
    }

    int m_module;
};

}  // namespace game
