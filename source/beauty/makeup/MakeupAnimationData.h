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
    // Stand-by clips until the next pose. The first list comes with a clip of its own, which would
    // cut a greeting off.
    int random_count = 1;
    bool _skip_pos = false;
};

}  // namespace game
