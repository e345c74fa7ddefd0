#pragma once

#include <cstddef>
#include <string>
#include <string_view>

#include "core/Namespace.h"

namespace game {

// Helpers for texts, which are UTF-8 throughout.
class StringExtensions {
public:
    enum class Encoding { Ascii, Utf8 };
    static constexpr Encoding DefaultEncoding = Encoding::Ascii;

    // The text, or its first characters followed by "... TRUNCATED" when it has more.
    static std::string SSubstring(std::string_view text, std::size_t maxSize);
    // In ASCII, other characters become "?".
    static std::string ToByteArray(std::string_view text, Encoding encoding = DefaultEncoding);
    static bool IsNullOrEmpty(std::string_view text) { return text.empty(); }
    // Without the blanks at both ends.
    static std::string Trim(std::string_view text);

    // A count in short: 1.500K, 12.3K, 1.235M.
    static std::string KiloFormat(int number);
    static std::string KiloFormat(float number);
    // Every word with a capital, the rest in small letters.
    static std::string ToTitle(std::string_view text);
    // Only the letters of ASCII change.
    static std::string ToLower(std::string_view text);
};

}  // namespace game
