#pragma once

#include "engine/physics/MeshCollider.h"
#include "painting/FenuMakeupPaintKit.h"
#include "presentation/views/GameView.h"

namespace game {

// Keeps a painter for something that is painted in more than one scene.
class GameMakeupController : public GameView {
public:
    // Gets a painter for that texture of the target, and makes the target's mesh touchable.
    void SetMakeupTarget(Transform* target, const std::string& property);
    const Ref<Transform>& MakeupTargetTrans() const { return mMakeupTarget; }
    // Takes all paint off.
    void ResetAll();

    Owned<FenuMakeupPaintKit> MakeupKit;
    // Somebody else's painter, which others are to use.
    Ref<FenuMakeupPaintKit> MainMakeupKit;

private:
    Ref<Transform> mMakeupTarget;
    Ref<MeshCollider> mMeshCollider;
};

}  // namespace game
