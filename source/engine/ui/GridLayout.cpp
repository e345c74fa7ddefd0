/*
 * Lays active child rectangles out in equal cells, row by row from the upper left. CountColumns
 * fixes the columns, SizeOf measures the block of cells, and MakePlan joins both with padding and
 * alignment into the place of the first cell. Arrange and GetCell share that plan, so they agree
 * on where a cell lies. Setters only mark the layout as old, and the children move at the next
 * Arrange.
 */
#include "engine/ui/GridLayout.h"

#include <algorithm>

#include "engine/object/World.h"

namespace engine {

void GridLayout::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("cellSize", m_cellSize);
    fields("spacing", m_spacing);
    fields("padding", m_padding);
    fields("constraint", m_constraint);
    fields("constraintCount", m_constraintCount);
    fields("alignment", m_alignment);
}

void GridLayout::SetCellSize(const glm::vec2& size) {
    m_cellSize = size;
    m_isOld = true;
}

void GridLayout::SetSpacing(const glm::vec2& spacing) {
    m_spacing = spacing;
    m_isOld = true;
}

void GridLayout::SetPadding(const glm::vec4& padding) {
    m_padding = padding;
    m_isOld = true;
}

void GridLayout::SetConstraint(GridConstraint constraint, int count) {
    m_constraint = constraint;
    m_constraintCount = count;
    m_isOld = true;
}

void GridLayout::SetAlignment(Alignment alignment) {
    m_alignment = alignment;
    m_isOld = true;
}

// Inactive children and those without a rectangle take no cell, so indices count only the others,
// in child order.
std::vector<RectTransform*> GridLayout::FindCells() const {
    std::vector<RectTransform*> cells;
    for (Transform* child : GetTransform().GetChildren())
        if (child->GetObject().IsActive())
            if (auto* cell = dynamic_cast<RectTransform*>(child)) cells.push_back(cell);
    return cells;
}

int GridLayout::CountColumns(int cells, float width) const {
    // At least 1, since it is used as a divisor.
    const int count = std::max(m_constraintCount, 1);
    if (m_constraint == GridConstraint::Columns) return count;
    // Rounded up: 7 cells in 3 rows need 3 columns. No cells would give 0, which is raised to 1
    // because PlaceOf divides by it.
    if (m_constraint == GridConstraint::Rows) return std::max((cells + count - 1) / count, 1);
    // One spacing is added because n cells have only n - 1 gaps. For a width of 320, paddings of
    // 10, cells of 90 and spacing of 10, that is 310 / 100, so 3 columns.
    const float room = width - m_padding.x - m_padding.z + m_spacing.x;
    const float step = m_cellSize.x + m_spacing.x;
    constexpr float Most = 1e6f;  // there may be no end to the room
    // The small extra keeps an exact fit from losing a column to rounding. The upper bound keeps
    // the value within what an int can hold.
    return step > 0 ? static_cast<int>(std::clamp(room / step + 1e-3f, 1.0f, Most)) : 1;
}

glm::vec2 GridLayout::SizeOf(int cells, int columns) const {
    // Without this, a count of 0 would take away one spacing.
    if (cells == 0) return {0, 0};
    // 7 cells in 3 columns make 3 by 3, the last row being partly empty.
    const glm::vec2 count(std::min(cells, columns), (cells + columns - 1) / columns);
    return count * m_cellSize + (count - 1.0f) * m_spacing;
}

// Without a width, and with no fixed rows or columns, the cells are measured as a single row. A
// given width is used in place of the present one, so a size can be asked for before it is set.
glm::vec2 GridLayout::GetNeededSize(std::optional<float> width) const {
    const int cells = static_cast<int>(FindCells().size());
    const int columns = width ? CountColumns(cells, *width)
                              : CountColumns(cells, std::numeric_limits<float>::max());
    return SizeOf(cells, columns) + glm::vec2(m_padding.x + m_padding.z, m_padding.y + m_padding.w);
}

GridLayout::Plan GridLayout::MakePlan(int cells) const {
    const glm::vec2 size = GetRectTransform().GetSize();
    const int columns = CountColumns(cells, size.x);
    const glm::vec2 inner = size - glm::vec2(m_padding.x + m_padding.z, m_padding.y + m_padding.w);
    const glm::vec2 needed = SizeOf(cells, columns);
    const glm::vec2 spare = (inner - needed) * Share(m_alignment);
    // The first cell is measured down from the top, while spare.y counts up from the bottom. With
    // a height of 100, padding of 10 below and 20 above, and 50 needed, a share of 1 gives 20 + 70
    // - 50 - 20 = 20, right under the upper padding; a share of 0 gives 40, which leaves 10 below.
    return {columns, {m_padding.x + spare.x, m_padding.w + inner.y - needed.y - spare.y}};
}

// Counted to the right and down.
glm::vec2 GridLayout::PlaceOf(int index, const Plan& plan) const {
    return plan.first +
           glm::vec2(index % plan.columns, index / plan.columns) * (m_cellSize + m_spacing);
}

Rect GridLayout::GetCell(std::size_t index) const {
    const glm::vec2 place =
        PlaceOf(static_cast<int>(index), MakePlan(static_cast<int>(FindCells().size())));
    const Rect rect = GetRectTransform().GetRect();
    // Turns the way down from the top into the lower edge that a Rect starts from. The index isn't
    // checked against the number of cells.
    return {rect.x + place.x, rect.Max().y - place.y - m_cellSize.y, m_cellSize.x, m_cellSize.y};
}

void GridLayout::Arrange() {
    const glm::vec2 size = GetRectTransform().GetSize();
    // The cheap test: while the tree, the size and the settings are the same, the children aren't
    // even listed.
    if (!m_isOld && size == m_size && m_treeVersion == World::TreeVersion()) return;
    m_treeVersion = World::TreeVersion();
    std::vector<RectTransform*> cells = FindCells();
    // The tree may have changed elsewhere. The version is already noted by then, so such a change
    // costs one listing and moves nothing.
    if (!m_isOld && size == m_size && cells == m_cells) return;
    m_isOld = false;
    m_size = size;
    m_cells = std::move(cells);

    const int count = static_cast<int>(m_cells.size());
    const Plan plan = MakePlan(count);
    for (int i = 0; i < count; ++i) {
        const glm::vec2 place = PlaceOf(i, plan);
        RectTransform& cell = *m_cells[static_cast<std::size_t>(i)];
        // Both anchors sit in the upper left corner, so the cell's size and place don't stretch
        // with the parent.
        cell.SetAnchorMin({0, 1});
        cell.SetAnchorMax({0, 1});
        cell.SetSizeDelta(m_cellSize);
        const glm::vec2 pivot = cell.GetPivot();
        // The position is that of the pivot, with y negative downwards. A cell of 90 by 40 at
        // place (10, 20) with its pivot in the middle goes to (55, -40).
        cell.SetAnchoredPosition(
            {place.x + m_cellSize.x * pivot.x, -place.y - m_cellSize.y * (1 - pivot.y)});
    }
}

}  // namespace engine
