#include "beauty/makeup/MakeupUIPaintDragTool.h"

#include "engine/ioc/Injector.h"
#include "game/scenes/GameMainController.h"

namespace game {

void MakeupUIPaintDragTool::Inject(Injector& injector) {
    MakeupUIPaintTool::Inject(injector);
    injector(m_MainCtrl);
}

void MakeupUIPaintDragTool::OnPointerDown(const PointerEvent& event) {
    if (!HasTool() || m_isHeld) return;
    m_isHeld = true;
    m_finger = event.finger;
    if (m_MainCtrl) m_MainCtrl->SetTouchEnable(false);
    MoveToolStart(event.position);
}

void MakeupUIPaintDragTool::OnDrag(const PointerEvent& event) {
    if (IsHeldBy(event)) MoveTool(event.position);
}

void MakeupUIPaintDragTool::OnPointerUp(const PointerEvent& event) {
    if (IsHeldBy(event)) PutDown();
}

// Hidden in the middle of a stroke, it must not keep the screen locked.
void MakeupUIPaintDragTool::OnDisable() {
    MakeupUIPaintTool::OnDisable();
    if (m_isHeld) PutDown();
}

void MakeupUIPaintDragTool::PutDown() {
    m_isHeld = false;
    MoveToolEnd();
    if (m_MainCtrl) m_MainCtrl->SetTouchEnable(true);
}

}  // namespace game
