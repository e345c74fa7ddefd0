/*
 * Both characters draw from one queue: a clip is handed out twice, once to each, before the next
 * is taken. A touch sets m_isApart, and the shared rhythm pauses until neither plays the touch
 * clip; then StartTogether gives the next clip to both at once.
 */
#include "wedding/title/CPAnimationData.h"

#include "core/utilities/Random.h"
#include "game/data/GameData.h"

namespace game {

CPAnimationData::CPAnimationData(Ref<FNCharacterAnimation> bride, Ref<FNCharacterAnimation> groom)
    : m_bride(std::move(bride)),
      m_groom(std::move(groom)),
      m_PoseData{GameData::Instance().CA_Coverpage_Kiss},
      m_StandBy(GameData::Instance().CA_Coverpage_Standby),
      m_Touch(GameData::Instance().CA_Touch) {}

AnimationPtr CPAnimationData::GetNextAnimData() {
    if (m_isApart) return StartTogether();
    // The first call finds m_repeat false and draws a clip; the second finds it true and gets the
    // same one.
    if (std::exchange(m_repeat, !m_repeat)) return m_LastAnimation;
    if (m_RandomData.empty()) RandomList();
    m_LastAnimation = m_RandomData.front();
    m_RandomData.pop_front();
    return m_LastAnimation;
}

AnimationPtr CPAnimationData::GetTouchData(CharacterPart) {
    m_isApart = true;
    StopKissing();
    return m_Touch;
}

// Nobody goes on alone when the other one is touched.
void CPAnimationData::StopKissing() {
    for (const Ref<FNCharacterAnimation>& one : {m_bride, m_groom})
        if (one && one->CurrAnimData() == m_PoseData.front()) one->PlayAnimation(m_StandBy);
}

// Whoever asks has just ended a clip, and plays none.
AnimationPtr CPAnimationData::StartTogether() {
    const auto plays = [](const Ref<FNCharacterAnimation>& one, const AnimationPtr& clip) {
        return one && one->CurrAnimData() == clip;
    };
    if (plays(m_bride, m_Touch) || plays(m_groom, m_Touch)) return m_StandBy;
    // Must be cleared before GetNextAnimData is called, which would come straight back here
    // otherwise.
    m_isApart = false;
    m_repeat = false;
    const AnimationPtr next = GetNextAnimData();
    const Ref<FNCharacterAnimation>& other = plays(m_bride, nullptr) ? m_groom : m_bride;
    // The draw left m_repeat true, but the partner gets this clip right here, so the next request
    // must draw anew.
    m_repeat = false;
    if (other) other->PlayAnimation(next);
    return next;
}

void CPAnimationData::RandomList() {
    m_RandomData.assign(Random::Range(3, 5), m_StandBy);
    m_RandomData.insert(m_RandomData.end(), m_PoseData.begin(), m_PoseData.end());
}

}  // namespace game
