#pragma once

#include "engine/ui/Image.h"
#include "game/scenes/GameSignals.h"
#include "game/ui/DoubleTap.h"
#include "game/ui/FNButton.h"

namespace game {

// The scene's way on: an arrow while the player may go on, a check mark when all is done. It can
// pulse to draw the eye. Levels leave it active, and it is hidden by code: otherwise it would hear
// no signals.
class SceneNextButton : public FNButton {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;
    void OnCreate() override;
    void OnFirstFrame() override;

    void SetNextButtonEnable(bool enable) { enable ? Show() : Hide(); }
    void Show();
    void Hide();
    void SetState(NextButtonState state);
    void SetNextState();
    // Also shows the button, at the first time.
    void SetCompleteState();
    void PlayPingpong();
    void StopPingpong();
    void PlayShowEffect();
    // The scene that a click enters; None for no scene.
    void SetNextSceneID(GameSceneID id) { m_NextSceneID = id; }

protected:
    void AddListeners() override;
    void OnButtonPress(bool press) override;
    void OnButtonClick() override;

private:
    void StopTweens();

    bool m_PlayPingpong = false;
    GameSceneID m_NextSceneID = GameSceneID::None;
    Ref<NextButtonEnableSingal> m_EnableSingal;
    Ref<NextButtonStateSingal> m_StateSingal;
    bool InShow = true;
    NextButtonState m_CurState = NextButtonState::Null;
    Ref<Image> m_Icon;
    DoubleTap m_taps;
};

// Lets any button appear with a flash, and pulse from then on.
class NextButtonShowControl : public Component {
public:
    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnDisable() override;

    void playEffect(bool showFlash, bool showSound);

private:
    void XXXXEffect();
    void PingpongAnim();

    bool autoPlay = false;
};

}  // namespace game
