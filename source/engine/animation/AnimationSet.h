#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/animation/AnimationClip.h"

namespace engine {

// All clips of a model file.
class AnimationSet : public Resource {
public:
    explicit AnimationSet(const Model& model);

    const std::vector<std::shared_ptr<AnimationClip>>& GetClips() const { return m_clips; }
    // None when there is no clip of that name.
    std::shared_ptr<AnimationClip> Find(std::string_view name) const;

private:
    std::vector<std::shared_ptr<AnimationClip>> m_clips;
};

}  // namespace engine
