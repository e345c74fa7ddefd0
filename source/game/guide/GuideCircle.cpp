/*
 * Runs an endless pulse on the object's Image: it scales from StartScale to EndScale while the
 * alpha fades, then pauses for m_delaytime. OnEnable replaces any pulse that still runs, and
 * OnDisable ends the scaling and puts StartScale back.
 */
#include "game/guide/GuideCircle.h"

#include <algorithm>

#include "engine/routine/Clock.h"
#include "engine/routine/Routine.h"
#include "engine/ui/Image.h"
#include "game/utilities/FNAction.h"

namespace game {

void GuideCircle::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("StartScale", StartScale);
    fields("EndScale", EndScale);
    fields("m_time", m_time);
    fields("m_delaytime", m_delaytime);
    fields("m_StartColor", m_StartColor);
    fields("m_EndAlpha", m_EndAlpha);
}

void GuideCircle::OnEnable() {
    StopRoutine(m_pulse);
    m_pulse = StartRoutine(Pulse());
}

void GuideCircle::OnDisable() {
    FNAction::Stop(GetObject());
    GetTransform().SetLocalScale(StartScale);
}

Routine GuideCircle::Pulse() {
    FNAction::Stop(GetObject());
    const Ref<Image> image = GetComponent<Image>();
    while (image) {
        GetTransform().SetLocalScale(StartScale);
        FNAction::ScaleTo(GetObject(), EndScale, m_time, Ease::Linear).SetIgnoreTimeScale();
        image->SetColor(m_StartColor);
        for (float t = 0; t < m_time;) {
            co_yield FrameEnd;
            // Capping t at m_time lets the last step land exactly on m_EndAlpha.a. With alphas 1
            // and 0 and m_time 0.5, t = 0.125 gives rest 0.75 and alpha 0.75.
            t = std::min(t + Clock::RealFrameTime(), m_time);
            const float rest = 1 - t / m_time;
            image->SetColor(
                Color::White.WithAlpha(m_EndAlpha.a + rest * (m_StartColor.a - m_EndAlpha.a)));
        }
        co_yield RealSeconds(m_delaytime);
    }
}

}  // namespace game
