#pragma once

#include <fmt/format.h>

#include <string>
#include <string_view>

#include "core/Namespace.h"
#include "engine/object/Enums.h"

namespace game {

// The colours that the console knows by their names.
enum class Colors {
    aqua,
    black,
    blue,
    brown,
    cyan,
    darkblue,
    fuchsia,
    green,
    grey,
    lightblue,
    lime,
    magenta,
    maroon,
    navy,
    olive,
    purple,
    red,
    silver,
    teal,
    white,
    yellow,
};

// Makes the tags of log lines stand out where the console shows rich text.
class StringLoggingExtensions {
public:
    // A name, or a code such as "#FF8FB8".
    static std::string Colored(std::string_view message, std::string_view colorCode) {
        return fmt::format("<color={}>{}</color>", colorCode, message);
    }
    static std::string Colored(std::string_view message, Colors color) {
        return Colored(message, EnumName(color));
    }
    static std::string Sized(std::string_view message, int size) {
        return fmt::format("<size={}>{}</size>", size, message);
    }
    static std::string Bold(std::string_view message) { return fmt::format("<b>{}</b>", message); }
    static std::string Italics(std::string_view message) {
        return fmt::format("<i>{}</i>", message);
    }
};

}  // namespace game
