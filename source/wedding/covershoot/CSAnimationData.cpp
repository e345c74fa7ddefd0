/*
 * Hands out poses in random order, normally each twice running, and refills the set when it is
 * used up; during standby it gives the standby animation instead.
 */
#include "wedding/covershoot/CSAnimationData.h"

#include <utility>

#include "core/utilities/Random.h"
#include "game/data/GameData.h"

namespace game {

CSAnimationData::CSAnimationData()
    : m_PoseData{GameData::Instance().CA_Photo_02, GameData::Instance().CA_Photo_03,
                 GameData::Instance().CA_Photo_01},
      m_StandBy(GameData::Instance().CA_Photo_StandBy) {}

AnimationPtr CSAnimationData::GetNextAnimData() {
    if (m_StandByEnable) return m_StandBy;
    // Tests the old value while flipping it: from false, the calls give A, A, B, B, C, C.
    if (std::exchange(m_repeat, !m_repeat)) return m_LastAnimation;
    if (m_RandomData.empty()) m_RandomData = m_PoseData;
    const int drawn = Random::Range(0, static_cast<int>(m_RandomData.size()));
    m_LastAnimation = m_RandomData[drawn];
    m_RandomData.erase(m_RandomData.begin() + drawn);
    return m_LastAnimation;
}

AnimationPtr CSAnimationData::GetTouchData(CharacterPart) {
    return GameData::Instance().CA_Touch;
}

void CSAnimationData::SetStanbyEnable(bool enable) {
    m_StandByEnable = enable;
    // The next call after standby draws a new pose instead of repeating the last one.
    m_repeat = false;
}

}  // namespace game
