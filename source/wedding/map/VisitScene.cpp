/*
 * The visit is written to the record as the scene starts, so leaving early still counts. After the
 * base start the main character, if there is one, gets the basic standby clip; the Next button
 * reports the move to analytics and then changes to m_NextStation.
 */
#include "wedding/map/VisitScene.h"

#include "engine/ioc/Injector.h"
#include "game/analytics/FNBehavior.h"
#include "game/data/GameData.h"
#include "game/record/GameRecordStateModel.h"
#include "game/ui/FNButton.h"
#include "wardrobe/characters/FNSceneAnimationData.h"

namespace game {

void VisitScene::Describe(Fields& fields) {
    FNSceneBase::Describe(fields);
    fields("m_VisitedKey", m_VisitedKey);
    fields("m_NextStation", m_NextStation);
    fields("m_EndsFirstFlow", m_EndsFirstFlow);
}

void VisitScene::Inject(Injector& injector) {
    FNSceneBase::Inject(injector);
    injector(m_CharacterManager);
}

void VisitScene::PlayStart() {
    // An empty key means that this place keeps no note.
    if (!m_VisitedKey.empty()) m_Record->SetData(m_VisitedKey, true);
    FNSceneBase::PlayStart();
    const Ref<FNCharacterControl> bride = m_CharacterManager->MainCharacter;
    if (!bride) return;
    bride->Animation()->SetAnimationData(
        std::make_shared<FNSceneAnimationData>(m_GameData->CA_Basic_Standby));
    bride->Animation()->SetAutoSwithEnable(true);
    bride->Animation()->SwitchAnimation();
}

void VisitScene::PlayEnd() {
    // Waits for the scene's end, so the first flow isn't finished by merely coming here.
    if (m_EndsFirstFlow) FNBehavior::SetFirstFlowFinished(true);
    FNSceneBase::PlayEnd();
}

void VisitScene::OnButtonClick(FNButton& button) {
    if (button.ButtonID() != GameButtonID::Scene_Next) return FNSceneBase::OnButtonClick(button);
    FNBehavior::AddDoneNumber();
    FNBehavior::SetSceneState(SceneEnterEventType::From_Done_Click, m_NextStation);
    ChangeScene(m_NextStation);
}

}  // namespace game
