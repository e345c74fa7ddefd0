/*
 * Moves the object in endless rounds through the routine Cycle. OnEnable starts it, and Init
 * changes the route, restarting a cycle that runs.
 */
#include "game/effects/TweenPosition.h"

#include "engine/routine/Routine.h"
#include "game/utilities/FNAction.h"

namespace game {

void TweenPosition::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("from", from);
    fields("end", end);
    fields("move_time", move_time);
    fields("m_bEnableBack", m_bEnableBack);
    fields("type", type);
}

void TweenPosition::OnEnable() {
    Stop();
    m_Coroutine = StartRoutine(Cycle());
}

void TweenPosition::Init(const glm::vec3& start, const glm::vec3& target, float time) {
    from = start;
    end = target;
    move_time = time;
    // Not only from the next round on.
    if (m_Coroutine.IsRunning()) OnEnable();
}

Routine TweenPosition::Cycle() {
    // Stop ends only the routine, so an earlier movement could still pull the object elsewhere.
    FNAction::Stop(GetObject());
    for (;;) {
        GetTransform().SetLocalPosition(from);
        FNAction::MoveLocal(GetObject(), end, move_time, type);
        co_yield Seconds(move_time);
        if (m_bEnableBack) FNAction::MoveLocal(GetObject(), from, move_time, type);
        // Waits even without a way back: with move_time at 0.5 the object then rests at its end
        // for 0.5 seconds.
        co_yield Seconds(move_time);
    }
}

}  // namespace game
