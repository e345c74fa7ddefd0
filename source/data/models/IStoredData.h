#pragma once

#include <string>

#include "core/Namespace.h"
#include "engine/object/Fields.h"

namespace game {

// What all rows and documents of the game database have in common. They are plain values: a default
// one already knows where it is stored, and a copy shares no list with its original.
class IStoredData {
public:
    virtual ~IStoredData() = default;

    // Names the stored members; the JSON form has one member for each.
    virtual void Describe(Fields& fields) = 0;
    // The whole on one log line.
    virtual std::string ToLogString() const = 0;
};

}  // namespace game
