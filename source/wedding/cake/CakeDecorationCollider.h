#pragma once

#include "core/Namespace.h"
#include "engine/object/SceneObject.h"

namespace game {

class CakeControl;

// Lets a small decoration be taken up again. It lies on the model's mesh.
class CakeDecorationCollider : public Component {
public:
    void OnCreate() override;

    void SetMoveTarget(Ref<SceneObject> obj) { m_MoveObject = obj; }
    // The one under the finger, in the step that is about them.
    static Ref<CakeDecorationCollider> GetTouchDecoration();
    // To the finger.
    void move();
    // Away from the cake, it is gone.
    void OnDragEnd();
    bool IsAdd() const { return Added; }

private:
    Ref<SceneObject> m_MoveObject;
    bool Added = true;
    Ref<CakeControl> m_CakeControl;
};

}  // namespace game
