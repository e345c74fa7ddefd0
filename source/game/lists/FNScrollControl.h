#pragma once

#include "core/Namespace.h"
#include "engine/object/Handler.h"
#include "engine/physics/Collider.h"
#include "engine/routine/Routine.h"
#include "engine/ui/GridLayout.h"
#include "engine/ui/ScrollView.h"
#include "game/lists/DragMoveType.h"

namespace game {

// Where entries hang while they are out of their list.
class FNScrollDragRoot : public Component {};

// A scrolling list whose entries (FNScrollDragButton) stand in a grid and can be pulled out. It
// lies on the object of the scroll view; the grid is on that object or below it.
class FNScrollControl : public Component {
public:
    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnDisable() override;
    void OnDestroy() override;

    const Ref<ScrollView>& ScrollRect() const { return m_ScrollRect; }
    const Ref<GridLayout>& GridGroup() const { return m_GridGroup; }
    const Ref<FNScrollDragRoot>& DragRoot() const { return m_DragRoot; }
    // The list's frame: whether a finger is over the list.
    const Ref<engine::Collider>& Collider() const { return m_collider; }
    // The way it scrolls; Horizontal also for a list that doesn't.
    DragMoveType DragType() const;
    bool IsScrolling() const;

    // Puts an object into the grid, at a place among the entries or where it is on the screen. It
    // moves there; the others make room with UpdateGrid.
    void Insert(Transform& item, std::size_t index);
    void Insert(Transform& item);
    // To the cell that belongs to it.
    void MoveItem(Transform& item, bool animated);
    glm::vec3 GetCellPosition(const Transform& item) const;

    // Fits the grid to its entries and brings them all to their cells.
    void UpdateGrid(bool animated);
    void UpdateGridNoAnction();
    void InitSize();
    // With the layout off, entries may be placed at will.
    void SetGridEnable(bool enable);
    // Takes all entries away, also the one that is being dragged.
    void Clear();
    void StopMove();
    // Pass a drag on to the scroll view.
    void OnDragStart(const PointerEvent& event) { m_ScrollRect->OnBeginDrag(event); }
    void OnDrag(const PointerEvent& event) { m_ScrollRect->OnDrag(event); }
    void OnDragEnd(const PointerEvent& event) { m_ScrollRect->OnEndDrag(event); }
    // For routines that show another list in the same place: the entries drop out of the picture,
    // fill brings the new ones, and these drop in. The screen can't be touched meanwhile.
    Routine Exchange(Handler<> fill);

    static constexpr float MoveSeconds = 0.2f;

    // An entry that is dropped outside of the frame stays there.
    bool Enable_Stay_Outside = true;
    // An entry that comes back takes the place where it was dropped; else its old one.
    bool Enable_Insert_Action = true;
    // An entry is being dragged.
    bool InDrag = false;

private:
    void MakeDragRoot();
    void MakeFrame();
    std::size_t FindIndex(const Transform& item) const;
    Routine RefreshGrid(bool animated);

    Ref<ScrollView> m_ScrollRect;
    Ref<GridLayout> m_GridGroup;
    Ref<FNScrollDragRoot> m_DragRoot;
    Ref<SceneObject> m_madeRoot;
    Ref<engine::Collider> m_collider;
    RoutineHandle moveCoroutine;
};

}  // namespace game
