/*
 * Lets a dressed character stroll between two x limits, over and over, with short stops on the
 * way. Nothing moves until Setrole hands over the character; it starts the clip, hangs up the
 * bags, chooses stops, clothes, pace and direction, and starts MoveFun. That loop steps once a
 * frame, and past a limit it draws new stops, pace and direction. RoleStop runs inside the loop,
 * so walking waits while somebody stands.
 */
#include "wedding/map/NPCController.h"

#include <algorithm>
#include <cmath>

#include "core/utilities/GameObjectExtensions.h"
#include "core/utilities/IListExtensions.h"
#include "engine/animation/Animator.h"
#include "engine/ioc/Injector.h"
#include "engine/resource/Resources.h"
#include "engine/routine/Clock.h"
#include "engine/tween/Tween.h"
#include "game/data/GameData.h"
#include "game/utilities/FNAction.h"
#include "game/utilities/FNLoad.h"
#include "game/utilities/FNPosition.h"
#include "game/utilities/FNRandom.h"
#include "game/utilities/FNTool.h"
#include "wardrobe/dressup/DressData.h"

namespace game {
namespace {

// Angles about y of a character in the interface.
constexpr float ToTheRight = 90, ToThePlayer = 180;
// Shared by the turn of the body and the move of the bags, so that both end together; RoleStopAnim
// waits just as long before it walks on.
constexpr float TurnSeconds = 0.3f;

// A clip, and where the bags hang below the point for them.
struct Walk {
    // A pointer to a member, so the table can be constant although the clips themselves come from
    // the injected m_Data.
    const AnimationPtr CharacterClips::*clip;
    int bags = 0;
    glm::vec3 places[2] = {};
};
// By the status.
constexpr Walk Walks[] = {
    {&CharacterClips::CA_Walk},
    {&CharacterClips::CA_Walk_Wan, 2, {{-0.564f, -0.073f, 0.05f}, {-0.6f, -0.156f, 0.077f}}},
    {&CharacterClips::CA_Walk_Ti, 2, {{-0.887f, -0.017f, 0.09f}, {-0.859f, -0.028f, 0.073f}}},
};
constexpr glm::vec3 CarriedAngles{-2, 100, -64};
// And where they hang while somebody stands.
constexpr glm::vec3 RestingPlace{-0.884f, -0.102f, 0.047f}, RestingAngles{-2, 100, 64};

void Hang(SceneObject& bag, const glm::vec3& position, const glm::vec3& angles) {
    FNAction::MoveLocal(bag, position, TurnSeconds, Ease::Linear);
    Tweens::RotateLocal(bag, angles, TurnSeconds);
}

}  // namespace

void NPCController::Describe(Fields& fields) {
    GameView::Describe(fields);
    fields("m_CharacterID", m_CharacterID);
    fields("m_MoveRight", m_MoveRight);
    fields("m_CanStop", m_CanStop);
    fields("m_StopPosParent", m_StopPosParent);
    fields("m_BagCount", m_BagCount);
    fields("m_WalkStatus", m_WalkStatus);
    fields("mLeftPos", mLeftPos);
    fields("mRightPos", mRightPos);
    fields("mDressSceneType", mDressSceneType);
}

void NPCController::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(m_Data);
}

void NPCController::Setrole(Ref<FNCharacterControl> character) {
    mRole = std::move(character);
    Transform& place = mRole->GetTransform();
    place.SetLocalPosition({0, -90, -90});
    place.SetLocalAngles({0, ToTheRight, 0});
    place.SetLocalScale(glm::vec3(100));
    // Has to come before InitCtrl, whose RandomSpeed needs the name of the clip chosen here.
    InitPlay();
    InitCtrl();
}

void NPCController::InitPlay() {
    // The status is used as an index without a check, so the rows of Walks must keep the order of
    // its values, which have to lie from 0 to 2.
    const Walk& walk = Walks[static_cast<std::size_t>(m_WalkStatus)];
    mCurAnimData = (*m_Data).*walk.clip;
    mBags.clear();
    mRole->Animation()->PlayAnimation(mCurAnimData);
    // The smaller number wins: a count of 5 still gives two bags, and the plain walk has none
    // whatever the count.
    for (int i = 0; i < std::min(walk.bags, m_BagCount); ++i) LoadBag(walk.places[i]);
}

void NPCController::LoadBag(const glm::vec3& position) {
    const Ref<SceneObject> bag =
        FNLoad::LoadSceneObject("map_shoppingbag", mRole->Bone()->walkWanBag.Get(), position);
    // A bag that fails to load is left out, and RoleStopAnim moves only those in mBags.
    if (!bag) return;
    bag->GetTransform().SetLocalAngles(CarriedAngles);
    mBags.push_back(bag);
}

void NPCController::InitCtrl() {
    if (m_StopPosParent)
        mStopPos =
            GameObjectExtensions::GetComponentsInImmediateChildren<Transform>(*m_StopPosParent);
    if (!mCharacterAnim) mCharacterAnim = mRole->Animation();
    if (!mCharacterDress) mCharacterDress = mRole->Dress();
    m_RT = GetComponent<RectTransform>();
    ResetStopStatus();
    RandomDress(*mCharacterDress);
    RandomSpeed();
    StartRoutine(MoveFun());
}

void NPCController::ResetStopStatus() {
    if (mStopPos.empty()) return;
    const auto count = mStopPos.size();
    const auto first = static_cast<std::size_t>(FNRandom::Range(0, static_cast<int>(count)));
    mPos1 = mStopPos[first]->GetLocalPosition().x;
    // The second stop lies three points further, wrapping at the end: of five points, first 4
    // leads to (4 + 3) % 5 = 2. With one or three points it is the first again.
    mPos2 = mStopPos[(first + 3) % count]->GetLocalPosition().x;
    mPos1Used = false;
    // Where there are few, both can be the same: one stops there once.
    mPos2Used = mPos1 == mPos2;
}

void NPCController::RandomDress(FNCharacterDress& dress) {
    if (mDressSceneType.empty()) mDressSceneType = {DressType::Bridge};
    Transform& place = GetTransform();
    // Varies the place on the map, not the character in it, whose own scale Setrole has set to
    // 100.
    place.SetLocalScale(place.GetLocalScale() * FNRandom::Range(0.95f, 1.05f));
    const DressType scene = IListExtensions::GetRandomItem(mDressSceneType);
    dress.AddDress(DressData::Instance().GetRandomDressData(scene));
    Resources::ReleaseUnused();
}

void NPCController::RandomSpeed() {
    mSpeed = speed * FNRandom::Range(0.95f, 1.3f);
    // The clip keeps up with the pace, so that the steps fit the ground covered: 1.2 times the
    // usual speed plays it at 1.2 * 0.85 = 1.02.
    if (const Ref<Animator> animator = mRole->GetComponentInChildren<Animator>())
        animator->SetStateSpeed(mCurAnimData->AnimName, mSpeed / speed * 0.85f);
    m_MoveRight = FNTool::RandomBool();
    mRole->GetTransform().SetLocalAngles({0, m_MoveRight ? ToTheRight : -ToTheRight, 0});
}

Routine NPCController::MoveFun() {
    while (true) {
        const float way = mSpeed * Clock::FrameTime();
        FNPosition::AddLocal_X(*m_RT, m_MoveRight ? way : -way);
        const float x = m_RT->GetLocalPosition().x;
        if (m_MoveRight ? x > mRightPos : x < mLeftPos) {
            ResetStopStatus();
            // Comes before the new position, because it also draws the direction anew. Whoever
            // left on the right may therefore come back in from the right, heading left.
            RandomSpeed();
            FNPosition::SetLocal_X(*m_RT, m_MoveRight ? mLeftPos : mRightPos);
        }
        if (m_CanStop) {
            Routine stopping = RoleStop();
            // Waits for the whole stop, so no step is taken meanwhile. On most frames RoleStop
            // ends at once.
            co_yield stopping;
        }
        co_yield FrameEnd;
    }
}

Routine NPCController::RoleStop() {
    const float x = m_RT->GetLocalPosition().x;
    // A step seldom lands exactly on a stop, so less than one unit to either side counts: for 100
    // that is between 99 and 101.
    const auto isAt = [x](float stop) { return std::abs(x - stop) < 1; };
    // Marked before the standing begins. Afterwards the walker is still within reach of the stop
    // and would otherwise halt there again at once.
    if (!mPos1Used && isAt(mPos1))
        mPos1Used = true;
    else if (!mPos2Used && isAt(mPos2))
        mPos2Used = true;
    else
        co_return;
    Routine standing = RoleStopAnim();
    co_yield standing;
}

Routine NPCController::RoleStopAnim() {
    mCharacterAnim->PlayAnimation(m_Data->CA_Basic_Standby);
    // Kept before the turn, to face the old way again afterwards; it depends on the walking
    // direction.
    const float angle = mRole->GetTransform().GetLocalAngles().y;
    FNAction::RotateToY(mRole->GetObject(), ToThePlayer, TurnSeconds, Ease::Linear);
    std::vector<glm::vec3> carried;
    for (const Ref<SceneObject>& bag : mBags) {
        // Has to be read before Hang sets the bag in motion, so that each one returns to its own
        // place.
        carried.push_back(bag->GetTransform().GetLocalPosition());
        Hang(*bag, RestingPlace, RestingAngles);
    }
    // The 0.3 seconds of turning to the player count towards this time.
    co_yield Seconds(FNRandom::Range(2.0f, 4.0f));
    FNAction::RotateToY(mRole->GetObject(), angle, TurnSeconds, Ease::Linear);
    for (std::size_t i = 0; i < mBags.size(); ++i) Hang(*mBags[i], carried[i], CarriedAngles);
    co_yield Seconds(TurnSeconds);
    // Only after the turn back; MoveFun takes its next step once this routine has ended.
    mCharacterAnim->PlayAnimation(mCurAnimData);
}

}  // namespace game
