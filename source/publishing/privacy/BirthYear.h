#pragma once

#include <optional>

#include "core/Namespace.h"

namespace game {

// The year that follows from the age that the player has chosen. It is kept, since adverts must
// know of a child also when the publishing SDK comes up only later.
class BirthYear {
public:
    // Where the age itself is stored; versions before this one stored nothing else.
    static constexpr const char* ageGateAgeKey = "GameAgeGateAgeKey";

    static void SetAge(int age);
    static std::optional<int> Get();
};

}  // namespace game
