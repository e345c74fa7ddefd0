/*
 * Reads dates from a table of texts and compares them with the expected time in UTC, or with none
 * where the text is no valid date; what was read is also written and read again.
 */
#include "engine/object/DateText.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

using namespace std::chrono;

TEST(DateText, HasOneForm) {
    // An offset is taken off: 09:30:05+02:30 is 07:00:05. Digits beyond microseconds are cut, so
    // .1234567 becomes 123456.
    const sys_time<microseconds> date = sys_days(year(2024) / 2 / 29) + hours(7) + seconds(5);
    const struct {
        std::string_view text;
        std::optional<sys_time<microseconds>> date;
    } cases[] = {
        {"2024-02-29T07:00:05Z", date},
        {"2024-02-29 07:00:05", date},
        {"2024-02-29T09:30:05+02:30", date},
        {"2024-02-28T23:00:05-0800", date},
        {"2024-02-29T07:00:05.25Z", date + milliseconds(250)},
        {"2024-02-29T07:00:05.1234567Z", date + microseconds(123456)},
        {"2024-02-29", sys_days(year(2024) / 2 / 29)},
        {"0001-01-01T00:00:00Z", sys_days(year(1) / 1 / 1)},
        {"2023-02-29", {}},
        {"2024-02-29T24:00:00Z", {}},
        {"2024-02-29T07:00:05Zulu", {}},
        {"29.02.2024 07:00", {}},
        {"2024-02-", {}},
        {"", {}},
    };
    for (const auto& c : cases) {
        EXPECT_EQ(ParseDate(c.text), c.date) << c.text;
        // A rejected text has no date to write back.
        if (!c.date) continue;
        EXPECT_EQ(ParseDate(DateText(*c.date)), c.date) << c.text;
    }
    EXPECT_EQ(DateText(date), "2024-02-29T07:00:05Z");
}

}  // namespace
}  // namespace engine
