#pragma once

#include <vector>

#include "characters/FNCharacterControl.h"
#include "engine/routine/Routine.h"
#include "engine/ui/RectTransform.h"
#include "game/data/FNDressItemData.h"
#include "presentation/views/GameView.h"

namespace game {

class GameData;

// How somebody walks: with free hands, or with bags over the arm or in the hand.
enum class MapWalkStatus { Non = 0, Wan = 1, Ti = 2 };

// A passer-by on the map's street. Whoever is given its character walks to and fro from then on, in
// one outfit, at another pace each time, and stops on the way to look at the player.
class NPCController : public GameView {
public:
    // At which the walk clips look right, in units of the street a second.
    static constexpr float speed = 100;

    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;

    // Whom the scene wants to see here.
    GameCharacterID CharacterID() const { return m_CharacterID; }
    const Ref<FNCharacterControl>& role() const { return mRole; }
    // A character below this object.
    void Setrole(Ref<FNCharacterControl> character);

private:
    void InitPlay();
    void InitCtrl();
    void ResetStopStatus();
    void RandomDress(FNCharacterDress& dress);
    void RandomSpeed();
    void LoadBag(const glm::vec3& position);
    Routine MoveFun();
    Routine RoleStop();
    Routine RoleStopAnim();

    Ref<GameData> m_Data;
    GameCharacterID m_CharacterID = GameCharacterID::Bridge;
    bool m_MoveRight = true;
    bool m_CanStop = true;
    float mSpeed = 80;
    Ref<RectTransform> m_RT;
    Ref<FNCharacterAnimation> mCharacterAnim;
    Ref<FNCharacterDress> mCharacterDress;
    Ref<FNCharacterControl> mRole;
    Ref<SceneObject> m_StopPosParent;
    std::vector<Ref<Transform>> mStopPos;
    AnimationPtr mCurAnimData;
    int m_BagCount = 1;
    MapWalkStatus m_WalkStatus = MapWalkStatus::Non;
    // Where it stops on this way.
    float mPos1 = 0, mPos2 = 0;
    bool mPos1Used = false, mPos2Used = false;
    // The street's ends.
    float mLeftPos = -2500, mRightPos = 5100;
    std::vector<DressType> mDressSceneType;
    std::vector<Ref<SceneObject>> mBags;
};

}  // namespace game
