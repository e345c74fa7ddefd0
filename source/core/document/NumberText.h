#pragma once

#include <charconv>
#include <optional>
#include <string>
#include <string_view>

#include "core/Namespace.h"

// Numbers in texts are read and written in one form, with a decimal point, whatever the device's
// language. White space around them and a leading sign are allowed.
namespace game {

// A number of any type of C++; none for a text that is none, or one that the type can't hold.
template <class T>
std::optional<T> ParseNumber(std::string_view text);
inline std::optional<int> ParseInt(std::string_view text) {
    return ParseNumber<int>(text);
}
// Also takes an exponent, and commas between groups of three digits. None for anything else.
std::optional<float> ParseFloat(std::string_view text);
// "true" or "false", in any letter case.
std::optional<bool> ParseBool(std::string_view text);

// The shortest of the usual forms that reads back as the same value: 0.5, 1E+20.
std::string NumberText(float value);
std::string NumberText(double value);

std::string_view WithoutWhiteSpace(std::string_view text);

template <class T>
std::optional<T> ParseNumber(std::string_view text) {
    text = WithoutWhiteSpace(text);
    // from_chars takes a minus only.
    if (text.starts_with('+')) {
        text.remove_prefix(1);
        if (text.starts_with('-')) return std::nullopt;
    }
    T value{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
    return value;
}

}  // namespace game
