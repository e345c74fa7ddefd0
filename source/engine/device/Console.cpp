/*
 * Counts each line, then drops it if its kind is held back, and otherwise writes it to a standard
 * stream and passes it to the listeners of Written. TaggedLogger and ReportCurrentError build
 * their texts and end in the same Write. Counts and filter are shared by the whole program.
 */
#include "engine/device/Console.h"

#include <array>
#include <cstdio>
#include <exception>

#include "engine/device/Guard.h"
#include "engine/object/Types.h"

namespace engine {
namespace {

// One for each value of LineKind, which serves as the index into both arrays.
constexpr std::size_t Kinds = 6;

struct State {
    std::array<bool, Kinds> heldBack{};
    std::array<int, Kinds> counts{};
    bool telling = false;
};

State& The() {
    static State state;
    return state;
}

}  // namespace

void Console::Write(LineKind kind, std::string_view text) {
    State& state = The();
    const auto index = static_cast<std::size_t>(kind);
    ++state.counts[index];
    if (state.heldBack[index]) return;
    std::FILE* stream = kind == LineKind::Log ? stdout : stderr;
    std::fwrite(text.data(), 1, text.size(), stream);
    std::fputc('\n', stream);
    // Flushed at once, so that the line is out even if the program dies next.
    if (kind != LineKind::Log) std::fflush(stream);
    // A listener is being called already; calling the listeners again for its own lines could go
    // on without end.
    if (state.telling) return;
    state.telling = true;
    const std::string line(text);
    Written().Invoke(kind, line);
    state.telling = false;
}

void Console::Allow(LineKind kind, bool allowed) {
    The().heldBack[static_cast<std::size_t>(kind)] = !allowed;
}

void Console::AllowAll() {
    The().heldBack.fill(false);
}

Event<LineKind, const std::string&>& Console::Written() {
    static Event<LineKind, const std::string&> written;
    return written;
}

int Console::Count(LineKind kind) {
    return The().counts[static_cast<std::size_t>(kind)];
}

void TaggedLogger::Log(std::string_view tag, std::string_view message) {
    Console::Log(fmt::format("{}: {}", tag, message));
}

void TaggedLogger::LogWarning(std::string_view tag, std::string_view message) {
    Console::Warning(fmt::format("{}: {}", tag, message));
}

void TaggedLogger::LogError(std::string_view tag, std::string_view message) {
    Console::Error(fmt::format("{}: {}", tag, message));
}

void ReportCurrentError(std::string_view doing) {
    // Throws the current error again to learn its type, so this works only while an error is being
    // handled; elsewhere the throw would end the program.
    try {
        throw;
    } catch (const std::exception& error) {
        Console::Write(LineKind::Exception, fmt::format("{} while {}: {}", ShortName(typeid(error)),
                                                        doing, error.what()));
    } catch (...) {
        Console::Write(LineKind::Exception, fmt::format("An unknown error while {}", doing));
    }
}

}  // namespace engine
