/*
 * Counts each frame into a FrameRate and, when the interval has run out, writes the average to the
 * Text found at creation.
 */
#include "presentation/debug/FpsCounterTxt.h"

#include <fmt/format.h>

#include "engine/object/Fields.h"
#include "engine/object/SceneObject.h"
#include "engine/routine/Clock.h"
#include "engine/ui/Text.h"

namespace game {

void FpsCounterTxt::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("fpsUpdateInterval", fpsUpdateInterval);
}

void FpsCounterTxt::OnCreate() {
    _fpsTxt = GetComponent<Text>();
    _timeleft = fpsUpdateInterval;
}

void FpsCounterTxt::OnFrame() {
    m_rate.CountFrame();
    _timeleft -= Clock::FrameTime();
    // Without a Text the average isn't taken, so it goes on gathering frames.
    if (_timeleft > 0 || !_fpsTxt) return;
    _fpsTxt->SetText(fmt::format("{:.2f} FPS", m_rate.Take()));
    _timeleft = fpsUpdateInterval;
}

}  // namespace game
