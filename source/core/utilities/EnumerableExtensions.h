/*
 * Runs one-pass operations over whatever can be iterated as const: folds to one value, a search, a
 * hash, and conversions to a vector or a dictionary. The class keeps no state, and the shorter
 * overloads pass std::identity to the full ones. What a selector returns also decides the type of
 * a maximum or of a dictionary's keys.
 */
#pragma once

#include <algorithm>
#include <cstdint>
#include <functional>
#include <iterator>
#include <limits>
#include <type_traits>
#include <utility>
#include <vector>

#include "core/collections/DefaultingDictionary.h"

namespace game {

// Helpers for any sequence.
class EnumerableExtensions {
    // What iterating a const S yields, without const and reference, so that results can hold
    // elements of their own.
    template <class S>
    using Element = std::remove_cvref_t<decltype(*std::begin(std::declval<const S&>()))>;

public:
    template <class S, class F>
    static void ForEach(const S& source, F action) {
        for (const auto& element : source) action(element);
    }

    // 32-bit sums wrap around.
    template <class S, class F>
    static std::int32_t Sum(const S& source, F selector) {
        // Unsigned, because signed overflow is undefined in C++: 2147483647 + 1 comes out as
        // -2147483648.
        std::uint32_t sum = 0;
        for (const auto& element : source) sum += static_cast<std::uint32_t>(selector(element));
        return static_cast<std::int32_t>(sum);
    }
    template <class S>
    static std::int32_t Sum(const S& integers) {
        return Sum(integers, std::identity());
    }

    // The lowest value there is for an empty sequence. What is not a number is never taken.
    template <class S, class F>
    static auto Max(const S& source, F selector) {
        auto largest =
            std::numeric_limits<std::decay_t<std::invoke_result_t<F, Element<S>>>>::lowest();
        for (const auto& element : source)
            if (const auto value = selector(element); value > largest) largest = value;
        return largest;
    }
    template <class S>
    static auto Max(const S& numbers) {
        return Max(numbers, std::identity());
    }

    // The place of the first match, or -1.
    template <class S, class F>
    static int FirstIndex(const S& source, F predicate) {
        const auto found = std::find_if(std::begin(source), std::end(source), predicate);
        return found == std::end(source)
                   ? -1
                   : static_cast<int>(std::distance(std::begin(source), found));
    }

    // Depends on the order: element hashes 1 and 2 give 1 * 31 + 2 = 33, but 2 and 1 give 63. An
    // empty sequence gives 0.
    template <class S>
    static std::int32_t CalculateHash(const S& source) {
        std::uint32_t hash = 0;
        for (const auto& element : source)
            hash = hash * 31 + static_cast<std::uint32_t>(HashOf(element));
        return static_cast<std::int32_t>(hash);
    }

    // The first element of each group with equal keys, in the order of the groups.
    template <class S, class F>
    static std::vector<Element<S>> SelectDistinct(const S& source, F groupSelector) {
        // Serves as the set of keys met so far; the true stored with them is never read. Grouped
        // by their remainder modulo 3, the numbers 1, 4, 2 give 1, 2.
        DefaultingDictionary<std::decay_t<std::invoke_result_t<F, Element<S>>>, bool> keys;
        std::vector<Element<S>> distinct;
        for (const auto& element : source)
            if (keys.AddIfMissing(groupSelector(element), true)) distinct.push_back(element);
        return distinct;
    }

    // A later element replaces an earlier one with the same key.
    template <class S, class K, class V,
              class Value = std::decay_t<std::invoke_result_t<V, Element<S>>>>
    static auto ToDefaultingDictionary(const S& source, K keySelector, V valueSelector,
                                       Value defaultValue = Value()) {
        DefaultingDictionary<std::decay_t<std::invoke_result_t<K, Element<S>>>, Value> dictionary(
            std::move(defaultValue));
        for (const auto& element : source)
            dictionary.Set(keySelector(element), valueSelector(element));
        return dictionary;
    }
    template <class S, class K>
    static auto ToDefaultingDictionary(const S& source, K keySelector) {
        return ToDefaultingDictionary(source, keySelector, std::identity());
    }

    // Folds from the left: seed 10 with subtraction over 1 and 2 gives (10 - 1) - 2 = 7. Moving
    // the seed into func can spare copies of a large accumulator.
    template <class S, class A, class F>
    static A Aggregate(const S& source, A seed, F func) {
        for (const auto& element : source) seed = func(std::move(seed), element);
        return seed;
    }

private:
    // What is missing counts as 0.
    template <class T>
    static std::size_t HashOf(const T& element) {
        // Only types that can be dereferenced, such as pointers and optionals, are tested for a
        // missing value.
        if constexpr (requires { *element; })
            if (!element) return 0;
        return std::hash<T>()(element);
    }
};

}  // namespace game
