#pragma once

#include "core/Namespace.h"
#include "engine/object/SceneObject.h"

namespace game {

// The photographer, who comes up with a bubble, says what to do and goes again.
class CSTalkControl : public Component {
public:
    void Describe(Fields& fields) override;
    void OnFirstFrame() override;

    Routine Show();

private:
    Ref<SceneObject> m_Talk;
    float m_HidePose_Y = 0;
    float m_ShowTime = 0;
};

}  // namespace game
