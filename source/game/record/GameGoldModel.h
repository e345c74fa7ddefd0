#pragma once

#include "data/models/StateModel.h"

namespace game {

// The player's gold.
class GameGoldData : public IStateData {
public:
    std::string GetStateName() const override { return "data_gold"; }
    std::string ToLogString() const override;
    void Describe(Fields& fields) override {
        fields("m_gold", m_gold);
        fields("m_DataStr", m_DataStr);
    }

    int m_gold = 1000;
    std::string m_DataStr;  // a JSON list of items' keys; empty for none
};

class GameGoldModel : public StateModel<GameGoldData> {
public:
    int Gold() const { return _data.m_gold; }
    // Saved at once.
    void SetGold(int gold) {
        _data.m_gold = gold;
        Save();
    }
};

}  // namespace game
