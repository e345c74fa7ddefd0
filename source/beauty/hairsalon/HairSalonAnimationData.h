#pragma once

#include <vector>

#include "game/data/GameData.h"

namespace game {

// How the bride passes the time in the hair salon: she looks into the mirror, and blinks or smiles
// in between. While somebody works on her hair, she does without the mirror.
class HairSalonAnimationData : public ISceneAnimationData {
public:
    AnimationPtr GetNextAnimData() override;
    AnimationPtr GetTouchData(CharacterPart) override { return nullptr; }
    void skipPos(bool skip) { _skip_pos = skip; }

private:
    std::vector<AnimationPtr> m_basicData{GameData::Instance().CA_Salon_Zhayanjing,
                                          GameData::Instance().CA_Salon_Smile};
    std::vector<AnimationPtr> m_PoseData{GameData::Instance().CA_Salon_Zhaojingzi};
    int random_count = 0;  // what comes before the next look into the mirror
    bool _skip_pos = false;
};

}  // namespace game
