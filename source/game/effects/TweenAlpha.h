#pragma once

#include "core/Namespace.h"
#include "engine/object/Component.h"

namespace game {

// Changes the colour or alpha of its object for as long as that is shown: to another; a pause; back
// at once.
class TweenAlpha : public Component {
public:
    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnDisable() override;
    // The movement that is under way ends by itself.
    void Stop() { StopRoutine(m_Coroutine); }

private:
    Routine Cycle();
    void ShowStart();

    Color m_StartColor{1, 1, 1, 1}, m_EndAlpha{1, 1, 1, 0};
    float m_time = 0.5f, m_delaytime = 0;
    RoutineHandle m_Coroutine;
};

}  // namespace game
