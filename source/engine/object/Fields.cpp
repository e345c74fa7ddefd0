#include "engine/object/Fields.h"

#include <charconv>

#include "engine/object/Angles.h"

#include "engine/object/DateText.h"

namespace engine {

namespace {

// The number with the fewest digits that reads back as this one: 0.1, not 0.10000000149011612.
double Shortest(float value) {
    char text[32];
    const auto [end, problem] = std::to_chars(text, text + sizeof(text), value);
    double shortest = value;
    std::from_chars(text, end, shortest);
    return shortest;
}

}  // namespace

void Fields::Value(float& value) {
    double wide = IsReading() ? value : Shortest(value);
    Value(wide);
    if (IsReading()) value = static_cast<float>(wide);
}

void Fields::Value(Color& value) {
    std::string text = value.Text();
    Value(text);
    if (IsReading() && !Color::Parse(text, value)) Fail("a colour is written \"#RRGGBB\"");
}

void Fields::Value(std::chrono::sys_time<std::chrono::microseconds>& value) {
    std::string text = DateText(value);
    Value(text);
    if (!IsReading()) return;
    if (const auto date = ParseDate(text))
        value = *date;
    else
        Fail("a date is written \"2015-01-01T12:00:00Z\"");
}

void Fields::Value(glm::ivec2& value) {
    float numbers[2] = {static_cast<float>(value.x), static_cast<float>(value.y)};
    Numbers(numbers, 2);
    value = {static_cast<int>(numbers[0]), static_cast<int>(numbers[1])};
}

void Fields::Value(glm::quat& value) {
    glm::vec3 degrees = IsReading() ? glm::vec3(0) : ToAngles(value);
    if (Numbers(&degrees.x, 3) && IsReading()) value = FromAngles(degrees);
}

bool Fields::Numbers(float* values, std::size_t count) {
    const std::size_t size = OpenList(count);
    if (size == NoList) return false;
    if (size != count) Fail("the list needs " + std::to_string(count) + " numbers");
    for (std::size_t i = 0; i < std::min(size, count); ++i) {
        OpenItem(i);
        Value(values[i]);
        CloseItem();
    }
    CloseList();
    return size == count;
}

}  // namespace engine
