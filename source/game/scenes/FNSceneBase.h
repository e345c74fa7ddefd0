#pragma once

#include <string>

#include "game/analytics/FNFlurry.h"
#include "game/scenes/GameSignals.h"
#include "game/scenes/IMainCharacter.h"
#include "kernel/services/IBackButtonService.h"
#include "presentation/views/GameView.h"

namespace game {

class FNButton;
class GameData;
class GameGoldModel;
class GameMainController;
class GameRecordStateModel;

// The manager of an activity scene, one in each level. It shows the main character, wires the
// buttons below it, starts the music when the scene switch is over, and ends the scene.
class FNSceneBase : public GameView, public IBackButtonListener {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;
    void OnFirstFrame() override;

    // The game's controller leaves the scene.
    void OnChangeScene(GameSceneID id);
    virtual void ChangeScene(GameSceneID id);
    virtual FNFlurry::Values GetEntryProgressFlurry();
    bool HandleBackButtonPress() override { return OnBackButtonPress(); }
    void SubscribeToBackButtonEvent() override;
    void UnSubscribeFromBackButtonEvent() override;

    // Where the back key and the back button lead; None ends the game.
    GameSceneID NextSceneID = GameSceneID::None;

protected:
    // The steps of a scene's life; subclasses call the base where they extend it.
    virtual void PlayInit();
    virtual void PlayStart();
    virtual void OnLoadingFinished();
    virtual void PlayEnd();

    void AddListeners() override;
    void RemoveListeners() override;
    // Once for each button, before its clicks are heard.
    virtual void InitButton(FNButton&) {}
    virtual void OnButtonClick(FNButton& button);
    // True when the press was handled.
    virtual bool OnBackButtonPress();
    virtual void OnPopupClosed(const std::string&) {}
    virtual void SetBackSceneFlurry();
    virtual void SceneEntryProgressFlurry();
    virtual void SetAnimator();

    Ref<GameLoadLevelFinishedSignal> loadFinishedSignal;
    Ref<GameMainController> m_MainController;
    Ref<GameData> m_GameData;
    Ref<IMainCharacter> m_MainCharacter;
    Ref<SceneProcessSaveSignal> m_ProcessSave;
    Ref<FNPopupViewCloseSignal> m_PopupViewCloseSignal;
    Ref<OnPopupClosedSingnal> m_OnPopCloseSignal;
    Ref<GameRecordStateModel> m_Record;
    Ref<GameGoldModel> m_gold;
    Ref<IBackButtonService> backButtonService;

private:
    Routine CleanUp();
    void StopCharacterTweens();
};

}  // namespace game
