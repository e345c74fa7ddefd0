#pragma once

#include <optional>

#include "engine/object/Component.h"
#include "engine/ui/RectTransform.h"

namespace engine {

// The base of components that size and place rectangles once a frame, after everybody has had their
// say: first what sizes itself, then grids, then what scrolls.
class LayoutPart : public Component {
public:
    ~LayoutPart() override;

    virtual void Arrange() = 0;

    // The frame loop's step.
    static void ArrangeAll();

protected:
    enum class Turn { Size, Cells, Scroll };
    explicit LayoutPart(Turn turn);
    RectTransform& GetRectTransform() const;

private:
    Turn m_turn;
};

// A component that knows how much room it needs, perhaps in a given width.
class INeedsRoom {
public:
    virtual ~INeedsRoom() = default;
    virtual glm::vec2 GetNeededSize(std::optional<float> width) const = 0;
};

// Makes its object's rectangle as large as the text or grid on it needs.
class SizeFitter : public LayoutPart {
public:
    SizeFitter() : LayoutPart(Turn::Size) {}
    void Describe(Fields& fields) override;
    void Arrange() override;

private:
    bool m_fitsWidth = false;
    bool m_fitsHeight = true;
};

}  // namespace engine
