/*
 * Repeats a colour change through the routine Cycle, which OnEnable starts and OnDisable ends
 * together with the movement under way. The colour is left as it is at that moment; the next cycle
 * sets it back after its delay.
 */
#include "game/effects/TweenAlpha.h"

#include "engine/routine/Routine.h"
#include "engine/ui/Image.h"
#include "game/utilities/FNAction.h"
#include "game/utilities/FNTool.h"

namespace game {

void TweenAlpha::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("m_StartColor", m_StartColor);
    fields("m_EndAlpha", m_EndAlpha);
    fields("m_time", m_time);
    fields("m_delaytime", m_delaytime);
}

void TweenAlpha::OnEnable() {
    Stop();
    m_Coroutine = StartRoutine(Cycle());
}

void TweenAlpha::OnDisable() {
    Stop();
    FNAction::Stop(GetObject());
}

void TweenAlpha::ShowStart() {
    if (const Ref<Image> image = GetComponent<Image>()) image->SetColor(m_StartColor);
}

Routine TweenAlpha::Cycle() {
    FNAction::Stop(GetObject());
    co_yield Seconds(m_delaytime);
    FNTool::SetColor(GetObject(), m_StartColor);
    for (;;) {
        ShowStart();
        FNAction::Color(GetObject(), m_EndAlpha, m_time, Ease::Linear);
        co_yield Seconds(m_time);
        // The pause at the end colour, as long as the change itself, before ShowStart jumps back.
        co_yield Seconds(m_time);
    }
}

}  // namespace game
