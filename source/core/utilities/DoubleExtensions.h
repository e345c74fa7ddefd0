/*
 * Computes a standard deviation in two passes: first the mean, then the average squared distance
 * from it.
 */
#pragma once

#include <cmath>
#include <vector>

#include "core/Namespace.h"

namespace game {

class DoubleExtensions {
public:
    // Of the values as the whole population; 0 for none.
    static double StandardDeviation(const std::vector<double>& values) {
        if (values.empty()) return 0;
        const double count = static_cast<double>(values.size());
        double mean = 0;
        for (const double value : values) mean += value / count;
        double variance = 0;
        // For 2 and 4 the mean is 3 and this adds up to 0.5 + 0.5 = 1.
        for (const double value : values) variance += (value - mean) * (value - mean) / count;
        return std::sqrt(variance);
    }
};

}  // namespace game
