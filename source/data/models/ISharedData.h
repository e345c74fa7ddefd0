#pragma once

#include "data/models/IStoredData.h"

namespace game {

// A row of a shared-state table: player state of which there are many of a kind.
class ISharedData : public IStoredData {
public:
    // The name ends in "_state".
    virtual std::string GetTableName() const = 0;
    virtual std::string GetId() const = 0;
};

}  // namespace game
