#pragma once

#include <algorithm>
#include <compare>
#include <functional>
#include <utility>
#include <vector>

#include "core/Namespace.h"

namespace game {

// A sequence that is sorted whenever it is read, and can be sorted by further keys.
template <class TElement>
class OrderedEnumerable {
public:
    // Gives a negative number, zero or a positive one.
    using Comparison = std::function<int(const TElement&, const TElement&)>;

    OrderedEnumerable(std::vector<TElement> source, Comparison comparison)
        : _source(std::move(source)), _comparison(std::move(comparison)) {}

    // Elements that are equal so far are compared by their keys.
    template <class K, class C>
    OrderedEnumerable CreateOrderedEnumerable(K keySelector, C keyComparer, bool descending) const {
        return {_source, [=, first = _comparison](const TElement& a, const TElement& b) -> int {
                    if (const int order = first(a, b)) return order;
                    return descending ? keyComparer(keySelector(b), keySelector(a))
                                      : keyComparer(keySelector(a), keySelector(b));
                }};
    }
    template <class K>
    OrderedEnumerable ThenBy(K keySelector) const {
        return CreateOrderedEnumerable(keySelector, Compare, false);
    }
    template <class K>
    OrderedEnumerable ThenByDescending(K keySelector) const {
        return CreateOrderedEnumerable(keySelector, Compare, true);
    }

    std::vector<TElement> ToList() const {
        std::vector<TElement> sorted = _source;
        std::stable_sort(sorted.begin(), sorted.end(), [&](const TElement& a, const TElement& b) {
            return _comparison(a, b) < 0;
        });
        return sorted;
    }

private:
    static constexpr auto Compare = [](const auto& a, const auto& b) {
        return a < b ? -1 : b < a ? 1 : 0;
    };

    std::vector<TElement> _source;
    Comparison _comparison;
};

}  // namespace game
