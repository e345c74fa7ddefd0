#pragma once

#include <string>
#include <vector>

#include "engine/animation/AnimationPlayer.h"
#include "engine/animation/AnimationSet.h"

namespace engine {

// Plays the few clips that belong to its object, by name. The first one is its own: where no name
// is given, that one is meant.
class Animation : public AnimationPlayer {
public:
    void Describe(Fields& fields) override;
    void OnEnable() override;

    // None when there is no clip of that name.
    std::shared_ptr<AnimationClip> GetClip(std::string_view name = {}) const;

    // From the beginning; other clips pass over into it in so many seconds. An unknown name is
    // reported.
    void Play(std::string_view name = {}, float fade = 0);
    // For the clips that are played from now on.
    void SetWrapMode(WrapMode mode) { m_mode = mode; }
    // Whether it plays whenever its object is shown. Switched off, it also stops what began so.
    void SetPlayAutomatically(bool plays);

    // Shows the clip's pose at a time, at once, without playing.
    void Sample(float time, std::string_view name = {});

private:
    std::shared_ptr<AnimationSet> m_set;
    std::vector<std::shared_ptr<AnimationClip>> m_clips;
    WrapMode m_mode = WrapMode::Default;
    bool m_playsAutomatically = true;
};

}  // namespace engine
