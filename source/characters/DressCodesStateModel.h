#pragma once

#include <string>
#include <vector>

#include "core/utilities/ICollectionExtensions.h"
#include "data/models/GenericPropertyData.h"
#include "data/models/StateModel.h"

namespace game {

// What there is to know of how the player may dress, as stored.
struct DressCodesStateData : IStateData {
    std::vector<GenericPropertyData> dressCodes;

    void Describe(Fields& fields) override { fields("dressCodes", dressCodes); }
    std::string GetStateName() const override { return "DressCodesState"; }
    std::string ToLogString() const override {
        return "DressCodesStateData: dresscodes:" + ICollectionExtensions::ArrayString(dressCodes);
    }
};

class DressCodesStateModel : public StateModel<DressCodesStateData> {};

}  // namespace game
