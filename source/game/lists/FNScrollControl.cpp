/*
 * Keeps the entries of a scrolling list in the cells of a grid and slides them there when the
 * order changes. Both the grid layout and the tweens of MoveItem place entries, so UpdateGrid
 * switches the layout off, fits the grid with InitSize, sends the active entries on their way and
 * switches the layout on again afterwards. Entries that are out of the list hang under m_DragRoot,
 * which is created if none was set. OnCreate has to run first, since the other methods use the
 * scroll view and the grid without checking them.
 */
#include "game/lists/FNScrollControl.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include <glm/geometric.hpp>

#include "core/utilities/TransformExtensions.h"
#include "engine/physics/BoxCollider.h"
#include "engine/tween/Tween.h"
#include "engine/ui/RectMask.h"
#include "game/lists/FNScrollDragButton.h"
#include "game/scenes/TouchLock.h"
#include "game/utilities/FNAction.h"
#include "game/utilities/FNPosition.h"

namespace game {
namespace {

constexpr float DropSeconds = 0.3f;
constexpr float ScreenHeight = 768;

// The cast to a reference throws std::bad_cast if the object has no RectTransform.
RectTransform& RectOf(const Component& component) {
    return dynamic_cast<RectTransform&>(component.GetTransform());
}

}  // namespace

void FNScrollControl::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("m_DragRoot", m_DragRoot);
    fields("Enable_Stay_Outside", Enable_Stay_Outside);
    fields("Enable_Insert_Action", Enable_Insert_Action);
}

void FNScrollControl::OnCreate() {
    m_ScrollRect = GetComponent<ScrollView>();
    m_GridGroup = GetComponentInChildren<GridLayout>(true);
    if (!m_DragRoot) MakeDragRoot();
    MakeFrame();
}

void FNScrollControl::OnDisable() {
    // A movement that was cut off: the layout finishes it when the list is shown again.
    if (moveCoroutine.IsRunning()) SetGridEnable(true);
}

void FNScrollControl::OnDestroy() {
    // Only a root that this list made itself is destroyed; one set through the fields is left
    // alone.
    if (m_madeRoot) m_madeRoot->Destroy();
}

// Above whatever would cut off what leaves the list.
void FNScrollControl::MakeDragRoot() {
    Transform* parent = &GetTransform();
    // Climbs to the top and moves the parent above each mask it meets, so the result lies above
    // the outermost mask that has a parent.
    for (Transform* place = parent; place; place = place->GetParent())
        if (place->GetComponent<RectMask>() && place->GetParent()) parent = place->GetParent();
    m_madeRoot = &SceneObject::CreateRect("Dragroot", parent);
    m_DragRoot = &m_madeRoot->AddComponent<FNScrollDragRoot>();
}

void FNScrollControl::MakeFrame() {
    m_collider = GetComponent<BoxCollider>();
    // A BoxCollider that is already there defines the frame; otherwise one is made from the
    // rectangle at this moment.
    if (m_collider) return;
    const Rect rect = RectOf(*this).GetRect();
    auto& box = GetObject().AddComponent<BoxCollider>();
    box.SetSize({rect.Size(), 1});
    box.SetCenter({rect.Center(), 1});
    m_collider = &box;
}

DragMoveType FNScrollControl::DragType() const {
    if (!m_ScrollRect->IsVertical()) return DragMoveType::Horizontal;
    return m_ScrollRect->IsHorizontal() ? DragMoveType::Both : DragMoveType::Vertical;
}

bool FNScrollControl::IsScrolling() const {
    return m_ScrollRect->IsHorizontal() || m_ScrollRect->IsVertical();
}

void FNScrollControl::Insert(Transform& item, std::size_t index) {
    item.SetParent(&m_GridGroup->GetTransform());
    // The parent and the index have to be set before MoveItem, which derives the target cell from
    // the item's place among its siblings.
    item.SetSiblingIndex(index);
    MoveItem(item, true);
}

void FNScrollControl::Insert(Transform& item) {
    if (IsScrolling()) Insert(item, FindIndex(item));
}

// Before or behind the entry that is next to it.
std::size_t FNScrollControl::FindIndex(const Transform& item) const {
    const Transform& grid = m_GridGroup->GetTransform();
    // Tells whether neighbours are compared by x or by y. A vertical list with several columns
    // counts as side by side, because its cell 1 lies to the right of cell 0.
    const bool areSideBySide =
        m_ScrollRect->IsHorizontal() || m_GridGroup->GetCell(1).x > m_GridGroup->GetCell(0).x;
    const glm::vec2 place = grid.ToLocal(item.GetPosition());
    float nearest = std::numeric_limits<float>::max();
    std::size_t index = 0, next = 0;
    for (const Transform* entry : grid.GetChildren()) {
        if (entry == &item) continue;
        // Counts all siblings but the item itself, even inactive ones, so that the result fits as
        // a sibling index. With entries at x = 0, 100 and 200, an item at 130 is nearest to the
        // second and right of it, which gives index 2; at 80 it gives 1.
        ++next;
        const glm::vec2 way = place - glm::vec2(entry->GetLocalPosition());
        if (!entry->GetObject().IsActive() || glm::length(way) >= nearest) continue;
        nearest = glm::length(way);
        index = (areSideBySide ? way.x > 0 : way.y < 0) ? next : next - 1;
    }
    return index;
}

glm::vec3 FNScrollControl::GetCellPosition(const Transform& item) const {
    std::size_t index = 0;
    for (const Transform* entry : m_GridGroup->GetTransform().GetChildren()) {
        if (entry == &item) break;
        // Inactive entries take up no cell. An item that isn't in the grid gets the cell behind
        // the last active entry.
        if (entry->GetObject().IsActive()) ++index;
    }
    const Rect cell = m_GridGroup->GetCell(index);
    const auto* rect = dynamic_cast<const RectTransform*>(&item);
    // The position is that of the pivot: a cell from (100, -80) with size 100 by 80 and a pivot of
    // 0.5 gives (150, -40).
    return {cell.Min() + cell.Size() * (rect ? rect->GetPivot() : glm::vec2(0.5f)), 0};
}

void FNScrollControl::MoveItem(Transform& item, bool animated) {
    if (!IsScrolling()) return;
    // An earlier movement would go on pulling the item to its old cell.
    Tweens::Cancel(item.GetObject());
    const glm::vec3 place = GetCellPosition(item);
    if (animated)
        Tweens::MoveLocal(item.GetObject(), place, MoveSeconds);
    else
        item.SetLocalPosition(place);
}

void FNScrollControl::UpdateGrid(bool animated) {
    // An inactive list can't play the movement, so the grid is fitted at once.
    if (!IsActive()) return UpdateGridNoAnction();
    StopRoutine(moveCoroutine);
    moveCoroutine = StartRoutine(RefreshGrid(animated));
}

Routine FNScrollControl::RefreshGrid(bool animated) {
    SetGridEnable(false);
    InitSize();
    for (Transform* entry : m_GridGroup->GetTransform().GetChildren())
        if (entry->GetObject().IsActive()) MoveItem(*entry, animated);
    // Longer than MoveSeconds, so the entries have arrived before the layout takes over. A drag
    // that is still going on puts this off further.
    co_yield Seconds(0.3);
    while (InDrag) co_yield NextFrame;
    SetGridEnable(true);
}

void FNScrollControl::UpdateGridNoAnction() {
    SetGridEnable(false);
    InitSize();
    SetGridEnable(true);
}

void FNScrollControl::InitSize() {
    auto& grid = RectOf(*m_GridGroup);
    glm::vec2 size = grid.GetSize();
    if (m_ScrollRect->IsHorizontal()) {
        // As many rows as its height holds.
        const glm::vec4& padding = m_GridGroup->GetPadding();
        const float spacing = m_GridGroup->GetSpacing().y;
        const float room = size.y - padding.y - padding.w + spacing;
        const float step = m_GridGroup->GetCellSize().y + spacing;
        // The room includes one extra spacing because n rows have only n - 1 gaps. With height
        // 320, padding 10 and 10, cells of 90 and spacing 15, it is 315 / 105 = 3 rows. The small
        // addition keeps a quotient just below a whole number from losing a row.
        const int rows = step > 0 ? static_cast<int>(std::floor(room / step + 1e-3f)) : 1;
        m_GridGroup->SetConstraint(GridConstraint::Rows, std::max(rows, 1));
        size.x = m_GridGroup->GetNeededSize(std::nullopt).x;
    } else if (m_ScrollRect->IsVertical()) {
        // The width stays as it is, and the height follows from the cells that fit into it.
        size.y = m_GridGroup->GetNeededSize(size.x).y;
    }
    grid.SetSize(size);
}

void FNScrollControl::SetGridEnable(bool enable) {
    m_GridGroup->SetEnabled(enable);
}

void FNScrollControl::Clear() {
    TransformExtensions::RemoveAllChildren(m_GridGroup->GetTransform());
    for (const auto& entry : m_DragRoot->GetComponentsInChildren<FNScrollDragButton>())
        if (entry->InDrag || entry->InMoveBack) entry->GetObject().Destroy();
}

void FNScrollControl::StopMove() {
    m_ScrollRect->StopMovement();
}

Routine FNScrollControl::Exchange(Handler<> fill) {
    // Lives in the routine's frame, so the lock lasts across all the waits until the routine ends.
    const TouchLock lock;
    SceneObject& grid = m_GridGroup->GetObject();
    // Off until the new entries have dropped in, so that scrolling doesn't interfere with the
    // movement of the grid.
    m_ScrollRect->SetEnabled(false);
    FNAction::Stop(grid);
    FNAction::MoveLocalY(grid, -ScreenHeight, DropSeconds, Ease::Linear);
    co_yield Seconds(DropSeconds);

    Clear();
    co_yield FrameEnd;
    fill();
    co_yield FrameEnd;

    // Starts the grid its own height above its resting place at 0. The size is read only after
    // fill and another frame, because it has to be that of the new entries.
    FNPosition::SetLocal_Y(grid.GetTransform(), RectOf(*m_GridGroup).GetSize().y);
    FNAction::MoveLocalY(grid, 0, DropSeconds, Ease::Linear);
    co_yield Seconds(DropSeconds);
    m_ScrollRect->SetEnabled(true);
}

}  // namespace game
