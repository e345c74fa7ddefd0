#pragma once

#include <cstddef>
#include <functional>
#include <string>

#include "core/Namespace.h"
#include "engine/object/Fields.h"

namespace game {

template <class TFirst, class TSecond>
struct Pair {
    TFirst First{};
    TSecond Second{};
};

// A row of a table of texts in a level or template.
struct StringPair {
    std::string First;
    std::string Second;

    void Describe(Fields& fields) {
        fields("First", First);
        fields("Second", Second);
    }
    // The same for the pair with its texts swapped.
    std::size_t GetHashCode() const {
        return std::hash<std::string>()(First) ^ std::hash<std::string>()(Second);
    }
};

}  // namespace game
