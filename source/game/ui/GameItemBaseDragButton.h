#pragma once

#include <vector>

#include "engine/ioc/Signal.h"
#include "engine/physics/Collider.h"
#include "game/ids/GameItemChildID.h"
#include "game/ui/FNDragButton.h"
#include "game/ui/IGameItem.h"

namespace game {

class ProcessBarAddSignal;

// An item of the scene is finished.
class GameItemFinishSignal : public Signal<> {};

// Marks an object as a place where an item is to be used.
class GameItemIDColliderObject : public Component {
public:
    void Describe(Fields& fields) override {
        Component::Describe(fields);
        fields("m_GameItemID", m_GameItemID);
        fields("m_ChildID", m_ChildID);
    }

    GameItemID m_GameItemID = GameItemID::None;
    GameItemChildID m_ChildID = GameItemChildID::Non;
};

// A drag button that stands for an item, and nothing more.
class GameDragItemBase : public FNDragButton, public IGameItem {
public:
    void Describe(Fields& fields) override {
        FNDragButton::Describe(fields);
        fields("m_ItemID", m_ItemID);
    }
    GameItemID ItemID() const override { return m_ItemID; }
    Transform& ItemTrans() const override { return GetTransform(); }

protected:
    GameItemID m_ItemID = GameItemID::None;
};

// An item that is lifted over everything else while it is dragged, and can be finished: that gives
// its stars to the scene's progress.
class GameItemBaseDragButton : public GameDragItemBase {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;
    void Offer(Operations& operations) override;
    void OnFirstFrame() override;
    void OnDisable() override;

    // For events of the scene's animations.
    void SetFinishStatus();
    static Ref<engine::Collider> GetCollider(const GameItemIDColliderObject& place) {
        return place.GetComponent<engine::Collider>();
    }
    // Clinics are scenes of other games.
    void PlayClincSmain() {}

protected:
    void OnButtonPress(bool press) override;
    void OnFNDragStart(const PointerEvent& event) override;
    void MoveBackFinish() override;
    virtual void OnPressDown() {}
    virtual void OnPressUp() {}

    // For items of a scene: the point that touches something, and what it is doing.
    Ref<Transform> m_TriggerPoint;
    bool IsPlaying = false, hasAction = false;
    bool hasFinished = false;
    // The places that still wait for the item.
    std::vector<Ref<GameItemIDColliderObject>> m_ItemChild;

private:
    void FindPlaces();
    static void PlayOn();
    static void PlayParticle(const glm::vec3& position);

    Ref<ProcessBarAddSignal> m_StarAddSignal;
    Ref<GameItemFinishSignal> m_FinishSignal;
    // Where it is held.
    Ref<Transform> m_OffsetPoint;
    Ref<SceneObject> m_FinishStatus;
    bool mPlayFinishParticle = false;
    // Its place in the scene.
    std::size_t mOrignSiblingIndex = 0;
    Ref<Transform> mParentTrans;
    glm::vec3 mOriginPos{0};
};

}  // namespace game
