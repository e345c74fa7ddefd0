/*
 * Runs the spa: it finds the character and the tool controls on the first frame, hands drags to
 * the nozzle, and closes with a snapshot and the score. A drag belongs to the nozzle from its
 * start or not at all, and m_InDragNozzle remembers which until the drag ends. Multi-touch is off
 * from the first frame until PlayEnd.
 */
#include "beauty/spa/SpaSceneManager.h"

#include "album/CharacterSnapshotControl.h"
#include "album/WeddingScoreData.h"
#include "engine/input/Input.h"
#include "engine/ioc/Injector.h"
#include "game/analytics/FNBehavior.h"
#include "game/data/GameData.h"
#include "game/scenes/GameMainController.h"
#include "game/utilities/FNCollider.h"

namespace game {

void SpaSceneManager::Describe(Fields& fields) {
    FNSceneBase::Describe(fields);
    fields("m_UICollider", m_UICollider);
    fields("m_NozzleView", m_NozzleView);
    fields("m_NextSceneButton", m_NextSceneButton);
}

void SpaSceneManager::Inject(Injector& injector) {
    FNSceneBase::Inject(injector);
    injector(dragGestureSignal);
}

void SpaSceneManager::AddListeners() {
    FNSceneBase::AddListeners();
    dragGestureSignal->AddListener(this, &SpaSceneManager::OnSceneDrag);
}

void SpaSceneManager::OnFirstFrame() {
    FNSceneBase::OnFirstFrame();
    // The spa has a bride of its own.
    if (m_MainCharacter && m_MainCharacter->MainCharacterObject())
        m_MainCharacter->MainCharacterObject()->SetActive(false);
    m_CharacterControl = GetComponentInChildren<SpaCharacterControl>();
    m_UIControl = GetComponentInChildren<SpaCategoryControl>();
    m_CharacterControl->Init();
    m_UIControl->InitCategory();
    // With one finger at a time, the single flag m_InDragNozzle can stand for the whole drag.
    // PlayEnd turns this on again for what follows.
    Input::SetMultiTouch(false);
}

void SpaSceneManager::OnSceneDrag(DragGesture gesture) {
    if (gesture.phase == GesturePhase::Started) return StartSceneDrag(gesture.start);
    // A drag that began off the nozzle is ignored to its end, even when it passes over the nozzle
    // later.
    if (!m_InDragNozzle) return;
    if (gesture.phase == GesturePhase::Updated) return m_NozzleView->OnDrag(gesture.position);
    // Every phase other than Started and Updated ends the drag.
    m_InDragNozzle = false;
    m_NozzleView->DragEnd();
}

// Where the finger came down counts: a quick one has left the nozzle by now.
void SpaSceneManager::StartSceneDrag(const glm::vec2& point) {
    // The end of the last one may have been kept from us, by a popup.
    if (std::exchange(m_InDragNozzle, false)) m_NozzleView->DragEnd();
    // The interface lies over the level: a touch on it leaves m_InDragNozzle false, so the rest of
    // that drag is dropped too.
    if (FNCollider::IsTouchCollider(GameMainController::UICamera(), *m_UICollider, point)) return;
    m_InDragNozzle = m_NozzleView->IsTouch(point);
    if (m_InDragNozzle) m_NozzleView->DragStart();
}

void SpaSceneManager::OnButtonClick(FNButton& button) {
    FNSceneBase::OnButtonClick(button);
    if (button.ButtonID() != GameButtonID::Scene_Next) return;
    FNBehavior::SetSceneState(SceneEnterEventType::From_Done_Click, GameSceneID::Dress_Groom);
    GameMainController::EnterScene(GameSceneID::Dress_Groom);
}

void SpaSceneManager::PlayEnd() {
    // The picture is taken only when the button to the next scene is showing; the score below is
    // passed on in either case.
    if (m_NextSceneButton->IsActiveSelf()) {
        if (m_MainCharacter && m_MainCharacter->MainCharacterObject())
            m_MainCharacter->MainCharacterObject()->GetTransform().SetLocalAngles(glm::vec3(0));
        // Her eyes may still be shut, from the treatment.
        m_CharacterControl->Character()->Animation()->Pose(*GameData::Instance().CA_Spa_Standby);
        // Pose settles within its call, so the standby stance is already there for the shot.
        CharacterSnapshotControl::ShotSpaScene();
    }
    WeddingScoreData::Instance().UpdateProgress(GameSceneID::Spa, m_UIControl->GetFinisehdScore());
    Input::SetMultiTouch(true);
    FNSceneBase::PlayEnd();
}

}  // namespace game
