/*
 * Chooses the next clip by what each object remembers of the last one.
 */
#include "wardrobe/dressup/DressAnimationData.h"

#include "game/utilities/FNRandom.h"

namespace game {

AnimationPtr DressBrideAnimationData::GetNextAnimData() {
    // False after any other clip, even one from LastAnimData, so she stands first.
    const bool hasStood = m_lastData == m_basicData.front();
    m_lastData = m_basicData[hasStood ? static_cast<std::size_t>(FNRandom::Range(1, 3)) : 0];
    return m_lastData;
}

AnimationPtr DressGroomAnimationData::GetNextAnimData() {
    if (random_count-- > 0) return m_basicData;
    random_count = 1;
    return m_PoseData;
}

}  // namespace game
