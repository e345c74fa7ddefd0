#pragma once

#include "data/models/IStoredData.h"

namespace game {

// A row of a configuration table.
class IConfigData : public IStoredData {
public:
    // The name ends in "_config".
    virtual std::string GetTableName() const = 0;
    virtual std::string GetId() const = 0;
    // Whether the sync service sends the row as an opaque blob.
    virtual bool IsBlob() const { return false; }
};

}  // namespace game
