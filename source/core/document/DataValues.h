#pragma once

#include <array>
#include <chrono>
#include <cstdint>
#include <string>
#include <utility>

#include "core/Namespace.h"
#include "engine/routine/Clock.h"

// Values of documents beside texts, truth values and the numbers of C++. Only Decimal has a place
// in JSON texts.
namespace game {

// A number digit by digit, as it was written: an amount, or a whole number beyond 64 bits.
struct Decimal {
    explicit Decimal(std::string number = "0") : digits(std::move(number)) {}
    std::string digits;
};

using TimeSpan = std::chrono::microseconds;
// The first day of the first year.
inline constexpr Date EarliestDate = std::chrono::sys_days(std::chrono::year(1) / 1 / 1);

// A date, and what the clock that showed it added to universal time.
struct ZonedDate {
    explicit ZonedDate(Date when = EarliestDate, std::chrono::minutes zone = {})
        : date(when), offset(zone) {}
    Date date;
    std::chrono::minutes offset;
};

struct Guid {
    explicit Guid(const std::array<std::uint8_t, 16>& id = {}) : bytes(id) {}
    std::array<std::uint8_t, 16> bytes;
};

struct Address {
    explicit Address(std::string uri) : text(std::move(uri)) {}
    std::string text;
};

std::string ValueText(const Decimal& value);
// "2015-01-01T12:00:00Z", and with another zone's time "2015-01-01T14:00:00+02:00".
std::string ValueText(Date value);
std::string ValueText(const ZonedDate& value);
// "1.02:03:04": days, hours, minutes and seconds.
std::string ValueText(TimeSpan value);
std::string ValueText(const Guid& value);
std::string ValueText(const Address& value);

}  // namespace game
