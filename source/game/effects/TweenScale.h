#pragma once

#include "core/Namespace.h"
#include "engine/object/Component.h"

namespace game {

// Does with its object's size what TweenAlpha does with the colour.
class TweenScale : public Component {
public:
    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnDisable() override;
    void Stop() { StopRoutine(m_Coroutine); }

    glm::vec3 StartScale{1}, EndScale{1};
    float m_time = 0.5f, m_delaytime = 0;

private:
    Routine Cycle();

    RoutineHandle m_Coroutine;
};

}  // namespace game
