#pragma once

#include "engine/animation/Animation.h"
#include "engine/routine/Routine.h"
#include "game/data/FNAnimationData.h"
#include "presentation/views/GameView.h"

namespace game {

// Lets wet hair, or the water on it, blow about: it starts, goes on for as long as the dryer blows,
// and comes to rest.
class HairMoveAnimationControl : public GameView {
public:
    void Describe(Fields& fields) override;
    void OnCreate() override;

    void beginStart() { Begin(startA); }
    void beginLoop() { Begin(loopA); }
    void beginEnd() { Begin(endA); }

private:
    void Begin(const AnimationPtr& clip);
    Routine PlayClip(AnimationPtr clip);

    static constexpr const char *start_str = "start", *loop_str = "loop", *end_str = "end";

    Ref<Animation> m_animation;
    std::string base_str;  // the first part of the clips' names
    AnimationPtr startA, loopA, endA;
    AnimationPtr m_CurrAnimData;
    RoutineHandle m_playing;
};

}  // namespace game
