#pragma once

#include "core/Namespace.h"
#include "engine/object/Component.h"

namespace game {

// A circle that grows and fades, over and over, to show where something is to be done. It runs on
// real time.
class GuideCircle : public Component {
public:
    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnDisable() override;

private:
    Routine Pulse();

    glm::vec3 StartScale{1}, EndScale{1};
    float m_time = 0.5f;
    float m_delaytime = 0;
    Color m_StartColor;
    Color m_EndAlpha{1, 1, 1, 0};  // only its alpha counts
    RoutineHandle m_pulse;
};

}  // namespace game
