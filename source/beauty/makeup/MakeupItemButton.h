#pragma once

#include "beauty/makeup/MakeupData.h"
#include "engine/ui/Image.h"
#include "game/lists/FNScrollDragButton.h"

namespace game {

class MakeupUIPaintTool;

// Something to put on the face, in the list of its category: it is tapped, or pulled out of the
// list and held as a tool.
class MakeupItemButton : public FNScrollDragButton {
public:
    void Describe(Fields& fields) override;

    // A frame marks those that are tapped, the others get the tool that they turn into.
    static Ref<MakeupItemButton> Create(MakeupItemData& item, Transform& parent, float iconOffset,
                                        const std::shared_ptr<Sprite>& frame,
                                        Ref<MakeupUIPaintTool> paintTool);
    void InitInfo(MakeupItemData& item, float iconOffset, const std::shared_ptr<Sprite>& frame,
                  Ref<MakeupUIPaintTool> paintTool);
    MakeupItemData* Data() const { return m_Data; }
    void SetSelected(bool selected) { m_FrameSelected->GetObject().SetActive(selected); }
    bool IsSelected() const { return m_FrameSelected->GetObject().IsActiveSelf(); }

    bool ShouldUseTool() const { return !!m_PaintTool; }
    bool CanUseTool() const;
    void SwitchToToolMode(const glm::vec2& screenPoint);
    void SwitchToIconMode();

    // With none when it is no longer chosen.
    Handler<MakeupItemButton*> onItemClick;

protected:
    void OnButtonClick() override;
    void OnStartDarg() override;
    void OnFNDragMove(const PointerEvent& event) override;
    void OnFNDragEnd(const PointerEvent& event) override;
    void MoveBackFinish() override;

private:
    MakeupItemData* m_Data = nullptr;
    Ref<Image> m_Icon;
    Ref<SceneObject> m_Cell;  // with the icon; not shown while the tool is
    Ref<Image> m_FrameSelected;
    Ref<MakeupUIPaintTool> m_PaintTool;
    bool m_ToolIsShowing = false;
    bool m_DragStarted = false;
};

}  // namespace game
