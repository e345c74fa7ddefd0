#pragma once

#include <string>
#include <string_view>

#include "core/logging/Masked.h"
#include "core/utilities/StringExtensions.h"
#include "engine/device/Console.h"
#include "kernel/utilities/StringLoggingExtensions.h"

namespace game {

// The lines of the sync, under its tag.
class SyncLog {
public:
    static void Log(std::string_view line) { TaggedLogger().Log(Tag(), line); }
    static void Warning(std::string_view line) { TaggedLogger().LogWarning(Tag(), line); }
    static void Error(std::string_view line) { TaggedLogger().LogError(Tag(), line); }

    // The begin of an answer or of a row, without what is personal.
    static std::string Cut(std::string_view text) {
        return StringExtensions::SSubstring(Masked(text), 200);
    }

private:
    static std::string Tag() {
        return StringLoggingExtensions::Bold(
            StringLoggingExtensions::Colored("ModelSync", Colors::teal));
    }
};

}  // namespace game
