/*
 * Repeats a change of size through the routine Cycle, from StartScale to EndScale, with a pause
 * and a jump back. OnDisable ends both routine and movement and restores StartScale.
 */
#include "game/effects/TweenScale.h"

#include "engine/routine/Routine.h"
#include "game/utilities/FNAction.h"

namespace game {

void TweenScale::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("StartScale", StartScale);
    fields("EndScale", EndScale);
    fields("m_time", m_time);
    fields("m_delaytime", m_delaytime);
}

void TweenScale::OnEnable() {
    Stop();
    m_Coroutine = StartRoutine(Cycle());
}

void TweenScale::OnDisable() {
    Stop();
    FNAction::Stop(GetObject());
    GetTransform().SetLocalScale(StartScale);
}

Routine TweenScale::Cycle() {
    FNAction::Stop(GetObject());
    // The delay below is spent in the start size, whatever size the object had before.
    GetTransform().SetLocalScale(StartScale);
    co_yield Seconds(m_delaytime);
    for (;;) {
        GetTransform().SetLocalScale(StartScale);
        FNAction::ScaleTo(GetObject(), EndScale, m_time, Ease::Linear);
        co_yield Seconds(m_time);
        // The pause at EndScale, as long as the change.
        co_yield Seconds(m_time);
    }
}

}  // namespace game
