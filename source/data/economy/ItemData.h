#pragma once

#include <string>
#include <vector>

#include "data/models/GenericPropertyData.h"

namespace game {

// An item of the catalogue that the player owns, or has owned.
struct ItemData {
    std::string itemConfigId;
    int quantity = 0;
    std::string category;  // as the catalogue had it when the item was first owned
    bool inUse = false;    // worn, equipped or chosen
    std::vector<GenericPropertyData> properties;

    void Describe(Fields& fields);
    std::string ToString() const;
};

}  // namespace game
