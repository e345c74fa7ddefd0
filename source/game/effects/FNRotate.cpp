/*
 * Turns its object about each axis that is switched on, by speed times the frame's time, so the
 * pace doesn't depend on the frame rate.
 */
#include "game/effects/FNRotate.h"

#include "engine/routine/Clock.h"

namespace game {

void FNRotate::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("speed", speed);
    fields("m_Rotate_X", m_Rotate_X);
    fields("m_Rotate_Y", m_Rotate_Y);
    fields("m_Rotate_Z", m_Rotate_Z);
}

void FNRotate::OnFrame() {
    const float way = speed * Clock::FrameTime();
    if (m_Rotate_X) GetTransform().Rotate({way, 0, 0});
    if (m_Rotate_Y) GetTransform().Rotate({0, way, 0});
    if (m_Rotate_Z) GetTransform().Rotate({0, 0, way});
}

}  // namespace game
