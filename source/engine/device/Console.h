#pragma once

#include <fmt/format.h>

#include <string>
#include <string_view>

#include "engine/object/Event.h"
#include "engine/object/Object.h"

namespace engine {

enum class LineKind { Log = 0, Warning = 1, Error = 2, Assert = 3, Exception = 4, Critical = 5 };

// The engine's console: lines of a few kinds, written to the standard streams and to whoever
// listens. A line of a kind that the filter holds back reaches nobody.
class Console {
public:
    static void Write(LineKind kind, std::string_view text);

    static void Log(std::string_view text) { Write(LineKind::Log, text); }
    static void Warning(std::string_view text) { Write(LineKind::Warning, text); }
    static void Error(std::string_view text) { Write(LineKind::Error, text); }

    // Lets a kind of line through or holds it back; everything passes at first.
    static void Allow(LineKind kind, bool allowed);
    // Lets everything through again, at an engine's end.
    static void AllowAll();

    // Every line that passed the filter. A listener that writes lines itself is not called for
    // them.
    static Event<LineKind, const std::string&>& Written();
    // How many lines of a kind were written since the program began, held back or not.
    static int Count(LineKind kind);
};

// A console logger that puts a tag before each line; contexts hand it to commands and views.
class TaggedLogger : public Object {
public:
    void Log(std::string_view message) { Console::Log(message); }
    void Log(std::string_view tag, std::string_view message);
    void LogWarning(std::string_view tag, std::string_view message);
    void LogError(std::string_view tag, std::string_view message);
};

}  // namespace engine
