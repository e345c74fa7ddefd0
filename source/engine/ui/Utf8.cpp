/*
 * Converts between UTF-8 and single code points, replacing broken sequences one by one so that the
 * rest of the text survives.
 */
#include "engine/ui/Utf8.h"

namespace engine {
namespace {

constexpr char32_t Unreadable = 0xFFFD;

int FollowingBytes(unsigned char first) {
    if (first < 0x80) return 0;
    // 0xC0 and 0xC1 could only begin overlong forms, and from 0xF5 on the code points would exceed
    // Unicode's range.
    if (first >= 0xC2 && first < 0xE0) return 1;
    if (first >= 0xE0 && first < 0xF0) return 2;
    if (first >= 0xF0 && first < 0xF5) return 3;
    return -1;
}

}  // namespace

std::u32string ToLetters(std::string_view text) {
    std::u32string letters;
    letters.reserve(text.size());
    for (std::size_t i = 0; i < text.size();) {
        const auto first = static_cast<unsigned char>(text[i++]);
        const int count = FollowingBytes(first);
        char32_t letter = count <= 0 ? first : first & (0x3F >> count);
        int read = 0;
        // A byte that doesn't continue the sequence is left for the next round: C3 41 gives U+FFFD
        // and then 'A'. For a bad first byte the count is -1, which read never equals.
        for (; read < count && i < text.size() && (text[i] & 0xC0) == 0x80; ++read)
            letter = letter << 6 | (text[i++] & 0x3F);
        letters += read == count ? letter : Unreadable;
    }
    return letters;
}

std::string ToUtf8(std::u32string_view letters) {
    std::string text;
    for (const char32_t letter : letters) {
        if (letter < 0x80) {
            text += static_cast<char>(letter);
            continue;
        }
        const int count = letter < 0x800 ? 1 : letter < 0x10000 ? 2 : 3;
        // The shift leaves the length mark in the low byte: C0, E0 or F0. U+00E9 becomes C3 A9.
        text += static_cast<char>(0xFF00 >> (count + 1) | letter >> 6 * count);
        for (int i = count; i-- > 0;) text += static_cast<char>(0x80 | (letter >> 6 * i & 0x3F));
    }
    return text;
}

}  // namespace engine
