/*
 * Runs the popup for too little gold: Init adds an effect to the confirming button, plays sounds
 * and counts the opening, OnButtonClick takes a single click, and OnDelayClose counts the closing.
 * Both counts carry the current scene's name.
 */
#include "game/gold/UnEnoughGoldPopup.h"

#include "game/analytics/FNFlurry.h"
#include "game/audio/FNSound.h"
#include "game/data/GameData.h"
#include "game/record/GameRecordStateModel.h"
#include "game/scenes/GameMainController.h"
#include "game/ui/FNButton.h"
#include "game/utilities/FNLoad.h"

namespace game {

void UnEnoughGoldPopup::Init() {
    FNPopupView::Init();
    for (const Ref<FNButton>& button : GetComponentsInChildren<FNButton>()) {
        // Other buttons get neither the effect nor the opening sound.
        if (button->ButtonID() != GameButtonID::Popup_Sure) continue;
        if (const Ref<SceneObject> effect =
                FNLoad::LoadSceneObject("particle_getfree", &button->GetTransform(), true))
            effect->GetTransform().SetLocalScale({120, 70, 0});
        FNSound::Play(GameAudioType::Button_Open);
    }
    FNSound::Play(GameAudioType::Button_Normal);
    FNFlurry::CountWithLuanchInfo(
        "Not_Enough_Coins_PopUp",
        {"Scene", FNFlurry::SceneName(GameData::Instance().CurSceneID())});
}

void UnEnoughGoldPopup::OnButtonClick(FNButton& button) {
    // Sets the flag and tests its old value in one step, so a second click can't close the popup
    // twice or reach the base class.
    if (std::exchange(mBtnClick, true)) return;
    // Without a record the guide flags are skipped, and the click still goes on below.
    if (const Ref<GameRecordStateModel> record = GameMainController::Record();
        record && record->GetGuideEnable("_1_step_finish")) {
        record->SetGuideEnable("_1_step_finish", false);
        record->SetGuideEnable("_1_step_hotshop_finish", false);
    }
    if (button.ButtonID() == GameButtonID::Popup_Sure)
        ClosePopup();
    else
        FNPopupView::OnButtonClick(button);
}

void UnEnoughGoldPopup::OnDelayClose() {
    FNPopupView::OnDelayClose();
    FNFlurry::CountWithLuanchInfo(
        "Not_Enough_Coins_PopUp_Close",
        {"Scene", FNFlurry::SceneName(GameData::Instance().CurSceneID())});
}

}  // namespace game
