#pragma once

#include <algorithm>
#include <cstddef>
#include <vector>

#include "core/utilities/Random.h"

namespace game {

class ListUtils {
public:
    // In place.
    template <class T>
    static void Shuffle(std::vector<T>& list) {
        std::shuffle(list.begin(), list.end(), Random::Generator());
    }
};

// Helpers for lists.
class IListExtensions {
public:
    // A shuffled copy.
    template <class T>
    static std::vector<T> Shuffle(std::vector<T> list) {
        ListUtils::Shuffle(list);
        return list;
    }
    // Goes from the last element to the first, so the predicate may look at those still to come.
    template <class T, class F>
    static void RemoveAll(std::vector<T>& list, F predicate) {
        for (std::size_t i = list.size(); i-- > 0;)
            if (predicate(list[i])) list.erase(list.begin() + static_cast<std::ptrdiff_t>(i));
    }
    // An empty value for an empty list.
    template <class T>
    static T GetRandomItem(const std::vector<T>& list) {
        return list.empty() ? T() : list[Random::Range(0, static_cast<int>(list.size()))];
    }
};

}  // namespace game
