#pragma once

#include "game/data/GameData.h"

namespace game {

// The bride stands still in the studio, until she is asked for a pose.
class GownDesignAnimData : public ISceneAnimationData {
public:
    AnimationPtr GetNextAnimData() override { return GameData::Instance().CA_GownDesign_StandBy02; }
    AnimationPtr GetTouchData(CharacterPart) override { return nullptr; }
};

}  // namespace game
