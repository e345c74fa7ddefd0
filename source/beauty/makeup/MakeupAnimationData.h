#pragma once

#include <vector>

#include "game/data/GameData.h"

namespace game {

// How the bride moves at the makeup table: a pose, then once or twice nothing much.
class MakeupAnimationData : public ISceneAnimationData {
public:
    AnimationPtr GetNextAnimData() override;
    AnimationPtr GetTouchData(CharacterPart) override { return nullptr; }
    // Holds her still, without poses.
    void skipPos(bool skip) { _skip_pos = skip; }

private:
    std::vector<AnimationPtr> m_basicData{GameData::Instance().CA_Makeup_face_standby};
    std::vector<AnimationPtr> m_PoseData{GameData::Instance().CA_Makeup_face_hi,
                                         GameData::Instance().CA_Makeup_face_look,
                                         GameData::Instance().CA_Makeup_face_happysee};
    int random_count = 0;  // stand-by clips until the next pose
    bool _skip_pos = false;
};

}  // namespace game
