#pragma once

#include <map>
#include <string>
#include <vector>

#include "core/Namespace.h"

namespace game {

// How a row of the player's state stands to what the server has.
enum class SyncStatus {
    Updated = 0,     // the same
    Outdated = 1,    // changed here, to be sent
    InProgress = 2,  // taken for a push that is not confirmed yet
    NoChange = 3,    // never sent
};

// Local changes on their way to the server, as JSON texts.
struct SyncUpdates {
    // Documents by their names.
    std::map<std::string, std::string> playerData;
    // The rows of shared-state tables, by table.
    std::map<std::string, std::vector<std::string>> listStateData;
};

}  // namespace game
