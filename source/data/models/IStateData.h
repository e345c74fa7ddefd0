#pragma once

#include "data/models/IStoredData.h"

namespace game {

// A document of the player's state: one row of the table "state".
class IStateData : public IStoredData {
public:
    // The id of the document's row.
    virtual std::string GetStateName() const = 0;
};

}  // namespace game
