/*
 * Leads one screen through two phases. First the panel slides in, and a click on a dress marks its
 * button, dresses and poses the girl and unlocks the next button. Then the panel slides out, and
 * the routine waits for startPlay, which is set from outside, before it plays her two walking
 * clips with curtain and flower effects. The girl's life is tied to the screen: destroying it
 * destroys her too.
 */
#include "wedding/ceremony/FlowerGirlScreenControl.h"

#include "engine/tween/Tween.h"
#include "game/audio/FNSound.h"
#include "game/utilities/FNAction.h"
#include "game/utilities/FNLoad.h"
#include "wedding/ceremony/WeddingAnimationData.h"
#include "wedding/ceremony/WeddingCurtainControl.h"

namespace game {

void FlowerGirlDressItemButton::Describe(Fields& fields) {
    FNButton::Describe(fields);
    fields("dress", type);
    fields("m_Select", m_Select);
}

void FlowerGirlDressItemButton::AddListeners() {
    FNButton::AddListeners();
    SetselectState(false);
}

void FlowerGirlDressItemButton::SetselectState(bool selectState) {
    if (m_Select) m_Select->SetActive(selectState);
}

void FlowerGirlDressItemButton::OnButtonClick() {
    // Marks itself first; the screen's handler clears only the other buttons.
    SetselectState(true);
    FNButton::OnButtonClick();
}

void UpdateFlowerGirlHair::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("m_HairMat", m_HairMat);
    fields("m_Render", m_Render);
}

void UpdateFlowerGirlHair::UpdateHair() {
    if (m_Render && m_HairMat) m_Render->SetMaterial(m_HairMat);
}

void FlowerGirlScreenControl::Describe(Fields& fields) {
    WeddingScreenBaseControl::Describe(fields);
    fields("mAnimStartPos", mAnimStartPos);
    fields("mAnimEndPos", mAnimEndPos);
    fields("mAnimTime", mAnimTime);
    fields("mMainCameraPos", mMainCameraPos);
    fields("mMainCameraAngle", mMainCameraAngle);
}

void FlowerGirlScreenControl::OnDestroy() {
    if (flowerGirlCtrl) flowerGirlCtrl->GetObject().Destroy();
    WeddingScreenBaseControl::OnDestroy();
}

void FlowerGirlScreenControl::AddDress(FNCharacterControl& girl, FlowerGirlDressTypes type) {
    // The enum counts from 0 and the catalogue from 1, so Dress_003, with value 2, becomes item 3.
    girl.Dress()->AddDress(FlowerGirlDressTypesExtensions::DressItem(type));
}

void FlowerGirlScreenControl::InitControl() {
    WeddingScreenBaseControl::InitControl();
    m_ScreenRoot->GetTransform().SetLocalPosition({mAnimStartPos, 0, 0});
    StartRoutine(InitGirl());
}

Routine FlowerGirlScreenControl::InitGirl() {
    co_yield FrameEnd;
    if (const Ref<Camera> camera = Camera::Main()) {
        Tweens::MoveLocal(camera->GetObject(), mMainCameraPos, mAnimTime);
        Tweens::RotateLocal(camera->GetObject(), mMainCameraAngle, mAnimTime);
    }
    FNAction::MoveLocalX(*m_ScreenRoot, mAnimEndPos, mAnimTime, Ease::OutQuad);
    InitDressItem();
}

void FlowerGirlScreenControl::InitDressItem() {
    mDressItems = GetComponentsInChildren<FlowerGirlDressItemButton>();
    for (const Ref<FlowerGirlDressItemButton>& button : mDressItems)
        button->onClick.Add(this, &FlowerGirlScreenControl::OnDressItemClick);
}

void FlowerGirlScreenControl::OnDressItemClick(FNButton& button) {
    for (const Ref<FlowerGirlDressItemButton>& other : mDressItems)
        if (other.Get() != &button) other->SetselectState(false);
    // Without a girl the marks still change, but the next button stays as it is.
    if (!flowerGirlCtrl) return;
    AddDress(*flowerGirlCtrl, dynamic_cast<FlowerGirlDressItemButton&>(button).type);
    WeddingFlowerGirlAnimData::Pose(flowerGirlCtrl);
    // Runs at each click; after the first it only sets the same material again.
    if (const auto hair = flowerGirlCtrl->GetComponentInChildren<UpdateFlowerGirlHair>())
        hair->UpdateHair();
    if (nextScreenBttton && nextScreenBttton->grey()) nextScreenBttton->Setgrey(false);
}

Routine FlowerGirlScreenControl::NextScreenButtonClick() {
    // The slide-in may still be running if the player is quick, and two tweens would pull the
    // panel to different places.
    Tweens::Cancel(*m_ScreenRoot);
    FNAction::MoveLocalX(*m_ScreenRoot, mAnimStartPos, mAnimTime, Ease::OutQuad);
    co_yield Seconds(mAnimTime);
    OnNextScreenBtnClick();
    while (!startPlay) co_yield FrameEnd;
    // A missing girl skips the walk only; the screen is still removed below.
    if (flowerGirlCtrl) {
        Routine walking = Walk();
        co_yield walking;
    }
    // Each of the two shots that show her can end a long frame later than her clip.
    co_yield Seconds(3 * EndDelay);
    GetObject().Destroy();
}

Routine FlowerGirlScreenControl::Walk() {
    const auto first = std::make_shared<FNAnimationData>(FNAnimationData{"wedding_camera02"});
    const auto second =
        std::make_shared<FNAnimationData>(FNAnimationData{"wedding_camera03", "2.12"});
    const Ref<FNCharacterAnimation> girl = flowerGirlCtrl->Animation();
    girl->SetAutoSwithEnable(false);
    girl->SetAnimatorController("wedding_flowergirl_walk_animator");
    BindBasket();
    // The flower delays are shares of the first clip's length, even the one during the second
    // clip: for 10 s, flowers fly at 2 s and 7 s, then 4.5 s into the second clip.
    const float length = girl->GetAnimatinClipLength(*first);
    StartRoutine(PlayFlowerEffet(0.2f * length, true));
    StartRoutine(PlayFlowerEffet(0.7f * length, true));
    Routine walking = girl->StartPlay(first);
    co_yield walking;
    // Started as a routine of its own, so the curtain moves while her second clip plays.
    StartRoutine(WeddingCurtainControl::Play());
    StartRoutine(PlayFlowerEffet(0.45f * length, false));
    walking = girl->StartPlay(second);
    co_yield walking;
}

// The basket's model lies where this brings it into her fist.
void FlowerGirlScreenControl::BindBasket() {
    const Ref<SceneObject> basket =
        FNLoad::LoadSceneObject("flowergirl_hualan", flowerGirlCtrl->Bone()->HandBone.Get(), true);
    // Without a basket she walks all the same.
    if (!basket) return;
    basket->GetTransform().SetLocalPosition({-5.514201f, -3.405649f, 7.414601f});
    basket->GetTransform().SetLocalAngles({-22.61511f, 143.2962f, -157.598f});
}

Routine FlowerGirlScreenControl::PlayFlowerEffet(float delay, bool first) {
    co_yield Seconds(delay);
    // She can be destroyed during the delay, so she is looked up only after it.
    if (!flowerGirlCtrl) co_return;
    FNSound::Play("4.01");
    // The effect gets her hand's position of this moment, not the hand as its parent, so it
    // doesn't follow her.
    FNLoad::LoadSceneObject(first ? "WeddingFlowerEffect1" : "WeddingFlowerEffect",
                            flowerGirlCtrl->Bone()->rightHand->GetPosition());
}

}  // namespace game
