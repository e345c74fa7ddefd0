#include "engine/object/DateText.h"

#include <fmt/format.h>

namespace engine {
namespace {

using namespace std::chrono;

// Takes parts off the front of a text.
class Scanner {
public:
    explicit Scanner(std::string_view text) : m_rest(text) {}

    bool AtEnd() const { return m_rest.empty(); }
    bool Take(std::string_view choices) {
        if (m_rest.empty() || choices.find(m_rest.front()) == choices.npos) return false;
        m_rest.remove_prefix(1);
        return true;
    }
    // Exactly that many digits; -1 when there are others.
    int Number(std::size_t digits) {
        if (m_rest.size() < digits) return -1;
        int number = 0;
        for (const char c : m_rest.substr(0, digits)) {
            if (c < '0' || c > '9') return -1;
            number = number * 10 + (c - '0');
        }
        m_rest.remove_prefix(digits);
        return number;
    }
    // The digits after a decimal point, in millionths.
    microseconds Fraction() {
        int value = 0, unit = 100000;
        for (int digit = Number(1); digit >= 0; digit = Number(1), unit /= 10)
            value += digit * unit;
        return microseconds(value);
    }

private:
    std::string_view m_rest;
};

bool InRange(int value, int last) {
    return value >= 0 && value <= last;
}

}  // namespace

std::string DateText(sys_time<microseconds> date) {
    const auto day = floor<days>(date);
    const year_month_day calendar(day);
    const hh_mm_ss time(date - day);
    std::string text =
        fmt::format("{:04}-{:02}-{:02}T{:02}:{:02}:{:02}", static_cast<int>(calendar.year()),
                    static_cast<unsigned>(calendar.month()), static_cast<unsigned>(calendar.day()),
                    time.hours().count(), time.minutes().count(), time.seconds().count());
    if (time.subseconds().count() != 0) text += fmt::format(".{:06}", time.subseconds().count());
    return text + "Z";
}

std::optional<sys_time<microseconds>> ParseDate(std::string_view text) {
    Scanner scanner(text);
    const int y = scanner.Number(4);
    if (!scanner.Take("-")) return std::nullopt;
    const int m = scanner.Number(2);
    if (!scanner.Take("-")) return std::nullopt;
    const int d = scanner.Number(2);
    if (y < 0 || m < 0 || d < 0) return std::nullopt;
    const year_month_day calendar{year(y), month(m), day(d)};
    if (!calendar.ok()) return std::nullopt;
    sys_time<microseconds> date = sys_days(calendar);
    if (scanner.AtEnd()) return date;

    if (!scanner.Take("T ")) return std::nullopt;
    const int h = scanner.Number(2);
    if (!scanner.Take(":")) return std::nullopt;
    const int min = scanner.Number(2);
    if (!scanner.Take(":")) return std::nullopt;
    const int s = scanner.Number(2);
    if (!InRange(h, 23) || !InRange(min, 59) || !InRange(s, 59)) return std::nullopt;
    date += hours(h) + minutes(min) + seconds(s);
    if (scanner.Take(".")) date += scanner.Fraction();

    const bool west = scanner.Take("-");
    if (west || scanner.Take("+")) {
        const int zoneHours = scanner.Number(2);
        scanner.Take(":");
        const int zoneMinutes = scanner.Number(2);
        if (!InRange(zoneHours, 14) || !InRange(zoneMinutes, 59)) return std::nullopt;
        const minutes zone = hours(zoneHours) + minutes(zoneMinutes);
        date += west ? zone : -zone;
    } else {
        scanner.Take("Z");
    }
    return scanner.AtEnd() ? std::optional(date) : std::nullopt;
}

}  // namespace engine
