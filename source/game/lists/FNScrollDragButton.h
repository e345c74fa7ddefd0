#pragma once

#include "game/lists/DragMoveType.h"
#include "game/ui/DoubleTap.h"
#include "game/ui/FNDragButton.h"

namespace game {

class FNScrollControl;

// An entry of a scrolling list. A drag along the list scrolls it, a drag along the entry's own way
// pulls the entry out. Dropped over the list it goes back in; elsewhere it may stay.
class FNScrollDragButton : public FNDragButton {
public:
    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnFirstFrame() override;
    void OnDisable() override;
    void OnPointerClick(const PointerEvent& event) override;

    void StopDrag() override;
    // As if there were no drag.
    void InitStatus() {
        InDrag = false;
        CurMoveType = DragMoveType::Both;
    }
    // Whether it stands in the list's grid.
    bool IsInGird() const;
    // Whether the finger is over the list's frame.
    bool IsOutFrame() const;
    // Whether it goes back into the list when it is dropped now.
    bool EnableBack() const;
    // The way a finger goes from one point of the screen to another; None while that is too short.
    DragMoveType GetMoveType(const glm::vec2& start, const glm::vec2& end) const;
    // It is out of the list, under the finger.
    bool IsCarried() const { return InDrag && m_isCarried; }

    // The way it is pulled out. Both stands for the way across the list, which it becomes at the
    // first drag.
    DragMoveType m_DefaultDragType = DragMoveType::Both;
    // That of the drag: None until it is known, and Both without a drag.
    DragMoveType CurMoveType = DragMoveType::Both;
    // Whether it can be pulled out at all.
    bool m_EnableMove = true;
    // Whether it follows the finger then.
    bool m_EnableSetPos = true;
    // Goes back wherever it is dropped.
    bool AutoBack = false;

protected:
    // It has been pulled out.
    virtual void OnStartDarg() {}

    void OnFNDragStart(const PointerEvent& event) override;
    void OnFNDragMove(const PointerEvent& event) override;
    void OnFNDragEnd(const PointerEvent& event) override;
    bool IsBusy() const override { return !m_EnableDrag || FNDragButton::IsBusy(); }

    Ref<FNScrollControl> m_ScrollView;
    DoubleTap m_taps;

private:
    void FindList();
    void Decide(const PointerEvent& event);
    void PullOut();
    void Drop();
    void PutBack();
    Routine SettleIn();
    Routine CoolDown();

    glm::vec2 DragStartPos{0};
    glm::vec2 m_pointer{0};
    std::size_t startSiblingIndex = 0;
    bool Drag_Start_Outside = false;
    bool m_isCarried = false;
    // Not right after a drag.
    bool m_EnableDrag = true;
};

}  // namespace game
