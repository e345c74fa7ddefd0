#pragma once

#include <cstddef>
#include <vector>

namespace game {

class FenuMiscTool {
public:
    // So many times the same.
    template <class T>
    static std::vector<T> CreateArray(std::size_t count, const T& value) {
        return std::vector<T>(count, value);
    }
};

}  // namespace game
