/*
 * Runs the layout components in a fixed order of turns. Each part enters itself in a shared list
 * for as long as it lives. ArrangeAll goes through that list once for each turn, so grids see
 * sizes already fitted.
 */
#include "engine/ui/LayoutPart.h"

#include <vector>

#include "engine/device/Guard.h"

namespace engine {
namespace {

std::vector<LayoutPart*>& Parts() {
    static std::vector<LayoutPart*> parts;
    return parts;
}

}  // namespace

LayoutPart::LayoutPart(Turn turn) : m_turn(turn) {
    Parts().push_back(this);
}

LayoutPart::~LayoutPart() {
    std::erase(Parts(), this);
}

RectTransform& LayoutPart::GetRectTransform() const {
    // Throws std::bad_cast if the object has no RectTransform.
    return dynamic_cast<RectTransform&>(GetTransform());
}

void LayoutPart::ArrangeAll() {
    for (const Turn turn : {Turn::Size, Turn::Cells, Turn::Scroll})
        // By index: an arrangement may hide or create others, but frees none.
        for (std::size_t i = 0; i < Parts().size(); ++i)
            if (Parts()[i]->m_turn == turn && Parts()[i]->IsActive())
                Guarded("laying out the interface", [&] { Parts()[i]->Arrange(); });
}

void SizeFitter::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("width", m_fitsWidth);
    fields("height", m_fitsHeight);
}

void SizeFitter::Arrange() {
    const Ref<INeedsRoom> content = GetComponent<INeedsRoom>();
    if (!content) return;
    RectTransform& place = GetRectTransform();
    const glm::vec2 size = place.GetSize();
    // No width is passed when the width itself is to be fitted; otherwise the content must make do
    // with the present one.
    glm::vec2 needed = content->GetNeededSize(m_fitsWidth ? std::nullopt : std::optional(size.x));
    if (!m_fitsWidth) needed.x = size.x;
    if (!m_fitsHeight) needed.y = size.y;
    if (needed != size) place.SetSize(needed);
}

}  // namespace engine
