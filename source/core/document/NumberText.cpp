/*
 * Reads numbers and booleans from text and writes numbers as text. The readers trim blanks first,
 * and numbers go on to ParseNumber; the writers share Shortest, which reads its own result back
 * with ParseNumber to see whether the digits suffice.
 */
#include "core/document/NumberText.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

namespace game {
namespace {

// Takes the commas out of "-1,234,567.8"; none when they don't part groups of three digits.
std::optional<std::string> WithoutGroups(std::string_view text) {
    const std::string_view whole = text.substr(0, text.find_first_of(".eE"));
    std::string plain;
    std::size_t group = 0;
    bool grouped = false;
    for (const char c : whole) {
        if (c != ',') {
            plain += c;
            if (c >= '0' && c <= '9') ++group;
            continue;
        }
        // The first comma needs one to three digits before it, each later one exactly three:
        // "1,234,567" passes, "1234,567" and "1,,234" don't.
        if (group == 0 || group > 3 || (grouped && group != 3)) return std::nullopt;
        grouped = true;
        group = 0;
    }
    if (grouped && group != 3) return std::nullopt;
    // A comma after the point stays in, and ParseNumber then refuses the text.
    return plain.append(text.substr(whole.size()));
}

template <class T>
std::string Shortest(T value, int digits, int moreDigits) {
    if (value == 0) return "0";  // without the sign that a zero may have
    if (std::isnan(value)) return "NaN";
    if (std::isinf(value)) return value < 0 ? "-Infinity" : "Infinity";
    const std::string text = fmt::format("{:.{}G}", value, digits);
    // With 7 digits the float 16777216 gives 1.677722E+07, which reads back as 16777220, so it is
    // written again with 9.
    return ParseNumber<T>(text) == value ? text : fmt::format("{:.{}G}", value, moreDigits);
}

}  // namespace

std::string_view WithoutWhiteSpace(std::string_view text) {
    constexpr std::string_view WhiteSpace = " \t\n\v\f\r";
    const auto begin = text.find_first_not_of(WhiteSpace);
    // All blank: substr would throw with npos as its start.
    if (begin == text.npos) return {};
    return text.substr(begin, text.find_last_not_of(WhiteSpace) + 1 - begin);
}

std::optional<float> ParseFloat(std::string_view text) {
    const auto plain = WithoutGroups(WithoutWhiteSpace(text));
    if (!plain) return std::nullopt;
    const auto value = ParseNumber<float>(*plain);
    // from_chars also takes "inf" and "nan", which are refused here.
    return value && std::isfinite(*value) ? value : std::nullopt;
}

std::optional<bool> ParseBool(std::string_view text) {
    std::string word(WithoutWhiteSpace(text));
    std::transform(word.begin(), word.end(), word.begin(),
                   [](char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c + 32) : c; });
    if (word == "true") return true;
    if (word == "false") return false;
    return std::nullopt;
}

std::string NumberText(float value) {
    return Shortest(value, 7, 9);
}

std::string NumberText(double value) {
    return Shortest(value, 15, 17);
}

}  // namespace game
