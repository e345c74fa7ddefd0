#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/Namespace.h"

namespace game {

struct ISO3166Country {
    std::string Name;  // for players; often shorter than the standard's
    std::string Alpha2;
    std::string Alpha3;
    int NumericCode = 0;
};

// The countries of the world with their codes.
class ISO3166 {
public:
    static const std::vector<ISO3166Country>& Collection();
    // The first one with that code, in capital letters; null without one.
    static const ISO3166Country* FromAlpha2(std::string_view alpha2);
};

}  // namespace game
