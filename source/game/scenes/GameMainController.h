#pragma once

#include <source_location>
#include <string>

#include "engine/render/Camera.h"
#include "game/scenes/GameSignals.h"
#include "kernel/services/IModalityManager.h"
#include "presentation/views/GameView.h"

namespace game {

class FNGuideManager;
class FNSceneBase;
class GameData;
class GameRecordStateModel;
class SceneSwitchControl;
class ScreenMaskControl;

// The game's controller, which outlives all scenes: enters scenes, keeps their status, locks the
// touch of the whole screen, and opens popups by name.
class GameMainController : public GameView {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;
    void OnFirstFrame() override;

    static Ref<GameMainController> Instance();

    // Ends the current scene and starts the switch. Refused, and false, while another switch runs
    // and for a scene that has no level.
    static bool EnterScene(GameSceneID id);
    static SceneStatus SceneStaus();
    // Announced also when nothing changes.
    static void SetSceneStaus(SceneStatus status);

    // A flag with many writers, and no counter: every change is logged with who made it. A scene
    // switch keeps the screen locked until its own end, whoever would unlock it.
    void SetTouchEnable(bool enable, std::source_location who = std::source_location::current());
    bool GetTouchEnable() const;
    bool StatusEnableTouch() const { return SceneStaus() != SceneStatus::Play; }
    // Gestures beside the interface.
    void SetFingerEnable(bool enable);

    void ShowPopup(const std::string& name);
    bool isPopupShowing() const;

    // Those of the current scene, found when first asked for; none where the level lacks them.
    static Ref<FNSceneBase> SceneManager();
    static Ref<Transform> SceneManagerRoot();
    static Ref<Camera> UICamera();
    static Ref<SceneObject> Canvas_UI();
    static Ref<FNGuideManager> Guide();
    static Ref<GameRecordStateModel> Record();
    // Forgets the first four; the guide ends with its scene by itself.
    static void ForgetScene();
    // The switch that is running.
    static Ref<SceneSwitchControl> CurrentSwitch();
    static void SetCurrentSwitch(Ref<SceneSwitchControl> control);

    bool IsUITouched() const;
    // How dark the ground behind popups is.
    static void SetCommonMaskAlpha(float alpha);
    void ResetCommonMaskAlpha() { SetCommonMaskAlpha(164 / 255.0f); }
    void StartActivityIndicator(const std::string& text);
    void StopActivityIndicator();
    void PauseGame();
    void ResumeGame();

    // For a new run within one program.
    static void Reset();

    Ref<GameRecordStateModel> gameRecord;
    Ref<GameData> gameData;

private:
    void ReportClosing();

    Ref<IModalityManager> m_PopManager;
    Ref<SceneStatusChangedSingal> m_StatusChangedSignal;
    Ref<ScreenMaskControl> m_ScreenMask;
    Ref<SceneObject> m_FingerRoot;
    Ref<SceneObject> m_Indicator;
    bool mIndicatorIsShowing = false;
    std::string indicatorText;
};

}  // namespace game
