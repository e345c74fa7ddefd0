#pragma once

#include <vector>

#include <glm/vec4.hpp>

#include "engine/ui/LayoutPart.h"
#include "engine/ui/Text.h"

namespace engine {

// How many cells a grid puts into a row: as many as fit, a fixed number, or what a fixed number of
// rows makes of them.
enum class GridConstraint { Fit, Columns, Rows };

// Puts the active objects below its own into cells of one size, row by row from the upper left. It
// does so when it is switched on and when objects, their order, its size or its settings change; in
// between they may be moved at will.
class GridLayout : public LayoutPart, public INeedsRoom {
public:
    GridLayout() : LayoutPart(Turn::Cells) {}
    void Describe(Fields& fields) override;
    void OnEnable() override { m_isOld = true; }

    const glm::vec2& GetCellSize() const { return m_cellSize; }
    void SetCellSize(const glm::vec2& size);
    const glm::vec2& GetSpacing() const { return m_spacing; }
    void SetSpacing(const glm::vec2& spacing);
    // Left, bottom, right, top.
    const glm::vec4& GetPadding() const { return m_padding; }
    void SetPadding(const glm::vec4& padding);
    void SetConstraint(GridConstraint constraint, int count);
    // Where the cells stand when there is more room than they need.
    void SetAlignment(Alignment alignment);
    // The cell that belongs to the object at that place among those that are shown, in the grid's
    // own units: for code that moves objects there itself while the grid is switched off.
    Rect GetCell(std::size_t index) const;

    glm::vec2 GetNeededSize(std::optional<float> width) const override;
    void Arrange() override;

private:
    // How many cells a row has, and how far the first one is from the upper left corner.
    struct Plan {
        int columns;
        glm::vec2 first;
    };

    std::vector<RectTransform*> FindCells() const;
    Plan MakePlan(int cells) const;
    glm::vec2 PlaceOf(int index, const Plan& plan) const;
    int CountColumns(int cells, float width) const;
    glm::vec2 SizeOf(int cells, int columns) const;

    glm::vec2 m_cellSize{100}, m_spacing{0};
    glm::vec4 m_padding{0};
    GridConstraint m_constraint = GridConstraint::Fit;
    int m_constraintCount = 1;
    Alignment m_alignment = Alignment::UpperLeft;

    // As last arranged.
    bool m_isOld = true;
    std::uint64_t m_treeVersion = 0;
    std::vector<RectTransform*> m_cells;
    glm::vec2 m_size{0};
};

}  // namespace engine
