#pragma once

#include <utility>

#include "core/Namespace.h"
#include "engine/animation/AnimationClip.h"

namespace game {

class ICurve {
public:
    virtual ~ICurve() = default;
    virtual float Get(float ratio) const = 0;
};

// A curve through the keys of an animation track of one number.
class EngineCurve : public ICurve {
public:
    explicit EngineCurve(AnimationTrack animationCurve)
        : _animationCurve(std::move(animationCurve)) {}
    float Get(float ratio) const override { return _animationCurve.At(ratio).x; }

private:
    AnimationTrack _animationCurve;
};

}  // namespace game
