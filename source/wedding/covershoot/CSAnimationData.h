#pragma once

#include <vector>

#include "game/data/FNAnimationData.h"

namespace game {

// How the couple poses for the photographer. Both ask this one table in turn, so that each pose is
// given twice, once to each of them.
class CSAnimationData : public ISceneAnimationData {
public:
    CSAnimationData();

    AnimationPtr GetNextAnimData() override;
    AnimationPtr GetTouchData(CharacterPart part) override;
    // While it is on, they only wait.
    void SetStanbyEnable(bool enable);

private:
    std::vector<AnimationPtr> m_PoseData;
    AnimationPtr m_StandBy;
    std::vector<AnimationPtr> m_RandomData;  // the poses still to be given
    AnimationPtr m_LastAnimation;
    bool m_repeat = false;
    bool m_StandByEnable = true;
};

}  // namespace game
