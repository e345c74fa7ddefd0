/*
 * Alternates poses with stand-by clips by counting down: when 2 is drawn, two stand-by clips
 * precede the next pose.
 */
#include "beauty/makeup/MakeupAnimationData.h"

#include "core/utilities/IListExtensions.h"
#include "game/utilities/FNRandom.h"

namespace game {

AnimationPtr MakeupAnimationData::GetNextAnimData() {
    const bool stands = _skip_pos || random_count > 0;
    if (stands)
        --random_count;
    else
        random_count = FNRandom::Range(1, 3);
    return IListExtensions::GetRandomItem(stands ? m_basicData : m_PoseData);
}

}  // namespace game
