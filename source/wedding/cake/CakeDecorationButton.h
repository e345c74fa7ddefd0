#pragma once

#include "wedding/cake/CakeItemButton.h"

namespace game {

class CakeDecorationCollider;

// A small decoration: outside of the list it is a real thing, which stays where it touches the
// cake.
class CakeDecorationButton : public CakeItemButton {
public:
    void OnDisable() override;

protected:
    void OnStartDarg() override;
    void OnFNDragMove(const PointerEvent& event) override;
    void OnFNDragEnd(const PointerEvent& event) override;
    void MoveBackFinish() override;

private:
    Ref<SceneObject> m_MoveObject;
    bool Added = false;
    Ref<CakeDecorationCollider> m_Collider;
};

}  // namespace game
