#pragma once

#include "core/Namespace.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"

namespace game {

// Moves its object for as long as that is shown: from one place below the parent to another, and
// back or from the start again.
class TweenPosition : public Component {
public:
    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnDisable() override { Stop(); }
    void Init(const glm::vec3& start, const glm::vec3& target, float time);
    void Stop() { StopRoutine(m_Coroutine); }

private:
    Routine Cycle();

    glm::vec3 from{0}, end{0};
    float move_time = 0.5f;
    bool m_bEnableBack = true;
    Ease type = Ease::Linear;
    RoutineHandle m_Coroutine;
};

}  // namespace game
