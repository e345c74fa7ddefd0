/*
 * Makes a list entry act either as a button or as a tool, depending on whether it was given a
 * paint tool. Without one, a tap reports the item through onItemClick. With one, the start of a
 * drag reports it, the first move swaps the icon for the tool, later moves carry the tool along,
 * and the end of the drag brings the icon back and reports that nothing is chosen.
 */
#include "beauty/makeup/MakeupItemButton.h"

#include <filesystem>

#include "beauty/makeup/MakeupUIPaintTool.h"
#include "game/utilities/FNLoad.h"
#include "game/utilities/FNPosition.h"

namespace game {

void MakeupItemButton::Describe(Fields& fields) {
    FNScrollDragButton::Describe(fields);
    fields("m_Icon", m_Icon);
    fields("m_Cell", m_Cell);
    fields("m_FrameSelected", m_FrameSelected);
}

Ref<MakeupItemButton> MakeupItemButton::Create(MakeupItemData& item, Transform& parent,
                                               float iconOffset,
                                               const std::shared_ptr<Sprite>& frame,
                                               Ref<MakeupUIPaintTool> paintTool) {
    const auto button = FNLoad::Load<MakeupItemButton>("makeup_item", &parent);
    if (button) button->InitInfo(item, iconOffset, frame, paintTool);
    return button;
}

// Keeps a bare pointer to the item, which has to outlive the button. The object is named after the
// last part of the icon path, such as makeup_eyebrow_008.
void MakeupItemButton::InitInfo(MakeupItemData& item, float iconOffset,
                                const std::shared_ptr<Sprite>& frame,
                                Ref<MakeupUIPaintTool> paintTool) {
    m_Data = &item;
    m_PaintTool = paintTool;
    GetObject().SetName(std::filesystem::path(item.iconPath).filename().string());
    FNLoad::SetSprite(*m_Icon, item.iconPath, true);
    FNPosition::SetLocal_X(m_Icon->GetTransform(), iconOffset);
    m_FrameSelected->SetSprite(frame);
    m_FrameSelected->SetEnabled(frame != nullptr);
    SetSelected(false);
    m_EnableMove = ShouldUseTool();
    if (!ShouldUseTool()) return;
    m_DefaultDragType = DragMoveType::Horizontal;
    AutoBack = true;
    BackAnimation = false;
}

// False until OnStartDarg has run and again after SwitchToIconMode, so stray moves and ends have
// no effect on the tool.
bool MakeupItemButton::CanUseTool() const {
    return m_DragStarted && ShouldUseTool() && m_PaintTool->HasTool();
}

void MakeupItemButton::OnButtonClick() {
    FNScrollDragButton::OnButtonClick();
    if (!ShouldUseTool()) onItemClick(this);
}

void MakeupItemButton::OnStartDarg() {
    FNScrollDragButton::OnStartDarg();
    if (!ShouldUseTool()) return;
    // The choice is reported before m_DragStarted is set, so the tool cannot come up for an item
    // that has not been announced.
    onItemClick(this);
    m_DragStarted = true;
}

void MakeupItemButton::OnFNDragMove(const PointerEvent& event) {
    FNScrollDragButton::OnFNDragMove(event);
    if (!CanUseTool()) return;
    if (m_ToolIsShowing)
        m_PaintTool->MoveTool(event.position);
    else
        SwitchToToolMode(event.position);
}

void MakeupItemButton::OnFNDragEnd(const PointerEvent& event) {
    FNScrollDragButton::OnFNDragEnd(event);
    if (CanUseTool()) SwitchToIconMode();
}

// The end of the drag and the end of the way back both lead here or to OnFNDragEnd. Whichever
// switches first clears m_DragStarted, so the other finds CanUseTool false and the tool is not put
// down twice.
void MakeupItemButton::MoveBackFinish() {
    FNScrollDragButton::MoveBackFinish();
    if (CanUseTool()) SwitchToIconMode();
}

void MakeupItemButton::SwitchToToolMode(const glm::vec2& screenPoint) {
    m_ToolIsShowing = true;
    m_PaintTool->MoveToolStart(screenPoint);
    m_Cell->SetActive(false);
}

// The tool is put down while the item is still the chosen one, and the choice is taken back last.
void MakeupItemButton::SwitchToIconMode() {
    m_DragStarted = m_ToolIsShowing = false;
    m_PaintTool->MoveToolEnd();
    m_Cell->SetActive(true);
    onItemClick(nullptr);
}

}  // namespace game
