#pragma once

#include <utility>

#include "game/data/GameData.h"

namespace game {

// How the bride moves while she is dressed: she stands, poses, stands, poses.
class DressBrideAnimationData : public ISceneAnimationData {
public:
    AnimationPtr GetNextAnimData() override;
    AnimationPtr GetTouchData(CharacterPart) override { return nullptr; }
    // She was made to play another clip in between.
    void LastAnimData(AnimationPtr clip) { m_lastData = std::move(clip); }

private:
    AnimationPtr m_lastData;
};

// The same for the groom, who begins with his pose.
class DressGroomAnimationData : public ISceneAnimationData {
public:
    AnimationPtr GetNextAnimData() override;
    AnimationPtr GetTouchData(CharacterPart) override { return nullptr; }

private:
    bool m_hasPosed = false;
};

}  // namespace game
