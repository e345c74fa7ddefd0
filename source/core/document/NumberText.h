#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "core/Namespace.h"

// Numbers in texts are read and written in one form, with a decimal point, whatever the device's
// language. White space around them and a leading sign are allowed.
namespace game {

// None for a text that is no whole number of 32 bits.
std::optional<int> ParseInt(std::string_view text);
// Also takes an exponent, and commas between groups of three digits. None for anything else.
std::optional<float> ParseFloat(std::string_view text);
// "true" or "false", in any letter case.
std::optional<bool> ParseBool(std::string_view text);

// The shortest of the usual forms that reads back as the same value: 0.5, 1E+20.
std::string NumberText(float value);
std::string NumberText(double value);

}  // namespace game
