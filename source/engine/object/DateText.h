#pragma once

#include <chrono>
#include <optional>
#include <string>
#include <string_view>

// Dates in stored texts have one form, whatever the device's language: "2015-01-01T12:00:00Z".
namespace engine {

std::string DateText(std::chrono::sys_time<std::chrono::microseconds> date);
// Also takes fractions of a second, a zone ("+02:00") and a day alone; a text without a zone counts
// as universal time. None for anything else.
std::optional<std::chrono::sys_time<std::chrono::microseconds>> ParseDate(std::string_view text);

}  // namespace engine
