/*
 * Moves the game between scenes and holds what outlasts them. The static methods share one
 * file-local State, while the touch mask, indicator and popups belong to the controller object.
 * EnterScene first claims currentSwitch, then ends the old scene, then changes the scene ids. As
 * long as currentSwitch is set, further scene changes are refused and the touch can't be unlocked.
 * Scene objects are looked up when asked for and kept until ForgetScene.
 */
#include "game/scenes/GameMainController.h"

#include <fmt/format.h>

#include "engine/device/Application.h"
#include "engine/input/Input.h"
#include "engine/ioc/Injector.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "engine/resource/Resources.h"
#include "engine/routine/Clock.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "game/analytics/FNBehavior.h"
#include "game/analytics/FNFlurry.h"
#include "game/data/GameData.h"
#include "game/record/GameRecordStateModel.h"
#include "game/scenes/FNSceneBase.h"
#include "game/scenes/SceneSwitchControl.h"
#include "game/scenes/ScreenMaskControl.h"
#include "presentation/modals/AppModalHandle.h"
#include "presentation/modals/ModalsCanvas.h"

namespace game {
namespace {

// The defaults are the state before any scene; Reset goes back to them by assigning a fresh one.
struct State {
    Ref<GameMainController> instance;
    SceneStatus status = SceneStatus::Play;
    Ref<FNSceneBase> sceneManager;
    Ref<Camera> uiCamera;
    Ref<SceneObject> uiCanvas;
    Ref<SceneSwitchControl> currentSwitch;
};

State& The() {
    static State state;
    return state;
}

}  // namespace

void GameMainController::Describe(Fields& fields) {
    GameView::Describe(fields);
    fields("m_ScreenMask", m_ScreenMask);
    fields("m_FingerRoot", m_FingerRoot);
    fields("m_Indicator", m_Indicator);
}

void GameMainController::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(gameRecord);
    injector(gameData);
    injector(m_PopManager);
    injector(m_StatusChangedSignal);
}

void GameMainController::OnFirstFrame() {
    // Set first, so that whatever runs below can already find the controller through Instance().
    The().instance = this;
    GameView::OnFirstFrame();
    // Handed over before gameData->Init() runs below.
    gameData->recordStateModel = gameRecord;
    // Gathers the new version and whatever Init changes in the record into one save.
    gameRecord->Together([this] {
        const bool isNew = gameRecord->AppIsNewInstalled();
        gameData->AppIsNewInstalled = isNew;
        // For a new install AppVersion() is already the current version here, since the check
        // above has stored it.
        Console::Warning(fmt::format("Is App New Installed ? {} Current Version : {}",
                                     isNew ? "True" : "False", gameRecord->AppVersion()));
        gameData->Init();
        SceneObject::Create("BehaviorInfo", &GetTransform()).AddComponent<FNBehavior>();
    });
    // Mobile systems may end a paused app without a quit event, so a pause is reported as well.
    // One run can therefore report several times.
    Application::PauseChanged().Add(this, [this](bool paused) {
        if (paused) ReportClosing();
    });
    Application::Quitting().Add(this, &GameMainController::ReportClosing);
}

void GameMainController::ReportClosing() {
    if (const Ref<FNSceneBase> scene = SceneManager())
        FNFlurry::Count("App_Closed", scene->GetEntryProgressFlurry());
}

Ref<GameMainController> GameMainController::Instance() {
    return The().instance;
}

bool GameMainController::EnterScene(GameSceneID id) {
    if (The().currentSwitch) return false;
    const std::string level = GameSceneIDExtensions::GetSceneName(id);
    // Read before anything of this scene ends: without it a child stays here, not nowhere.
    if (!Resources::Load<Template>("Levels/" + level)) {
        Console::Error(fmt::format("The scene {} has no level that can be read.", EnumText(id)));
        return false;
    }
    // Made first, so that nothing in the scene's end can begin another one.
    The().currentSwitch = SceneSwitchControl::Create();
    // The old scene ends while its id is still current, as its PlayEnd looks up its timer by that
    // id.
    if (const Ref<FNSceneBase> scene = SceneManager()) scene->OnChangeScene(id);
    GameData& data = GameData::Instance();
    // Going from A to B leaves A in lastSceneId and B as the current id; swapping these two lines
    // would lose A.
    data.lastSceneId = data.CurSceneID();
    data.SetCurSceneID(id);
    // Asked again instead of simply returning true: Create may have given none, or the steps above
    // may have cleared it.
    return !!The().currentSwitch;
}

SceneStatus GameMainController::SceneStaus() {
    return The().status;
}

void GameMainController::SetSceneStaus(SceneStatus status) {
    // Stored before the signal, so that listeners who ask SceneStaus() get the new value. Without
    // a controller it is stored but not announced.
    The().status = status;
    const Ref<GameMainController> instance = Instance();
    if (instance && instance->m_StatusChangedSignal)
        instance->m_StatusChangedSignal->Dispatch(status);
}

void GameMainController::SetTouchEnable(bool enable, std::source_location who) {
    // Only unlocking is refused during a switch; locking still goes through. The switch is set
    // before the old scene ends, so the unlock in PlayEnd has no effect then.
    if (enable && The().currentSwitch) return;
    // The log shows only the file's own name: in "source/game/A.cpp" the last slash is at 11, so
    // the text from 12 on remains. Without a slash, npos + 1 wraps to 0 and the whole name stays.
    if (enable != GetTouchEnable())
        Console::Log(fmt::format("Touch {} by {}:{}", enable ? "unlocked" : "locked",
                                 std::string_view(who.file_name())
                                     .substr(std::string_view(who.file_name()).rfind('/') + 1),
                                 who.line()));
    if (m_ScreenMask) m_ScreenMask->SetTouchEnable(enable);
}

bool GameMainController::GetTouchEnable() const {
    // Without a mask nothing can lock the screen, so the touch counts as enabled.
    return !m_ScreenMask || !m_ScreenMask->IsMaskPresent();
}

void GameMainController::SetFingerEnable(bool enable) {
    if (m_FingerRoot) m_FingerRoot->SetActive(enable);
}

void GameMainController::ShowPopup(const std::string& name) {
    // The one before may have made the ground clear.
    ResetCommonMaskAlpha();
    m_PopManager->Add(std::make_shared<AppModalHandle>(name), true, false);
}

bool GameMainController::isPopupShowing() const {
    return m_PopManager && m_PopManager->IsModalPresent();
}

Ref<FNSceneBase> GameMainController::SceneManager() {
    // When nothing is found, nothing is kept, and the next call searches again.
    if (!The().sceneManager) The().sceneManager = World::FindComponent<FNSceneBase>();
    return The().sceneManager;
}

Ref<Transform> GameMainController::SceneManagerRoot() {
    const Ref<FNSceneBase> scene = SceneManager();
    return scene ? &scene->GetTransform() : nullptr;
}

Ref<Camera> GameMainController::UICamera() {
    if (!The().uiCamera)
        if (const Ref<SceneObject> object = World::FindByTag("UICamera"))
            The().uiCamera = object->GetComponent<Camera>();
    return The().uiCamera;
}

Ref<SceneObject> GameMainController::Canvas_UI() {
    if (!The().uiCanvas) The().uiCanvas = World::FindByTag("Canvas_UI");
    return The().uiCanvas;
}

Ref<GameRecordStateModel> GameMainController::Record() {
    return Instance() ? Instance()->gameRecord : nullptr;
}

// The controller, the status and the running switch stay, as they don't belong to one scene.
void GameMainController::ForgetScene() {
    The().sceneManager = nullptr;
    The().uiCanvas = nullptr;
    The().uiCamera = nullptr;
}

Ref<SceneSwitchControl> GameMainController::CurrentSwitch() {
    return The().currentSwitch;
}

void GameMainController::SetCurrentSwitch(Ref<SceneSwitchControl> control) {
    The().currentSwitch = std::move(control);
}

bool GameMainController::IsUITouched() const {
    // Tells what lies under the pointer, not whether it is pressed.
    return !!EventSystem::Hit(Input::PointerPosition());
}

void GameMainController::SetCommonMaskAlpha(float alpha) {
    const Ref<SceneObject> canvas = World::Find("DialogCanvas");
    const Ref<ModalsCanvas> modals =
        canvas ? canvas->GetComponentInChildren<ModalsCanvas>() : nullptr;
    const Ref<SceneObject> mask = modals ? modals->mask : nullptr;
    const Ref<Image> image = mask ? mask->GetComponent<Image>() : nullptr;
    // If any link of the chain above is missing, the colour simply stays as it is.
    if (image) image->SetColor(image->GetColor().WithAlpha(alpha));
}

void GameMainController::StartActivityIndicator(const std::string& text) {
    // There is no counter: a second start is ignored together with its text, and a single stop
    // ends the indicator.
    if (mIndicatorIsShowing) return;
    mIndicatorIsShowing = true;
    indicatorText = text;
    if (m_Indicator) m_Indicator->SetActive(true);
}

void GameMainController::StopActivityIndicator() {
    if (!mIndicatorIsShowing) return;
    mIndicatorIsShowing = false;
    indicatorText.clear();
    if (m_Indicator) m_Indicator->SetActive(false);
}

void GameMainController::PauseGame() {
    Clock::SetTimeScale(0);
}

void GameMainController::ResumeGame() {
    // Sets 1 whatever the scale was before, so one call ends any number of pauses.
    Clock::SetTimeScale(1);
}

void GameMainController::Reset() {
    // Also drops the controller, so Instance() gives none until a controller has its first frame
    // again. The status returns to Play without a signal.
    The() = State();
}

}  // namespace game
