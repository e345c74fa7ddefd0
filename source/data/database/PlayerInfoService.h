#pragma once

#include <charconv>
#include <cstdint>
#include <string>

#include "data/database/MVPlayerPrefs.h"
#include "engine/object/Object.h"

namespace game {

// The player's id on the game server, as it was received at the last login.
class PlayerInfoService : public Object {
public:
    // "0" for a player whom the server doesn't know.
    std::string PlayerId() const { return MVPlayerPrefs::GetValue(_keyPlayerId, "0"); }
    // 0 also for an id that is no number.
    std::int64_t NumericalPlayerId() const {
        const std::string id = PlayerId();
        std::int64_t number = 0;
        const char* end = id.data() + id.size();
        const auto [rest, error] = std::from_chars(id.data(), end, number);
        return error == std::errc() && rest == end ? number : 0;
    }

private:
    static constexpr const char* _keyPlayerId = "playerId";
};

}  // namespace game
