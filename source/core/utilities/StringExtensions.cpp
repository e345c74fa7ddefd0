/*
 * Cuts, trims, recases and converts texts held as UTF-8 bytes, and writes counts in short form.
 * Cutting and ASCII conversion look for the bytes that begin a character, so they don't split a
 * sequence. The short form comes from the first table row that the number reaches; the float
 * version rounds down to an int and goes the same way.
 */
#include "core/utilities/StringExtensions.h"

#include <fmt/format.h>

#include <algorithm>
#include <cctype>
#include <cmath>
#include <limits>
#include <locale>

namespace game {
namespace {

// Later bytes of a UTF-8 sequence have the form 10xxxxxx; any other byte begins a character.
bool BeginsCharacter(char c) {
    return (static_cast<unsigned char>(c) & 0xC0) != 0x80;
}

// Bytes from 0x80 count as letters, so an accented letter doesn't end a word.
bool IsLetter(char c) {
    return std::isalpha(static_cast<unsigned char>(c)) || static_cast<unsigned char>(c) >= 0x80;
}

struct Short {
    int from;
    double unit;
    int decimals;
    char letter;
};
// Ordered from the highest threshold down, since the first match wins: 1500 gives 1.500K, 12345
// gives 12.3K.
constexpr Short Shorts[] = {{1'000'000'000, 1e9, 3, 'G'},
                            {10'000'000, 1e6, 1, 'M'},
                            {1'000'000, 1e6, 3, 'M'},
                            {10'000, 1e3, 1, 'K'},
                            {1'000, 1e3, 3, 'K'}};

}  // namespace

std::string StringExtensions::SSubstring(std::string_view text, std::size_t maxSize) {
    std::size_t characters = 0;
    for (std::size_t i = 0; i < text.size(); ++i)
        if (BeginsCharacter(text[i]) && characters++ == maxSize)
            return std::string(text.substr(0, i)) + "... TRUNCATED";
    return std::string(text);
}

std::string StringExtensions::ToByteArray(std::string_view text, Encoding encoding) {
    if (encoding == Encoding::Utf8) return std::string(text);
    std::string bytes;
    for (const char c : text)
        if (BeginsCharacter(c)) bytes += static_cast<unsigned char>(c) < 0x80 ? c : '?';
    return bytes;
}

std::string StringExtensions::Trim(std::string_view text) {
    const std::size_t begin = text.find_first_not_of(' ');
    if (begin == std::string_view::npos) return {};
    return std::string(text.substr(begin, text.find_last_not_of(' ') + 1 - begin));
}

std::string StringExtensions::KiloFormat(int number) {
    for (const Short& row : Shorts) {
        if (number < row.from) continue;
        // Halves are rounded up, as people do.
        const double scale = std::pow(10, row.decimals);
        // 12250 gives 122.5, which is rounded to 123 and shown as 12.3K; formatting 12.25 directly
        // would round to even, 12.2.
        const double shown = std::round(number * scale / row.unit) / scale;
        std::string text = fmt::format("{:.{}f}{}", shown, row.decimals, row.letter);
        // The format above writes a point whatever the locale, so the locale's own sign is put in
        // afterwards.
        const char point = std::use_facet<std::numpunct<char>>(std::locale()).decimal_point();
        std::replace(text.begin(), text.end(), '.', point);
        return text;
    }
    return fmt::format("{}", number);
}

std::string StringExtensions::KiloFormat(float number) {
    if (std::isnan(number)) return "0";
    constexpr double lowest = std::numeric_limits<int>::min();
    constexpr double highest = std::numeric_limits<int>::max();
    // Clamped before the cast, as casting a value beyond the int range is undefined.
    return KiloFormat(static_cast<int>(std::clamp<double>(std::floor(number), lowest, highest)));
}

std::string StringExtensions::ToTitle(std::string_view text) {
    std::string title(text);
    bool inWord = false;
    for (char& c : title) {
        const auto byte = static_cast<unsigned char>(c);
        c = static_cast<char>(inWord ? std::tolower(byte) : std::toupper(byte));
        // Apostrophes and digits continue a word but don't begin one: "don't" becomes "Don't",
        // while "2nd" becomes "2Nd".
        inWord = IsLetter(c) || (inWord && (c == '\'' || std::isdigit(byte)));
    }
    return title;
}

std::string StringExtensions::ToLower(std::string_view text) {
    std::string lower(text);
    for (char& c : lower)
        if (c >= 'A' && c <= 'Z') c = static_cast<char>(c - 'A' + 'a');
    return lower;
}

}  // namespace game
