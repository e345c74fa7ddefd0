#pragma once

#include "game/progress/SceneNextButton.h"
#include "game/progress/SceneStepControl.h"
#include "game/scenes/FNSceneBase.h"
#include "game/ui/DoubleTap.h"
#include "wedding/cake/CakeItemInfo.h"

namespace game {

class CakeControl;
class CakeUIControl;

// The cake kitchen: the player makes the wedding cake step by step, and gets a photo of it. A cake
// that was finished waits for the ceremony.
class CakedesignSceneManager : public FNSceneBase {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;
    void OnFirstFrame() override;

protected:
    void SetAnimator() override;
    void InitButton(FNButton& button) override;
    void OnButtonClick(FNButton& button) override;
    void PlayEnd() override;

private:
    void GoBack();
    void GoOn();
    void SetStep(CakeCategory category);
    void InitStep(CakeCategory category);
    void InitNextButton(CakeCategory category);
    Routine StartShoot();
    // The page of the album.
    void Shot();

    Ref<CakeUIControl> m_UIControl;
    Ref<CakeControl> m_CakeControl;
    Ref<SceneObject> m_Tray;
    Ref<SceneNextButton> m_NextButton;
    Ref<SceneStepSingal> m_StepSingal;
    Ref<SceneStepControl> m_SceneStepControl;
    bool m_finished = false;
    DoubleTap m_backTaps;
};

}  // namespace game
