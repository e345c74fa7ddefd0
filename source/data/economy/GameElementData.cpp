/*
 * Does the arithmetic on typed, keyed amounts, both on one element and across a list of them. The
 * operators first pass through CanTake, which refuses a mismatched type or a negative operand,
 * while the list functions match entries by type and key and take the amount as it is. Sums are
 * formed in 64 bits and brought back to int through Saturate, so a balance stops at the end of the
 * range instead of overflowing.
 */
#include "data/economy/GameElementData.h"

#include <fmt/format.h>

#include <algorithm>
#include <limits>

#include "core/utilities/EnumerableExtensions.h"
#include "engine/device/Console.h"

namespace game {

int Saturate(std::int64_t amount) {
    using Limits = std::numeric_limits<int>;
    // 2147483647 + 1 arrives here as 2147483648 and leaves as 2147483647. Callers must widen
    // before adding, or the overflow happens ahead of the clamp.
    return static_cast<int>(std::clamp<std::int64_t>(amount, Limits::min(), Limits::max()));
}

GameElementData GameElementData::CreateCurrency(const EnumKey& key, int value) {
    return {GameElementType::Currency, key.name, value};
}

GameElementData GameElementData::CreateItem(const std::string& key, int value) {
    return {GameElementType::Item, key, value};
}

GameElementData GameElementData::CreateState(const std::string& key, int value) {
    return {GameElementType::State, key, value};
}

void GameElementData::Describe(Fields& fields) {
    fields("type", AsNumber(type));
    fields("key", key);
    fields("value", value);
}

std::string GameElementData::ToString() const {
    return fmt::format("[GameElementData: Type={}, Key={}, Value = {}]", EnumText(type), key,
                       value);
}

bool GameElementData::CanTake(const GameElementData& other) const {
    if (type != other.type)
        Console::Error("Tried to modify GameElementData of different types.");
    else if (other.value < 0)
        Console::Error("Value cannot be negative");
    else
        return true;
    return false;
}

GameElementData& GameElementData::operator+=(const GameElementData& other) {
    if (CanTake(other)) value = Saturate(std::int64_t{value} + other.value);
    return *this;
}

GameElementData& GameElementData::operator-=(const GameElementData& other) {
    if (!CanTake(other)) return *this;
    // CanTake has ruled out a negative operand, so this check keeps the result between 0 and the
    // old value without a clamp: 7 minus 3 is 4, while 3 minus 7 stays 3 and is logged.
    if (value >= other.value)
        value -= other.value;
    else
        Console::Error("Not enough " + key + " of type " + EnumText(type));
    return *this;
}

void GameElementListExtensions::Increase(List& list, const GameElementData& amount) {
    // Equality ignores the value, so 5 soft finds an entry of 20 soft and makes it 25.
    const auto entry = std::find(list.begin(), list.end(), amount);
    const bool isFirst = entry == list.end();
    if (isFirst)
        list.push_back(amount);
    else
        entry->value = Saturate(std::int64_t{entry->value} + amount.value);
    Console::Log(fmt::format("<color=yellow>GameElementListExtensions{}</color> {}",
                             isFirst ? " - first" : "", amount.value));
}

void GameElementListExtensions::Set(List& list, const GameElementData& amount) {
    const auto entry = std::find(list.begin(), list.end(), amount);
    if (entry == list.end())
        list.push_back(amount);
    else
        entry->value = amount.value;
}

int GameElementListExtensions::GetIndex(const List& list, const GameElementData& element) {
    return GetIndex(list, element.key);
}

int GameElementListExtensions::GetIndex(const List& list, const std::string& key) {
    return EnumerableExtensions::FirstIndex(list, [&](const auto& one) { return one.key == key; });
}

}  // namespace game
