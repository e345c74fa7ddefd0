/*
 * Runs the choice of a ring from the opening box to the flight. InitControl hides the panels and
 * the next button; the caller then has to run InitUI with the holder's bones, which loads the box,
 * slides the panels in and picks the default ring. Ring clicks lead to ChangeRing, which swaps the
 * model in the box. The next button's routine slides the panels out, loads the flying ring and
 * removes box and screen.
 */
#include "wedding/ceremony/SelectRingScreenControl.h"

#include "engine/animation/Animation.h"
#include "engine/resource/Resources.h"
#include "game/audio/FNSound.h"
#include "game/guide/FNGuideManager.h"
#include "game/record/GameRecordStateModel.h"
#include "game/scenes/GameMainController.h"
#include "game/utilities/FNAction.h"
#include "game/utilities/FNLoad.h"
#include "game/utilities/FNTool.h"

namespace game {

void RingItemButton::Describe(Fields& fields) {
    FNButton::Describe(fields);
    fields("ring", type);
    fields("m_Select", m_Select);
}

void RingItemButton::SetselectState(bool selectState) {
    if (m_Select) m_Select->SetActive(selectState);
}

void RingItemButton::OnButtonClick() {
    SetselectState(true);
    FNButton::OnButtonClick();
}

void SelectRingScreenControl::Describe(Fields& fields) {
    WeddingScreenBaseControl::Describe(fields);
    fields("mRootOriginPos", mRootOriginPos);
    fields("mRootTargetPos", mRootTargetPos);
    fields("mTopOriginPos", mTopOriginPos);
    fields("mTopTargetPos", mTopTargetPos);
    fields("m_TopPanel", m_TopPanel);
    fields("mAnimTime", mAnimTime);
    fields("m_BoxPlace", m_boxPlace);
    fields("m_BoxAngles", m_boxAngles);
}

std::string RingItemTypesExtensions::RingPerfabsPath(RingItemTypes type, bool real) {
    if (type == RingItemTypes::None) return {};
    // Ring_002 gives "Rings/ring_002" for the box and "Rings/_ring_002" when real is set.
    return fmt::format("Rings/{}ring_{:03}", real ? "_" : "", static_cast<int>(type));
}

void SelectRingScreenControl::InitControl() {
    WeddingScreenBaseControl::InitControl();
    m_ScreenRoot->GetTransform().SetLocalPosition(mRootOriginPos);
    if (m_TopPanel) m_TopPanel->GetTransform().SetLocalPosition(mTopOriginPos);
    nextScreenBttton->GetObject().SetActive(false);
}

void SelectRingScreenControl::SlidePanels(bool in) {
    FNAction::MoveLocal(*m_ScreenRoot, in ? mRootTargetPos : mRootOriginPos, mAnimTime,
                        Ease::OutQuad);
    if (m_TopPanel)
        FNAction::MoveLocal(*m_TopPanel, in ? mTopTargetPos : mTopOriginPos, mAnimTime,
                            Ease::OutQuad);
}

Routine SelectRingScreenControl::InitUI(Ref<FNCharacterBoneControl> holder) {
    const glm::vec3 hands =
        (holder->HandBone->GetPosition() + holder->rightHand->GetPosition()) / 2.0f;
    mRingBox = FNLoad::LoadSceneObject("Rings/ringbox_show", hands + m_boxPlace);
    if (mRingBox) {
        mRingBox->GetTransform().SetAngles(m_boxAngles);
        // From here the box moves with the hand.
        mRingBox->GetTransform().SetParent(holder->HandBone.Get());
        // The panels come only when the opening clip has had its time.
        if (const Ref<Animation> opening = mRingBox->GetComponentInChildren<Animation>())
            co_yield Seconds(opening->GetClip()->GetLength());
    }
    SlidePanels(true);
    mRingItems = GetComponentsInChildren<RingItemButton>();
    for (const Ref<RingItemButton>& ring : mRingItems) {
        ring->onClick.Add(this, &SelectRingScreenControl::OnRingClick);
        const bool isDefault = RingItemTypesExtensions::isDefaultWear(ring->type);
        ring->SetselectState(isDefault);
        // Goes the way of a click, so the count becomes 1 and the ring appears in the box.
        if (isDefault) OnRingClick(*ring);
    }
    // The hint points at a ring's position, which is final only when the slide is over.
    co_yield Seconds(mAnimTime);
    ShowHintOnce();
}

void SelectRingScreenControl::ShowHintOnce() {
    constexpr const char* key = "tFirstSelectRingKey";
    const Ref<GameRecordStateModel> record = GameMainController::Record();
    if (!record || record->GetBool(key)) return;
    // Stored before the check below, so a player who has already clicked during the slide never
    // gets the hint.
    record->SetData(key, true);
    if (mRingClickCount <= 1 && mRingItems.size() > 2)
        GameMainController::Guide()->ShowTouch(mRingItems[2]->GetTransform().GetPosition());
}

void SelectRingScreenControl::OnRingClick(FNButton& button) {
    GameMainController::Guide()->Hide();
    // The first ring was chosen by the screen itself.
    if (mRingClickCount++ == 1) nextScreenBttton->GetObject().SetActive(true);
    const RingItemTypes type = dynamic_cast<RingItemButton&>(button).type;
    // Comes after the count: clicking the default ring again swaps nothing but still brings up the
    // next button.
    if (type == mCurRingType) return;
    for (const Ref<RingItemButton>& ring : mRingItems) ring->SetselectState(ring->type == type);
    mCurRingType = type;
    ChangeRing(type);
}

void SelectRingScreenControl::ChangeRing(RingItemTypes type) {
    FNTool::DestroyObject(mLastRing);
    if (mRingBox)
        mLastRing = FNLoad::LoadSceneObject(RingItemTypesExtensions::RingPerfabsPath(type, false),
                                            &mRingBox->GetTransform(), true);
    // The particles hang on the ring, so they go with it at the next swap.
    if (mLastRing)
        FNLoad::LoadSceneObject("wedding_ring_particle", &mLastRing->GetTransform(), true);
    FNSound::Play("1.10");
    Resources::ReleaseUnused();
}

Routine SelectRingScreenControl::NextScreenButtonClick() {
    GameMainController::Guide()->Hide();
    SlidePanels(false);
    // Gives the slide time to finish before the screen is destroyed.
    co_yield Seconds(mAnimTime);
    OnNextScreenBtnClick();
    PlayRingAnim();
    FNTool::DestroyObject(mRingBox);
    GetObject().Destroy();
    Resources::ReleaseUnused();
}

void SelectRingScreenControl::PlayRingAnim() {
    FNTool::DestroyObject(mLastRing);
    // Loaded at a position of its own instead of under a parent, so it outlives the box and the
    // screen, which are destroyed next.
    if (mCurRingType != RingItemTypes::None)
        FNLoad::LoadSceneObject(RingItemTypesExtensions::RingPerfabsPath(mCurRingType, true),
                                glm::vec3(0));
}

}  // namespace game
