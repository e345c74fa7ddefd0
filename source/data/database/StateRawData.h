#pragma once

#include <string>

#include "data/database/SyncUpdates.h"

namespace game {

// A row of the table "state" as it is stored, for tools.
struct StateRawData {
    StateRawData() = default;
    explicit StateRawData(const std::string& id) : ID(id), OriginalId(id) {}

    // A copy that counts as stored under its present id.
    StateRawData Clone() const {
        StateRawData copy(ID);
        copy.RawData = RawData;
        copy.Sync = Sync;
        return copy;
    }
    static std::string GetTableName() { return "state"; }

    std::string ID;
    std::string RawData = "{}";
    SyncStatus Sync = SyncStatus::Updated;
    // The id under which the row is stored, while ID may have been changed.
    std::string OriginalId;
};

}  // namespace game
