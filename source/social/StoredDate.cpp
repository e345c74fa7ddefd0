/*
 * Turns a stored text into a date of the device's zone. The server's form is tried first; only
 * when that fails are the local forms scanned, and what fits neither is left to
 * ServerTime::ToLocal.
 */
#include "social/StoredDate.h"

#include <cstdio>

#include "engine/object/DateText.h"
#include "online/clock/ServerTime.h"

namespace game {
namespace {

using namespace std::chrono;

// None for a text that is no date.
std::optional<Date> ParseLocalForm(const std::string& text) {
    int day = 0, month = 0, year = 0, hour = 0, minute = 0, second = 0;
    char separator = 0, half[3] = "";
    // Japan and China begin with the year.
    const bool isYearFirst = std::sscanf(text.c_str(), "%4d/%2d/%2d %2d:%2d:%2d", &year, &month,
                                         &day, &hour, &minute, &second) == 6;
    // Counts the fields read, without the skipped ones: 7 for a 24-hour form, 8 with AM or PM. The
    // year-first form has no separator field, so its 6 count as 7.
    const int found = isYearFirst
                          ? 7
                          : std::sscanf(text.c_str(), "%2d%c%2d%*c%4d%*[, ]%2d:%2d:%2d %2s", &day,
                                        &separator, &month, &year, &hour, &minute, &second, half);
    if (found < 7) return std::nullopt;
    // Where the day has halves, the month goes first.
    if (found == 8 || month > 12) std::swap(day, month);
    // 12 AM becomes 0, 12 PM stays 12 and 3 PM becomes 15.
    if (found == 8) hour = hour % 12 + (half[0] == 'P' || half[0] == 'p' ? 12 : 0);
    const year_month_day date = std::chrono::year(year) / month / day;
    if (!date.ok() || hour > 23 || minute > 59 || second > 59) return std::nullopt;
    return sys_days(date) + hours(hour) + minutes(minute) + seconds(second);
}

}  // namespace

Date StoredDate::Read(const std::string& text) {
    const auto local = ParseDate(text) ? std::nullopt : ParseLocalForm(text);
    return local ? *local : ServerTime::ToLocal(text);
}

}  // namespace game
