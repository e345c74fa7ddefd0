#pragma once

#include <utility>
#include <vector>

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
    // The first one between the others.
    std::vector<AnimationPtr> m_basicData{GameData::Instance().CA_GownDesign_StandBy02,
                                          GameData::Instance().CA_GownDesign_Pose3,
                                          GameData::Instance().CA_GownDesign_Pose4};
    AnimationPtr m_lastData;
};

// The same for the groom, who begins with his pose.
class DressGroomAnimationData : public ISceneAnimationData {
public:
    AnimationPtr GetNextAnimData() override;
    AnimationPtr GetTouchData(CharacterPart) override { return nullptr; }

private:
    AnimationPtr m_basicData = GameData::Instance().CA_Groom_Dress_Standby;
    AnimationPtr m_PoseData = GameData::Instance().CA_Groom_Dress_Pose_02;
    int random_count = 0;  // of the former, until the next pose
};

}  // namespace game
