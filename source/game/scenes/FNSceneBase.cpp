/*
 * Runs a scene from its first frame to its end. OnFirstFrame goes through PlayInit and PlayStart;
 * OnLoadingFinished follows when the switch signals its end, or directly if there was no scene
 * before. The back key and the back button both lead through ChangeScene to
 * GameMainController::EnterScene, which calls OnChangeScene here and so PlayEnd, while this
 * scene's id is still the current one.
 */
#include "game/scenes/FNSceneBase.h"

#include "engine/ioc/Injector.h"
#include "engine/resource/Resources.h"
#include "engine/routine/Routine.h"
#include "engine/tween/Tween.h"
#include "game/analytics/FNBehavior.h"
#include "game/audio/FNSound.h"
#include "game/data/GameData.h"
#include "game/record/GameGoldModel.h"
#include "game/record/GameRecordStateModel.h"
#include "game/scenes/GameMainController.h"
#include "game/scenes/SceneSwitchControl.h"
#include "game/ui/FNButton.h"

namespace game {

void FNSceneBase::Describe(Fields& fields) {
    GameView::Describe(fields);
    fields("NextSceneID", NextSceneID);
}

void FNSceneBase::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(loadFinishedSignal);
    injector(m_MainController);
    injector(m_GameData);
    injector(m_MainCharacter);
    injector(m_ProcessSave);
    injector(m_PopupViewCloseSignal);
    injector(m_OnPopCloseSignal);
    injector(m_Record);
    injector(m_gold);
    injector(backButtonService);
}

void FNSceneBase::AddListeners() {
    loadFinishedSignal->AddListener(this, &FNSceneBase::OnLoadingFinished);
    m_OnPopCloseSignal->AddListener(this, &FNSceneBase::OnPopupClosed);
}

void FNSceneBase::RemoveListeners() {
    // A level that ended without its last step leaves no listener behind.
    UnSubscribeFromBackButtonEvent();
}

void FNSceneBase::OnFirstFrame() {
    GameView::OnFirstFrame();
    const auto begin = [this] {
        PlayInit();
        m_GameData->AddRateusSceneList(m_GameData->CurSceneID());
        PlayStart();
    };
    // What it notes of the player is saved once.
    m_Record ? m_Record->Together(begin) : begin();
}

// Called before the character's state is saved and before it is loaded, so that a tween left over
// from earlier doesn't go on moving it.
void FNSceneBase::StopCharacterTweens() {
    if (!m_MainCharacter) return;
    if (const Ref<SceneObject> character = m_MainCharacter->MainCharacterObject())
        Tweens::Cancel(*character);
}

void FNSceneBase::PlayInit() {
    if (m_MainCharacter) {
        m_MainCharacter->InitMainCharacter();
        StopCharacterTweens();
        // LoadState in PlayEnd is the counterpart, so a subclass that replaces one of these steps
        // has to keep the pair.
        m_MainCharacter->SaveState();
        m_MainCharacter->ShowMainCharacter(true);
        SetAnimator();
    }
    FNBehavior::AddEntriesCount();
    FNFlurry::CountSceneEntry(m_GameData->CurSceneID());
}

void FNSceneBase::SetAnimator() {
    // There is no null check here because PlayInit calls this only when there is a character; a
    // call from elsewhere needs its own.
    m_MainCharacter->SetMainAnimator("common_animator");
}

void FNSceneBase::PlayStart() {
    SubscribeToBackButtonEvent();
    // Wires the buttons that exist now. One that is added below the scene later isn't heard
    // through this loop.
    for (const Ref<FNButton>& button : GetComponentsInChildren<FNButton>()) {
        InitButton(*button);
        button->onClick.Add(this, &FNSceneBase::OnButtonClick);
    }
    // The first scene of a run was not entered through a switch, which would tell of its end.
    if (m_GameData->lastSceneId == GameSceneID::None) OnLoadingFinished();
}

void FNSceneBase::OnLoadingFinished() {
    const GameSceneID scene = m_GameData->CurSceneID();
    FNSound::PlayBgMusic(scene);
    FNFlurry::TimeStart(FNFlurry::GetSceneDurationKey(scene));
    SceneEntryProgressFlurry();
    StartRoutine(CleanUp());
}

Routine FNSceneBase::CleanUp() {
    // Being a routine, it lets OnLoadingFinished return at once and releases only after two frame
    // ends.
    co_yield FrameEnd;
    co_yield FrameEnd;
    Resources::ReleaseUnused();
}

void FNSceneBase::SceneEntryProgressFlurry() {
    FNFlurry::Count("Scene_Entry", GetEntryProgressFlurry());
}

FNFlurry::Values FNSceneBase::GetEntryProgressFlurry() {
    const std::string& event = FNBehavior::sceneEnterEvent();
    const char* progress = "1_Progress";
    // Until the first flow is finished the value stays "1_Progress". After that an event
    // containing "From_Done_Click" gives "2_Progress" and any other "0_Progress". The controller
    // also reports these values when the app closes.
    if (FNBehavior::FirstFlowFinished())
        progress = event.find("From_Done_Click") != std::string::npos ? "2_Progress" : "0_Progress";
    return {event, FNBehavior::sceneStateName(), progress, FNBehavior::DoneNumber()};
}

void FNSceneBase::OnChangeScene(GameSceneID) {
    PlayEnd();
}

void FNSceneBase::PlayEnd() {
    m_MainController->SetTouchEnable(true);
    // The key must match the one from OnLoadingFinished. It does because EnterScene changes the
    // current scene id only after this method has returned.
    FNFlurry::TimeEnd(FNFlurry::GetSceneDurationKey(m_GameData->CurSceneID()));
    UnSubscribeFromBackButtonEvent();
    StopCharacterTweens();
    if (m_MainCharacter) m_MainCharacter->LoadState();
    // Has to come before ClearSceneProcessData below, while the scene's progress data is still
    // there to be kept.
    m_ProcessSave->Dispatch();
    if (m_MainCharacter) {
        m_MainCharacter->StopMainCharacterSound();
        m_MainCharacter->ShowMainCharacter(false);
    }
    m_PopupViewCloseSignal->Dispatch();
    m_GameData->ClearSceneProcessData();
    Resources::ReleaseUnused();
}

void FNSceneBase::SubscribeToBackButtonEvent() {
    if (backButtonService) backButtonService->AddListener(this);
}

void FNSceneBase::UnSubscribeFromBackButtonEvent() {
    // PlayEnd and RemoveListeners both come here, so it can run twice for one scene.
    if (backButtonService) backButtonService->RemoveListener(this);
}

bool FNSceneBase::OnBackButtonPress() {
    // A dialog from before this scene is asked after it.
    if (m_MainController->isPopupShowing()) return false;
    if (m_MainController->GetTouchEnable()) {
        SetBackSceneFlurry();
        ChangeScene(NextSceneID);
    }
    // A press while the touch is locked counts as handled too, though it does nothing.
    return true;
}

void FNSceneBase::OnButtonClick(FNButton& button) {
    if (button.ButtonID() != GameButtonID::Scene_Back) return;
    // Noted before the change, because the next scene reads its entry event from FNBehavior.
    SetBackSceneFlurry();
    ChangeScene(NextSceneID);
}

void FNSceneBase::SetBackSceneFlurry() {
    FNBehavior::SetSceneState(SceneEnterEventType::From_Other, NextSceneID);
}

void FNSceneBase::ChangeScene(GameSceneID id) {
    // None leaves the press to the service's default action; without a service nothing happens.
    if (id != GameSceneID::None)
        GameMainController::EnterScene(id);
    else if (backButtonService)
        backButtonService->DefaultBackButtonAction();
}

}  // namespace game
