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
    m_text = GetComponent<Text>();
    m_timeLeft = fpsUpdateInterval;
}

void FpsCounterTxt::OnFrame() {
    m_rate.CountFrame();
    m_timeLeft -= Clock::FrameTime();
    if (m_timeLeft > 0 || !m_text) return;
    m_text->SetText(fmt::format("{:.2f} FPS", m_rate.Take()));
    m_timeLeft = fpsUpdateInterval;
}

}  // namespace game
