/*
 * Lists clip pairs as text for reading and filters them down to the real replacements, keeping
 * their order.
 */
#include "core/utilities/AnimatorOverrideControllerExtensions.h"

#include <fmt/format.h>

#include <algorithm>
#include <iterator>

namespace game {

std::string AnimatorOverrideControllerExtensions::GetDump(const std::vector<ClipPair>& pairs) {
    const auto name = [](const std::shared_ptr<AnimationClip>& clip) {
        return clip ? clip->GetName() : "null";
    };
    std::string text;
    for (const auto& [base, replaced] : pairs)
        text += fmt::format("{0} => {1}\n", name(base), name(replaced));
    return text;
}

std::vector<AnimatorOverrideControllerExtensions::ClipPair>
AnimatorOverrideControllerExtensions::GetActivePairs(const std::vector<ClipPair>& pairs) {
    std::vector<ClipPair> active;
    std::ranges::copy_if(pairs, std::back_inserter(active), [](const ClipPair& pair) {
        // Clips are compared by pointer, so two objects with the same name count as a replacement.
        // A pair without a base but with an override passes too.
        return pair.second && pair.second != pair.first;
    });
    return active;
}

}  // namespace game
