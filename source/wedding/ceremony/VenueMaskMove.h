#pragma once

#include "core/Namespace.h"
#include "engine/object/SceneObject.h"

namespace game {

// A sheet that nobody sees, but that hides an ornament behind it: when it starts, it moves away and
// lets the ornament appear.
class VenueMaskMove : public Component {
public:
    void Describe(Fields& fields) override;
    void OnFirstFrame() override;
    void OnFrame() override;

    // Set by whoever makes it.
    Ref<SceneObject> target, effect;

private:
    // What is drawn after everything else is hidden by the sheet alone.
    void MoveQueues(int by);

    glm::vec3 startPos{0}, endPos{0};
    float moveTotalTime = 1;
    float m_MoveTime = 0;
    bool m_IsMoving = false;
};

}  // namespace game
