#pragma once

#include <deque>

#include "characters/FNCharacterAnimation.h"

namespace game {

// What the couple of the title page plays: they stand for three or four clips and then kiss, over
// and over. Both ask this one table in turn and get every clip together. Whoever is touched plays a
// clip of their own; the other one waits for them.
class CPAnimationData : public ISceneAnimationData {
public:
    CPAnimationData(Ref<FNCharacterAnimation> bride, Ref<FNCharacterAnimation> groom);

    AnimationPtr GetNextAnimData() override;
    AnimationPtr GetTouchData(CharacterPart part) override;

private:
    void RandomList();
    void StopKissing();
    AnimationPtr StartTogether();

    Ref<FNCharacterAnimation> m_bride, m_groom;
    std::vector<AnimationPtr> m_PoseData;
    AnimationPtr m_StandBy, m_Touch;
    std::deque<AnimationPtr> m_RandomData;
    AnimationPtr m_LastAnimation;
    bool m_repeat = false;
    bool m_isApart = false;  // since a touch
};

}  // namespace game
