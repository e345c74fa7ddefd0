#include "engine/object/Fields.h"

#include "engine/object/DateText.h"

namespace engine {

void Fields::Value(float& value) {
    double wide = value;
    Value(wide);
    value = static_cast<float>(wide);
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

void Fields::Numbers(float* values, std::size_t count) {
    const std::size_t size = OpenList(count);
    if (size != count) Fail("the list needs " + std::to_string(count) + " numbers");
    for (std::size_t i = 0; i < std::min(size, count); ++i) {
        OpenItem(i);
        Value(values[i]);
        CloseItem();
    }
    CloseList();
}

}  // namespace engine
