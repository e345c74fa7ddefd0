/*
 * Widgets for a canvas: a pulsing circle, a bar that fills and empties in turns, and two that set
 * the canvas camera and a size on their first frame. The circle and the bar each run a routine
 * started by OnEnable, which loops for as long as there is something to draw on. The other two do
 * their work once.
 */
#include "game/widgets/SmallWidgets.h"

#include <algorithm>

#include "engine/device/Application.h"
#include "engine/device/Console.h"
#include "engine/routine/Clock.h"
#include "engine/routine/Routine.h"
#include "engine/ui/Canvas.h"
#include "game/scenes/GameMainController.h"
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
    // A pulse left over from an earlier enabling would drive the same scale and colour as the new
    // one.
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
        // The scaling ignores the time scale, as the fade and the delay below do, so the parts of
        // the pulse stay in step.
        FNAction::ScaleTo(GetObject(), EndScale, m_time, Ease::Linear).SetIgnoreTimeScale();
        image->SetColor(m_StartColor);
        for (float t = 0; t < m_time;) {
            co_yield FrameEnd;
            // Held to m_time, so the last step has rest at exactly 0 and ends on m_EndAlpha's
            // alpha; going from 1 to 0.2, half way gives 0.6.
            t = std::min(t + Clock::RealFrameTime(), m_time);
            const float rest = 1 - t / m_time;
            image->SetColor(
                Color::White.WithAlpha(m_EndAlpha.a + rest * (m_StartColor.a - m_EndAlpha.a)));
        }
        co_yield RealSeconds(m_delaytime);
    }
}

void CircularProgressBar::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("progressBarFront", progressBarFront);
}

void CircularProgressBar::OnEnable() {
    StartRoutine(Turn());
}

Routine CircularProgressBar::Turn() {
    constexpr float Resolution = 0.01f, Speed = 1.2f;
    while (progressBarFront) {
        const float amount = progressBarFront->GetFillAmount();
        // The direction is part of the test, so that an end turns the bar round once and the next
        // step can leave it.
        if ((amount <= 0 && fillDirection > 0) || (amount >= 1 && fillDirection < 0)) {
            progressBarFront->SetClockwise(!progressBarFront->IsClockwise());
            fillDirection = -fillDirection;
        } else {
            // 0.012 a step: with fillDirection at 1 a full bar needs 84 of them to run empty.
            progressBarFront->SetFillAmount(amount - Resolution * Speed * fillDirection);
        }
        co_yield Seconds(Resolution);
    }
}

void CanvasCameraManager::OnFirstFrame() {
    const Ref<Canvas> canvas = GetComponent<Canvas>();
    if (!canvas) return Console::Error("Canvas is null");
    const Ref<Camera> camera = GameMainController::UICamera();
    if (!camera) return Console::Error("UICamera is null");
    canvas->SetCamera(camera);
}

void SetRectTransformWidthByScreenWidth::OnFirstFrame() {
    const auto width = static_cast<float>(Application::ScreenWidth());
    const auto height = static_cast<float>(Application::ScreenHeight());
    if (height == 0) return Console::Error("!!!!!!!!!!! tHeight = 0");
    // As wide as the screen's shape asks at the canvas height: 1920 by 1080 gives 1.78 times
    // Canvas::Height.
    if (const Ref<RectTransform> rect = GetComponent<RectTransform>())
        rect->SetSize({width / height * Canvas::Height, Canvas::Height});
}

}  // namespace game
