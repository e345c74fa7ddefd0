#pragma once

#include <vector>

#include "engine/ui/LayoutPart.h"
#include "engine/ui/PointerEvent.h"

namespace engine {

// Moves its content under the finger, and lets it run on and out. What lies outside the object's
// rectangle is hidden by a RectMask beside it.
class ScrollView : public LayoutPart,
                   public IBeginDragHandler,
                   public IDragHandler,
                   public IEndDragHandler,
                   public IScrollHandler {
public:
    ScrollView() : LayoutPart(Turn::Scroll) {}
    void Describe(Fields& fields) override;
    void OnDisable() override;

    Ref<RectTransform> GetContent() const { return m_content; }
    void SetContent(Ref<RectTransform> content) { m_content = std::move(content); }
    bool IsHorizontal() const { return m_horizontal; }
    void SetHorizontal(bool horizontal) { m_horizontal = horizontal; }
    bool IsVertical() const { return m_vertical; }
    void SetVertical(bool vertical) { m_vertical = vertical; }

    // How far it is scrolled: 0 at the left and at the bottom, 1 at the right and at the top.
    glm::vec2 GetPosition() const;
    void SetHorizontalPosition(float share) { MoveTo(0, share); }
    void SetVerticalPosition(float share) { MoveTo(1, share); }
    // In units a second.
    const glm::vec2& GetVelocity() const { return m_velocity; }
    void SetVelocity(const glm::vec2& velocity) { m_velocity = velocity; }
    void StopMovement() { m_velocity = {0, 0}; }

    // Others may pass a drag on that they have received themselves.
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
    void OnScroll(const PointerEvent& event) override;

    void Arrange() override;

private:
    glm::vec2 PlaceOf(const PointerEvent& event) const;
    Rect GetContentRect() const;
    glm::vec2 FindOverhang(const glm::vec2& move) const;
    void MoveTo(int axis, float share);
    void MoveContent(const glm::vec2& place);
    void RunOn(float seconds);

    Ref<RectTransform> m_content;
    bool m_horizontal = false, m_vertical = true;
    // Whether the content can be pulled over its edges, from where it springs back.
    bool m_elastic = true;
    // Whether it runs on when it is let go.
    bool m_inertia = true;

    bool m_isDragged = false;
    int m_finger = 0;  // the last one that began to drag it; others do nothing
    glm::vec2 m_dragStart{0}, m_contentStart{0};
    glm::vec2 m_velocity{0};
    glm::vec2 m_lastPlace{0};
};

}  // namespace engine
