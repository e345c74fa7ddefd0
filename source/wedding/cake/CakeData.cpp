/*
 * Keeps the steps done in this visit and the finished cake, next to fixed tables of colours,
 * counts and tier shapes. Instance and Reset work on one static object, so references taken
 * earlier stay valid after a reset. Shape, pattern and colour numbers count from 1, and the
 * lookups shift them to reach their tables.
 */
#include "wedding/cake/CakeData.h"

#include <fmt/format.h>

#include <algorithm>

#include "game/analytics/FNFlurry.h"
#include "game/scenes/GameMainController.h"
#include "game/utilities/FNRandom.h"
#include "painting/FenuColorConvert.h"
#include "wedding/cake/CakeControl.h"
#include "wedding/cake/CakeUIControl.h"

namespace game {
namespace {

constexpr int StepCount = 6;

// The stacked cakes, from the lowest tier up.
constexpr int FirstStacked = 5;
constexpr int StackedTiers[][3] = {{4, 4, 1}, {1, 3, 1}, {4, 1, 1}, {4, 1, 2}};

CakeData& Held() {
    static CakeData data;
    return data;
}

}  // namespace

const CakeData::Tint CakeData::m_DecorateColor[][4] = {
    {{0.61f, 0.57f, 0.58f, 2.35f},
     {0.72f, 0.63f, 0.63f, 2.45f},
     {0.21f, 0.3f, 0.58f, 1.91f},
     {0, 0.55f, 0.61f, 2.45f}},
    {{0.61f, 0.57f, 0.58f, 2},
     {0.72f, 0.63f, 0.63f, 2.35f},
     {0.21f, 0.3f, 0.58f, 1.65f},
     {0, 0.55f, 0.61f, 2.45f}},
    {{0.136f, 0.545f, 0.588f, 2},
     {0.517f, 0.619f, 0.531f, 2},
     {0.356f, 0.603f, 0.554f, 2},
     {0.807f, 0.663f, 0.727f, 2}},
    {{0, 0.66f, 0.67f, 2},
     {0.61f, 0.57f, 0.514f, 2.1f},
     {0.72f, 0.63f, 0.605f, 2.45f},
     {0.21f, 0.3f, 0.555f, 1.91f}},
    {{0.008f, 0.644f, 0.691f, 2},
     {0.074f, 0.554f, 0.576f, 1.9f},
     {0.611f, 0.672f, 0.633f, 1.9f},
     {0.705f, 0.709f, 0.695f, 2}},
    {{0, 0.677f, 0.687f, 2.03f},
     {0.19f, 0.305f, 0.49f, 1.69f},
     {0.491f, 0.246f, 0.471f, 1.77f},
     {0.701f, 0.46f, 0.638f, 2}},
    {{0.05f, 0.399f, 0.613f, 1.75f},
     {0.209f, 0.513f, 0.646f, 1.16f},
     {0.618f, 0.681f, 0.586f, 1.96f},
     {0.839f, 0.677f, 0.79f, 1.36f}},
    {{0.214f, 0.775f, 0.476f, 1.17f},
     {0.509f, 0.572f, 0.586f, 1.2f},
     {0.63f, 1, 0.713f, 1.13f},
     {0.82f, 0.943f, 0.725f, 1.99f}},
};

// Must stay below m_DecorateColor, whose number of rows is known from its definition onward.
// Another row there raises the count of patterns by itself, from 8 to 9.
const std::map<CakeCategory, int> CakeData::m_UICount = {
    {CakeCategory::Shape, 8},
    {CakeCategory::Frosting, 8},
    {CakeCategory::Patten, static_cast<int>(std::size(m_DecorateColor))},
    {CakeCategory::Decoration3d, 9},
    {CakeCategory::Topper, 6},
    {CakeCategory::Ribbon, 7}};

Color CakeData::Tint::ToColor() const {
    const Color rgb = FenuColorConvert::Hsl2Rgb(hue, saturation, lightness);
    return {rgb.r * multiplier, rgb.g * multiplier, rgb.b * multiplier, 1};
}

CakeData& CakeData::Instance() {
    return Held();
}

void CakeData::Reset() {
    Held() = {};
    CakeUI = nullptr;
}

CakeCategory CakeData::CurCategory() {
    return CakeUI ? CakeUI->CurCategory() : CakeCategory::Null;
}

int CakeData::GetCount(CakeCategory category) const {
    const auto found = m_UICount.find(category);
    return found == m_UICount.end() ? 0 : found->second;
}

int CakeData::GetRandomIndex(CakeCategory category) const {
    // The added 1 moves a pick from zero into the numbering from 1. The max keeps the range from
    // being empty for a category without a count.
    return FNRandom::Range(0, std::max(GetCount(category), 1)) + 1;
}

void CakeData::AddFinishedScore(CakeCategory category) {
    // A category counts once until InitFinishedData clears the list; done again, it neither raises
    // the score nor sends the event.
    if (std::find(m_FinishedCategory.begin(), m_FinishedCategory.end(), category) !=
        m_FinishedCategory.end())
        return;
    m_FinishedCategory.push_back(category);
    FNFlurry::Count(fmt::format("CakeDesign_part{}_completed",
                                CakeCategoryExtentions::GetFrurryStep(category)));
}

float CakeData::GetFinishedScore() const {
    return static_cast<float>(m_FinishedCategory.size()) / StepCount;
}

Ref<CakeControl> CakeData::Cake() const {
    return m_cake;
}

void CakeData::SetCake(Ref<CakeControl> cake) {
    // The cake held before is destroyed first, so the one passed in must be a different one.
    if (m_cake) m_cake->GetObject().Destroy();
    m_cake = cake;
    if (!cake) return;
    if (const Ref<GameMainController> keeper = GameMainController::Instance())
        cake->GetTransform().SetParent(&keeper->GetTransform());
    cake->GetObject().SetActive(false);
    cake->CleanAsset();
}

Color CakeData::GetFrostingColor(int index) {
    static constexpr Tint tints[] = {
        {0.1f, 0.2f, 0.81f, 1},       {0.95f, 1, 0.84f, 1}, {0.06f, 1, 0.29f, 0.5f},
        {0.15f, 0.95f, 0.65f, 0.77f}, {0.57f, 1, 0.68f, 1}, {0.23f, 1, 0.65f, 0.84f},
        {0.093f, 1, 0.7f, 1.07f},     {0.66f, 1, 0.86f, 1},
    };
    if (index < 1 || index > static_cast<int>(std::size(tints))) return Color::White;
    return tints[index - 1].ToColor();
}

Color CakeData::GetDecorateColor(int index, int color_index) {
    // Nothing is checked here: index must be 1 to 8 and color_index 1 to 4. Pattern 3 with colour
    // 2 reads row 2, column 1.
    return m_DecorateColor[index - 1][color_index - 1].ToColor();
}

int CakeData::GetShapeIndex(int layer, int shape) {
    // A simple cake has its own shape whatever layer is asked for: shape 3 gives 3. A stacked one
    // is looked up: shape 8 with layer 3 reads row 3, column 2, which is 2.
    if (shape >= 1 && shape < FirstStacked) return shape;
    const int stack = shape - FirstStacked;
    if (stack < 0 || stack >= static_cast<int>(std::size(StackedTiers)) || layer < 1 || layer > 3)
        return -1;
    return StackedTiers[stack][layer - 1];
}

}  // namespace game
