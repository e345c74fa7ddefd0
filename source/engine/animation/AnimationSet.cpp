/*
 * Converts each clip of a model once, in the constructor, and labels it with the model's path, "#"
 * and its name. Find searches in order, so the first of equal names wins.
 */
#include "engine/animation/AnimationSet.h"

#include <algorithm>

#include "engine/render/Model.h"

namespace engine {

AnimationSet::AnimationSet(const Model& model) {
    for (const ModelClip& clip : model.clips) {
        m_clips.push_back(AnimationClip::Convert(model, clip));
        m_clips.back()->SetPath(model.GetPath() + "#" + clip.name);
    }
}

std::shared_ptr<AnimationClip> AnimationSet::Find(std::string_view name) const {
    const auto found = std::find_if(m_clips.begin(), m_clips.end(),
                                    [&](const auto& clip) { return clip->GetName() == name; });
    return found == m_clips.end() ? nullptr : *found;
}

}  // namespace engine
