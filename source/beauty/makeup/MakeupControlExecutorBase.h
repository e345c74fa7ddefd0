#pragma once

#include "beauty/makeup/MakeupData.h"
#include "engine/physics/MeshCollider.h"
#include "engine/render/SkinnedMeshRenderer.h"

namespace game {

// Puts the items of one part of the face onto it.
class MakeupControlExecutorBase {
public:
    // The mesh is that of the object or one below it. It becomes touchable.
    explicit MakeupControlExecutorBase(SceneObject& target);
    virtual ~MakeupControlExecutorBase() = default;

    // The mesh is touchable no longer, unless it was before.
    virtual void Clear();
    void OnCategoryItemChanged(MakeupItemData* item);
    // All of it at once.
    virtual void PaintDirectly() = 0;
    // The tool's tip is at that point of the screen.
    virtual void OnPaint(const glm::vec2& screenPoint) = 0;
    // Gives whether anything was applied.
    virtual bool OnPaintEnd() = 0;

protected:
    virtual void SwitchItem(MakeupItemData* oldItem, MakeupItemData* newItem) = 0;
    // What the main camera sees of the mesh there.
    RayHit FindHit(const glm::vec2& screenPoint) const;

    Ref<SkinnedMeshRenderer> m_Renderer;
    Ref<MeshCollider> m_MeshCollider;

private:
    MakeupItemData* m_ItemData = nullptr;
    bool m_ColliderIsOwned = false;
};

}  // namespace game
