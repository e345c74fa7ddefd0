/*
 * Turns the special values of documents into text, one overload for each type.
 */
#include "core/document/DataValues.h"

#include <fmt/format.h>

#include <cstdlib>

#include "engine/object/DateText.h"

namespace game {

std::string ValueText(const Decimal& value) {
    return value.digits;
}

std::string ValueText(Date value) {
    return DateText(value);
}

// Shows the time on the zone's clock: 12:00 with 120 minutes becomes 14:00, and +02:00 takes the
// place of the closing Z.
std::string ValueText(const ZonedDate& value) {
    std::string text = DateText(value.date + value.offset);
    if (value.offset.count() == 0) return text;
    text.pop_back();
    const std::chrono::hh_mm_ss zone(value.offset);
    return text + fmt::format("{}{:02}:{:02}", zone.is_negative() ? '-' : '+', zone.hours().count(),
                              zone.minutes().count());
}

std::string ValueText(TimeSpan value) {
    using namespace std::chrono_literals;
    // Made positive part by part, since the smallest TimeSpan has no positive counterpart; -90
    // minutes give 1 and 30, hence "-01:30:00".
    const auto part = [value](TimeSpan unit, std::int64_t whole) {
        return std::abs(value / unit % whole);
    };
    std::string text = value.count() < 0 ? "-" : "";
    if (const std::int64_t days = std::abs(value / 24h)) text += fmt::format("{}.", days);
    text += fmt::format("{:02}:{:02}:{:02}", part(1h, 24), part(1min, 60), part(1s, 60));
    if (const std::int64_t fraction = part(1us, 1'000'000)) text += fmt::format(".{:06}", fraction);
    return text;
}

std::string ValueText(const Guid& value) {
    std::string text;
    for (std::size_t i = 0; i < value.bytes.size(); ++i) {
        // Dashes before bytes 4, 6, 8 and 10 give groups of 8-4-4-4-12 digits.
        if (i >= 4 && i <= 10 && i % 2 == 0) text += '-';
        text += fmt::format("{:02x}", value.bytes[i]);
    }
    return text;
}

std::string ValueText(const Address& value) {
    return value.text;
}

}  // namespace game
