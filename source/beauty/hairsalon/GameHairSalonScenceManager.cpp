/*
 * Runs the salon scene, standing between the signals of the tools and the bride's dress and
 * animation. PlayInit fetches the dress and animation controls that the handlers use and gives her
 * tousled hair; step signals then swap the worn hair for separate moving hair and back. The
 * completion signal saves the hair and shows the next button. PlayEnd records progress, takes a
 * picture if that button is showing, and tidies the bride for other scenes. Two things decide what
 * she keeps: m_StartColor, set at the beginning, and whether the next button is visible.
 */
#include "beauty/hairsalon/GameHairSalonScenceManager.h"

#include <algorithm>

#include "album/CharacterSnapshotControl.h"
#include "album/WeddingScoreData.h"
#include "beauty/hairsalon/HairSalonAnimationData.h"
#include "beauty/hairsalon/HairSalonData.h"
#include "beauty/hairsalon/HairSalonHair.h"
#include "engine/ioc/Injector.h"
#include "engine/resource/Resources.h"
#include "game/analytics/FNBehavior.h"
#include "game/progress/SceneNextButton.h"
#include "game/scenes/GameMainController.h"
#include "game/ui/FNDragButton.h"
#include "game/utilities/FNLoad.h"

namespace game {
namespace {

// A float, so that progress is a fraction: 3 finished pieces of work give 3 / 6 = 0.5.
constexpr float Steps = 6;

// How far the strands stand off, from 0 to 100.
void Tousle(SkinnedMeshRenderer& hair, float weight) {
    const int shape = hair.FindBlendShape("tousled");
    // A negative index means that the mesh has no such shape, and it stays as it is. The test has
    // to precede the cast, which would turn -1 into a huge index.
    if (shape >= 0) hair.SetBlendShapeWeight(static_cast<std::size_t>(shape), weight);
}

}  // namespace

void GameHairSalonScenceManager::Describe(Fields& fields) {
    FNSceneBase::Describe(fields);
    fields("nextBtn", nextBtn);
    fields("allItemView", allItemView);
}

void GameHairSalonScenceManager::Inject(Injector& injector) {
    FNSceneBase::Inject(injector);
    injector(m_CharacterManager);
    injector(switchAnimation);
    injector(completeAllSignal);
    injector(toNextStepSignal);
    injector(dyeAnimationSignal);
    injector(waterClearSignal);
}

void GameHairSalonScenceManager::AddListeners() {
    // The signals are dereferenced below, so Inject must have run by now.
    FNSceneBase::AddListeners();
    switchAnimation->AddListener(this, &GameHairSalonScenceManager::switchAnimationHandler);
    completeAllSignal->AddListener(this, &GameHairSalonScenceManager::allCompleteHanlder);
    toNextStepSignal->AddListener(this, &GameHairSalonScenceManager::toNextHandler);
    dyeAnimationSignal->AddListener(this, &GameHairSalonScenceManager::dyeAniamtionSwitch);
    waterClearSignal->AddListener(this, &GameHairSalonScenceManager::waterClearHandler);
}

void GameHairSalonScenceManager::PlayInit() {
    FNSceneBase::PlayInit();
    FNCharacterControl& bride = *m_CharacterManager->MainCharacter;
    bride.GetTransform().SetLocalPosition({0, -0.45f, 0});
    m_Dress = bride.Dress();
    mAnimCtrl = bride.Animation();
    mAnimCtrl->SetAnimatorController("wedding_hairsalon_animator");
    mAnimCtrl->SetAnimationData(std::make_shared<HairSalonAnimationData>());
    mAnimCtrl->SetAutoSwithEnable(true);
    mAnimCtrl->SwitchAnimation();
    mAnimCtrl->PlayAnimation(m_GameData->CA_Salon_Zhaojingzi);
    TousleHair();
    // She does without the veil until TidyBride puts it back.
    m_Dress->SetObjectEnable(DressCategory::Veil, false);
}

void GameHairSalonScenceManager::TousleHair() {
    // Read before other hair is put on: that hair is given this colour, and TidyBride compares
    // with it to see whether she was dyed.
    m_StartColor = m_Dress->GetDressItem(DressCategory::Hair).hairColor;
    HairSalonData::Instance().currentHireType = 1;
    HairSalonData::Instance().currentHairColor = m_StartColor;
    FNDressItemData hair(DressType::Bridge, DressCategory::Hair, 1, 1);
    hair.hairColor = m_StartColor;
    m_Dress->AddDress(hair);
    const Ref<SkinnedMeshRenderer> mesh = HairSalonHair::FindMesh(*m_Dress);
    if (!mesh) return;
    // The clean material is kept before the messy one takes its place, because ShowWetHair puts it
    // back on the same hair.
    currentMaterial = mesh->GetMaterial();
    currentMaterial->SetColor(HairSalonHair::Dye, m_StartColor);
    Tousle(*mesh, 100);
    mesh->SetMaterial(Resources::Load<Material>("messyhair/Materials/messyhair_001"));
    // The messy material has a colour of its own, so tinting the clean one above is not enough.
    mesh->GetMaterial()->SetColor(HairSalonHair::Dye, m_StartColor);
}

void GameHairSalonScenceManager::PlayStart() {
    FNSceneBase::PlayStart();
    // The button's visibility doubles as the mark that the work is complete: allCompleteHanlder
    // turns it on, and PlayEnd and TidyBride read it.
    nextBtn->GetObject().SetActive(false);
    m_Dress->SetObjectEnable(DressCategory::Bouquets, false);
}

void GameHairSalonScenceManager::toNextHandler(HairSalonStepType stepType) {
    // The exchange stores the new step and returns the old one, so a repeated signal for the same
    // step ends here. Otherwise a second Shampoo would load the wet hair and its water again.
    if (std::exchange(m_CurStep, stepType) == stepType) return;
    // The signal names the step that has just ended, not the one that begins: wet hair appears
    // after the shampoo and goes after the dryer.
    if (stepType == HairSalonStepType::Shampoo) ShowWetHair();
    if (stepType == HairSalonStepType::Direr) HideWetHair();
    FNDragButton::Clear();
    m_MainController->SetTouchEnable(true);
}

void GameHairSalonScenceManager::ShowWetHair() {
    if (const auto mesh = HairSalonHair::FindMesh(*m_Dress)) {
        // The worn hair is made clean and smooth before it is hidden, so HideWetHair only has to
        // show it again.
        mesh->SetMaterial(currentMaterial);
        Tousle(*mesh, 0);
    }
    m_Dress->SetObjectEnable(DressCategory::Hair, false);
    moveHairControl =
        FNLoad::LoadResource<HairMoveAnimationControl>("drop/moveHair", nullptr, true);
    moveWaterControl =
        FNLoad::LoadResource<HairMoveAnimationControl>("drop/moveDropWater", nullptr, true);
    dropWaterControl = moveWaterControl->GetComponent<HairSalonDyeWaterHideControl>();
    // The loaded hair stands in for the worn one, so it needs the same colour.
    moveHairControl->GetComponentInChildren<SkinnedMeshRenderer>()->GetMaterial()->SetColor(
        HairSalonHair::Dye, m_StartColor);
    // This hair doesn't follow her head: until it is dry she only breathes and blinks.
    switchAnimationHandler(m_GameData->CA_Salon_Standby_loop, false);
}

void GameHairSalonScenceManager::HideWetHair() {
    m_Dress->SetObjectEnable(DressCategory::Hair, true);
    // Both stay loaded and are only switched off. Either is null if no shampoo came before.
    if (moveHairControl) moveHairControl->GetObject().SetActive(false);
    if (moveWaterControl) moveWaterControl->GetObject().SetActive(false);
}

void GameHairSalonScenceManager::switchAnimationHandler(AnimationPtr animationD, bool autoSwitch) {
    mAnimCtrl->SetAutoSwithEnable(autoSwitch);
    mAnimCtrl->PlayAnimation(animationD);
}

void GameHairSalonScenceManager::dyeAniamtionSwitch(int type) {
    constexpr int Begins = 1, Ends = 3;
    // Hair and water get the same call, so that they move together. Both are null until the
    // shampoo has ended, and a type other than 1 or 3 changes nothing.
    for (const auto& control : {moveHairControl, moveWaterControl}) {
        if (!control) continue;
        if (type == Begins) control->beginStart();
        if (type == Ends) control->beginEnd();
    }
}

void GameHairSalonScenceManager::waterClearHandler(int index) {
    if (dropWaterControl) dropWaterControl->hideByIndex(index);
}

void GameHairSalonScenceManager::allCompleteHanlder() {
    // From here on she keeps her new hair, whatever becomes of the game.
    SaveHair();
    // The signal may come again. The hair is then saved anew, but the button's effect is not
    // repeated.
    if (nextBtn->GetObject().IsActiveSelf()) return;
    nextBtn->GetObject().SetActive(true);
    nextBtn->GetComponent<NextButtonShowControl>()->playEffect(true, true);
}

void GameHairSalonScenceManager::OnButtonClick(FNButton& button) {
    FNSceneBase::OnButtonClick(button);
    if (button.ButtonID() != GameButtonID::Scene_Next) return;
    FNBehavior::SetSceneState(SceneEnterEventType::From_Done_Click, GameSceneID::MakeUp);
    GameMainController::EnterScene(GameSceneID::MakeUp);
}

void GameHairSalonScenceManager::PlayEnd() {
    const float process = static_cast<float>(allItemView->StepCount()) / Steps;
    WeddingScoreData::Instance().UpdateProgress(GameSceneID::HairSalon, process);
    if (nextBtn->GetObject().IsActiveSelf()) {
        // She may be blinking.
        mAnimCtrl->Pose(*m_GameData->CA_Salon_Standby_loop);
        // Taken before TidyBride brings back the veil and the bouquet, which are hidden for this
        // scene.
        CharacterSnapshotControl::ShotHairSalonScene();
    }
    FNSceneBase::PlayEnd();
    TidyBride();
}

void GameHairSalonScenceManager::TidyBride() {
    m_Dress->SetObjectEnable(DressCategory::Veil, true);
    m_Dress->SetObjectEnable(DressCategory::Bouquets, true);
    // Read before AddDress below replaces the worn hair, or the dyed colour would be lost.
    const Color color = m_Dress->GetDressItem(DressCategory::Hair).hairColor;
    // Not dyed and not combed: the remembered hair returns and nothing is saved. Dyed only: the
    // remembered style is worn in the new colour and saved. Combed: the worn hair stays and is
    // saved, whatever its colour.
    const bool isDyed = color != m_StartColor, isCombed = nextBtn->GetObject().IsActiveSelf();
    if (!isCombed) {
        // No comb has given her another style, so she leaves with the one she came with. That also
        // ends tousled and wet hair.
        FNDressItemData hair = SavedHair();
        if (isDyed) hair.hairColor = color;
        m_Dress->AddDress(hair);
    }
    if (isDyed || isCombed) SaveHair();
}

FNDressItemData GameHairSalonScenceManager::SavedHair() const {
    // Looks in the remembered outfit and not in m_Dress, which wears the plain hair from
    // TousleHair. Without a remembered hair item that same plain style is the answer.
    const auto& outfit = m_CharacterManager->GetDressData(GameCharacterID::Bridge);
    const auto hair = std::ranges::find(outfit, DressCategory::Hair, &FNDressItemData::category);
    return hair == outfit.end() ? FNDressItemData(DressType::Bridge, DressCategory::Hair, 1, 1)
                                : *hair;
}

void GameHairSalonScenceManager::SaveHair() {
    // Saves whatever is worn at this moment, so a change of hair has to be made before the call.
    m_CharacterManager->SaveItem(GameCharacterID::Bridge,
                                 m_Dress->GetDressItem(DressCategory::Hair));
}

}  // namespace game
