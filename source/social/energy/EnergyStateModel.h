#pragma once

#include <string>

#include "data/models/StateModel.h"

namespace game {

// When energy last came back, as stored.
struct EnergyStateData : IStateData {
    std::string lastChargeTime = "0001-01-01T00:00:00Z";  // by the server's clock

    void Describe(Fields& fields) override { fields("lastChargeTime", lastChargeTime); }
    std::string GetStateName() const override { return "energyState"; }
    std::string ToLogString() const override { return "lastChargeTime:" + lastChargeTime; }
};

class EnergyStateModel : public StateModel<EnergyStateData> {
public:
    const std::string& LastChargeTime() const { return _data.lastChargeTime; }
    // Saves at once.
    void SetLastChargeTime(const std::string& time) {
        _data.lastChargeTime = time;
        Save();
    }
};

}  // namespace game
