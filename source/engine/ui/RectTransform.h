#pragma once

#include "engine/object/Rect.h"
#include "engine/object/Transform.h"

namespace engine {

struct Ray;

// The place of an object of the interface. Its rectangle hangs on two anchors, given as shares of
// the parent's rectangle, and its position is that of the pivot. Sizes and positions are right
// whenever they are asked for.
class RectTransform : public Transform {
public:
    void Describe(Fields& fields) override;

    // Around the pivot, in the object's own units.
    Rect GetRect() const;
    glm::vec2 GetSize() const { return GetRect().Size(); }
    // Whether a line goes through it, wherever it is turned to.
    bool IsMetBy(const Ray& line) const;
    // Changes the size by moving the edges, the pivot staying where it is.
    void SetSize(const glm::vec2& size);

    const glm::vec2& GetAnchorMin() const { return m_anchorMin; }
    void SetAnchorMin(const glm::vec2& anchor);
    const glm::vec2& GetAnchorMax() const { return m_anchorMax; }
    void SetAnchorMax(const glm::vec2& anchor);
    const glm::vec2& GetPivot() const { return m_pivot; }
    void SetPivot(const glm::vec2& pivot);
    // The pivot's place from the anchors.
    const glm::vec2& GetAnchoredPosition() const { return m_anchored; }
    void SetAnchoredPosition(const glm::vec2& position);
    // How much larger than the anchors' rectangle it is.
    const glm::vec2& GetSizeDelta() const { return m_sizeDelta; }
    void SetSizeDelta(const glm::vec2& delta);
    // The corners' distances from their anchors.
    glm::vec2 GetOffsetMin() const { return m_anchored - m_sizeDelta * m_pivot; }
    void SetOffsetMin(const glm::vec2& offset);
    glm::vec2 GetOffsetMax() const { return m_anchored + m_sizeDelta * (1.0f - m_pivot); }
    void SetOffsetMax(const glm::vec2& offset);

protected:
    void ResolvePlace() const override;
    void StorePosition(const glm::vec3& position) override;

private:
    Rect ParentRect() const;
    glm::vec2 AnchorPoint(const Rect& parent) const;

    glm::vec2 m_anchorMin{0.5f}, m_anchorMax{0.5f}, m_pivot{0.5f};
    glm::vec2 m_anchored{0}, m_sizeDelta{100};
    mutable glm::vec2 m_size{100};
};

}  // namespace engine
