#pragma once

#include "engine/ui/Graphic.h"

namespace engine {

// Shows nothing, and catches pointers where the colliders of its object are.
class ColliderTarget : public Graphic {
public:
    bool IsMetBy(const Ray& line) const override;
    glm::vec2 GetNativeSize() const override { return GetRectTransform().GetSize(); }

protected:
    void Fill(CanvasBatch&, const Rect&, float) override {}
};

}  // namespace engine
