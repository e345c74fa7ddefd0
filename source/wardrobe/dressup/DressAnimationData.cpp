#include "wardrobe/dressup/DressAnimationData.h"

#include "game/utilities/FNRandom.h"

namespace game {

AnimationPtr DressBrideAnimationData::GetNextAnimData() {
    const GameData& data = GameData::Instance();
    if (m_lastData != data.CA_GownDesign_StandBy02)
        m_lastData = data.CA_GownDesign_StandBy02;
    else
        m_lastData =
            FNRandom::Range(1, 3) == 1 ? data.CA_GownDesign_Pose3 : data.CA_GownDesign_Pose4;
    return m_lastData;
}

AnimationPtr DressGroomAnimationData::GetNextAnimData() {
    const GameData& data = GameData::Instance();
    m_hasPosed = !m_hasPosed;
    return m_hasPosed ? data.CA_Groom_Dress_Pose_02 : data.CA_Groom_Dress_Standby;
}

}  // namespace game
