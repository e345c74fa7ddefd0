#pragma once

#include "engine/physics/Rays.h"
#include "game/scenes/GameSignals.h"
#include "presentation/views/GameView.h"

namespace game {

// Where small decorations can be put on a cake, and how many were.
class Cake3DControl : public GameView {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;

    // What is carried hangs a little above the finger.
    static glm::vec2 CarriedPoint();
    // Where what is carried would touch the cake.
    RayHit GetRaycastHit() const;
    // What is carried is on the slice, rather than on the rest of the cake.
    bool IsTouchPiece() const;
    bool IsTouch() const;
    // Puts a carried model where it touches the cake; false, and before the camera, where it
    // doesn't.
    bool Place(SceneObject& model) const;
    void AddCount();
    bool IsFinished() const { return m_Count > 0; }

private:
    Ref<engine::Collider> m_Collider_01, m_Collider_02;  // the cake without its slice, the slice
    Ref<engine::Collider> m_Collider;
    int m_Count = 0;
    Ref<SceneStepSingal> m_StepSingal;
    bool m_PlayedFinished = false;
};

}  // namespace game
