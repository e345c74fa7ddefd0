/*
 * Alternates a pose with a random basic clip, beginning with a pose, and gives only basic clips
 * while _skip_pos is set.
 */
#include "beauty/hairsalon/HairSalonAnimationData.h"

#include "core/utilities/IListExtensions.h"

namespace game {

AnimationPtr HairSalonAnimationData::GetNextAnimData() {
    if (!_skip_pos && random_count <= 0) {
        random_count = 1;
        return IListExtensions::GetRandomItem(m_PoseData);
    }
    if (!_skip_pos) --random_count;
    return IListExtensions::GetRandomItem(m_basicData);
}

}  // namespace game
