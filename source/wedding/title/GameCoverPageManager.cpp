/*
 * At the start the page hides the main character, puts a bride and a groom of its own below itself
 * and gives both one clip table. KeepSignal, started alongside, waits a moment, then ends the held
 * transition, plays the start button's animation and asks for the age. A tap is passed to the
 * couple, and leaving the page sends false on moreAppsSignal.
 */
#include "wedding/title/GameCoverPageManager.h"

#include "engine/ioc/Injector.h"
#include "engine/routine/Routine.h"
#include "game/analytics/FNBehavior.h"
#include "game/data/GameData.h"
#include "game/scenes/GameMainController.h"
#include "online/FenuGcGpgsService.h"
#include "wardrobe/facemorph/FaceMorphControl.h"
#include "wedding/title/CPAnimationData.h"

namespace game {

void GameCoverPageManager::Describe(Fields& fields) {
    FNSceneBase::Describe(fields);
    fields("mSceneTransition", mSceneTransition);
    fields("m_StartBtnAnim", m_StartBtnAnim);
}

void GameCoverPageManager::Inject(Injector& injector) {
    FNSceneBase::Inject(injector);
    injector(m_KeepSignal);
    injector(moreAppsSignal);
    injector(m_CharacterManager);
    injector(m_TapSignal);
}

void GameCoverPageManager::AddListeners() {
    FNSceneBase::AddListeners();
    m_TapSignal->AddListener(this, &GameCoverPageManager::OnTap);
}

void GameCoverPageManager::PlayStart() {
    const bool isFirstScene = m_GameData->lastSceneId == GameSceneID::None;
    // Shown in the first scene of a run only, and taken away again by KeepSignal.
    if (isFirstScene && mSceneTransition) mSceneTransition->SetActive(true);
    FNBehavior::SetSceneState(SceneEnterEventType::From_Other, GameSceneID::CoverPage);
    m_KeepSignal->Dispatch(true);
    FNSceneBase::PlayStart();
    if (m_MainCharacter) m_MainCharacter->ShowMainCharacter(false);
    StartRoutine(KeepSignal(isFirstScene));
    if (m_CharacterManager->MainCharacter)
        FaceMorphControl::Init(*m_CharacterManager->MainCharacter->Dress()->body);
    LoadCharacter();
}

Ref<FNCharacterControl> GameCoverPageManager::Create(GameCharacterID id,
                                                     const std::string& animator) {
    const Ref<FNCharacterControl> character =
        FNCharacterControl::CreateCharacter(id, &GetTransform());
    if (!character) return nullptr;
    m_CharacterManager->SetDress(*character);
    character->Animation()->SetAnimatorController(animator);
    character->GetTransform().SetLocalAngles({0, -22, 0});
    return character;
}

void GameCoverPageManager::LoadCharacter() {
    m_groom = Create(GameCharacterID::Bridgroom, "groom_cover_animator");
    m_bride = Create(GameCharacterID::Bridge, "bride_cover_animator");
    // The clip table is for two; with one missing nobody gets clips here, and OnTap does nothing
    // either.
    if (!m_bride || !m_groom) return;
    FaceMorphControl::SetFace(*m_bride->Dress()->body);
    // One table for the two: with a table each, the random count of standby clips could differ and
    // the kiss fall apart.
    const auto clips =
        std::make_shared<CPAnimationData>(m_bride->Animation(), m_groom->Animation());
    for (const Ref<FNCharacterControl>& one : {m_bride, m_groom})
        one->Animation()->SetAnimationData(clips);
    m_bride->Animation()->SwitchAnimation();
    m_groom->Animation()->SwitchAnimation();
}

void GameCoverPageManager::OnTap(TapGesture) {
    if (!m_bride || !m_groom) return;
    m_bride->FollowBody();
    m_groom->FollowBody();
    // At most one answers a tap: the groom is asked only if the bride's PlayTouch returned false.
    if (!m_bride->PlayTouch()) m_groom->PlayTouch();
}

void GameCoverPageManager::PlayEnd() {
    moreAppsSignal->Dispatch(false);
    FNSceneBase::PlayEnd();
}

Routine GameCoverPageManager::KeepSignal(bool isFirstScene) {
    // PlayStart sent true on m_KeepSignal; this pause leaves it so for a tenth of a second.
    co_yield Seconds(0.1);
    m_KeepSignal->Dispatch(false);
    if (isFirstScene && mSceneTransition) mSceneTransition->SetActive(false);
    if (m_StartBtnAnim) m_StartBtnAnim->Play();
    // Not earlier: the page itself is what everybody waits for.
    FenuGcGpgsService::Instance()->ShowAgeGatePopup();
}

// This page leads back to nowhere: the back key ends the game.
bool GameCoverPageManager::OnBackButtonPress() {
    // With a popup open the key is not taken here, so this page doesn't end the game.
    if (m_MainController->isPopupShowing()) return false;
    if (backButtonService) backButtonService->DefaultBackButtonAction();
    return true;
}

}  // namespace game
