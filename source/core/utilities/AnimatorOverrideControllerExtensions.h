#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "core/Namespace.h"
#include "engine/animation/AnimationClip.h"

namespace game {

// For controllers that replace clips of another one: pairs of a base clip and what plays in its
// place, either of which may be missing.
class AnimatorOverrideControllerExtensions {
public:
    using ClipPair = std::pair<std::shared_ptr<AnimationClip>, std::shared_ptr<AnimationClip>>;

    // A line "base => override" for each pair.
    static std::string GetDump(const std::vector<ClipPair>& pairs);
    // The pairs that do replace a clip by another.
    static std::vector<ClipPair> GetActivePairs(const std::vector<ClipPair>& pairs);
};

}  // namespace game
