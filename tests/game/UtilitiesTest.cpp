/*
 * Checks the game's small helpers for colors, texts, weighted draws and ranges, mostly from tables
 * of inputs and expected results. Many cases lie at the limits: texts that can't be read, empty or
 * zero weights and a range of no width give a fixed fallback, while an index past a range's three
 * values throws.
 */
#include <gtest/gtest.h>

#include "core/utilities/Random.h"
#include "game/utilities/FNEnum.h"
#include "game/utilities/FNTool.h"
#include "game/utilities/Range.h"

namespace game {
namespace {

TEST(Utilities, ColorsAndTexts) {
    const struct {
        Color color;
        FNColorType type;
    } families[] = {
        {{1, 0.002f, 0}, FNColorType::Red},
        {{1, 0, 0, 0}, FNColorType::None},
        {{0.5f, 0.5f, 0.5f}, FNColorType::None},
        {FNTool::Color255To1(0, 255, 149, 255), FNColorType::Young},
    };
    for (const auto& each : families) EXPECT_EQ(FNTool::ColorType(each.color), each.type);
    // Halves go to the even neighbour: 127.5 to 128, 2.5 to 2 and 3.5 to 4.
    EXPECT_EQ(FNTool::Color1To255({127.5f / 255, 2.5f / 255, 3.5f / 255, 1}),
              Color(128, 2, 4, 255));

    // Both parsers get every text. A color needs four numbers and a vector three, so a text suits
    // one of them at most, and the other gives its fallback, white or zero.
    const struct {
        const char* text;
        Color color;
        glm::vec3 vector;
    } texts[] = {
        {"RGBA(0.2, 0.4, 0.6, 1.0)", {0.2f, 0.4f, 0.6f}, {0, 0, 0}},
        {"RGBA(0.2, 0.4, 0.6)", Color::White, {0.2f, 0.4f, 0.6f}},
        {"(1, 2, -3.5)", Color::White, {1, 2, -3.5f}},
        {"(1, two, 3, 4)", Color::White, {0, 0, 0}},
        {"(1, , 3)", Color::White, {0, 0, 0}},
        {"1, 2, 3", Color::White, {0, 0, 0}},
        {")(", Color::White, {0, 0, 0}},
        {"", Color::White, {0, 0, 0}},
    };
    for (const auto& each : texts) {
        EXPECT_EQ(FNTool::StringToColor(each.text), each.color) << each.text;
        EXPECT_EQ(FNTool::CreateVecotr3(each.text), each.vector) << each.text;
    }
    EXPECT_EQ(FNTool::Vector3ToString({1, 2, -3.5f}), "(1, 2, -3.5)");
    EXPECT_EQ(FNTool::GetEnmu<DressCategory>("Shoes"), DressCategory::Shoes);
    EXPECT_EQ(FNTool::GetEnmu<DressCategory>("shoes"), DressCategory::None);
    EXPECT_EQ(FNEnum::Get(DressCategory::Stocking), "stockings");
    EXPECT_EQ(FNEnum::Get(FNColorType::Red), "");
}

TEST(Utilities, DrawsByWeight) {
    Random::Seed(1);
    int drawn[3] = {};
    // The weights add up to 4, so index 2 is due 3000 of 4000 draws. The standard deviation is
    // about 27, so 150 leaves ample room.
    for (int i = 0; i < 4000; ++i) ++drawn[FNTool::RandomByWeight({1, 0, 3})];
    EXPECT_EQ(drawn[1], 0);
    EXPECT_NEAR(drawn[2], 3000, 150);
    EXPECT_EQ(FNTool::RandomByWeight({}), 0);
    EXPECT_EQ(FNTool::RandomByWeight({0, 0}), 0);
}

TEST(Utilities, RangesKeepTheirValueInside) {
    // Two limits are kept as given, even 5 and 2, where the upper one decides the current value. A
    // vector's two numbers are sorted instead. The text drops a zero before the decimal point, as
    // in "-.25", and a limit of 0 altogether.
    const struct {
        Range range;
        float min, max, current;
        const char* text;
    } cases[] = {
        {{0, 10}, 0, 10, 0, "[Min -  , Max - 10]"},
        {{5, 10, 0}, 5, 10, 5, "[Min - 5 , Max - 10]"},
        {{1.5f, 10, 12}, 1.5f, 10, 10, "[Min - 1.5 , Max - 10]"},
        {{5, 2}, 5, 2, 2, "[Min - 5 , Max - 2]"},
        {Range(glm::vec2(-0.25f, -5)), -5, -0.25f, -5, "[Min - -5 , Max - -.25]"},
    };
    for (const auto& each : cases) {
        EXPECT_EQ(each.range.ToString(), each.text);
        EXPECT_EQ(each.range[0], each.min);
        EXPECT_EQ(each.range[1], each.max);
        EXPECT_EQ(each.range[2], each.current) << each.text;
    }
    Range range(2, 4, 3);
    // Negating 2 to 4 gives -4 to -2 and leaves the current value alone. Then -3.5 is 0.5 along a
    // width of 2, or 0.25.
    range.Negate();
    EXPECT_EQ(range.ToString(), "[Min - -4 , Max - -2]");
    EXPECT_EQ(range.current(), 3);
    EXPECT_EQ(range.Percentage(-3.5f), 0.25f);
    EXPECT_EQ(Range(0, 0).Percentage(3), 0);
    EXPECT_THROW(range[3], std::out_of_range);
}

}  // namespace
}  // namespace game
