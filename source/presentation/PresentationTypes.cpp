/*
 * Makes the classes for scenes, modals, sound, input and debugging known by type, and adds what
 * they bring to the contexts. The two halves are separate: AddPresentationTypes enters the
 * classes, partly through the small helpers above it, while AddPresentationBindings ties each
 * binding to a step of MainBindings. The Bind functions do nothing until they are called with a
 * context and the application.
 */
#include "presentation/PresentationTypes.h"

#include "core/utilities/SettingsAsset.h"
#include "kernel/ioc/ContextBindings.h"
#include "kernel/signals/FrameworkSignals.h"
#include "presentation/assets/AssetManager.h"
#include "presentation/buttons/ButtonClickSounds.h"
#include "presentation/buttons/OpenSettingsButtonView.h"
#include "presentation/buttons/SettingsDialog.h"
#include "presentation/buttons/ShareButtonView.h"
#include "presentation/debug/DebugButton.h"
#include "presentation/debug/DebugCanvas.h"
#include "presentation/debug/DebugLoadingView.h"
#include "presentation/debug/DebugPanel.h"
#include "presentation/debug/FpsCounterTxt.h"
#include "presentation/debug/HUDFPS.h"
#include "presentation/debug/OnSceneUnloadCrashTools.h"
#include "presentation/debug/StoreTestSuite.h"
#include "presentation/debug/TestSuiteView.h"
#include "presentation/input/CameraMovementData.h"
#include "presentation/input/GestureController.h"
#include "presentation/input/SceneCamera.h"
#include "presentation/input/TouchUtils.h"
#include "presentation/lists/GoToggleViewList.h"
#include "presentation/lists/ToggleViewList.h"
#include "presentation/lists/ViewToggle.h"
#include "presentation/modals/AnimatorModalView.h"
#include "presentation/modals/BackButtonService.h"
#include "presentation/modals/GameGenericDialogBackButtonProcess.h"
#include "presentation/modals/GameModalView.h"
#include "presentation/modals/GeneralDialogService.h"
#include "presentation/modals/InnerPopUpOpenClose.h"
#include "presentation/modals/ModalityManager.h"
#include "presentation/modals/ObjectPool.h"
#include "presentation/modals/OpenSettingCommand.h"
#include "presentation/modals/UGuiGeneralDialog.h"
#include "presentation/scenes/AssetPreloader.h"
#include "presentation/scenes/SceneController.h"
#include "presentation/scenes/SceneIocBridge.h"
#include "presentation/scenes/SceneLoader.h"
#include "presentation/scenes/SceneManager.h"
#include "presentation/scenes/SceneManagerEvents.h"
#include "presentation/scenes/SplashScreen.h"
#include "presentation/scenes/TransitionKinds.h"
#include "presentation/sound/PauseGameMusicCommand.h"
#include "presentation/sound/SoundManager.h"
#include "presentation/sound/SoundMapping.h"
#include "presentation/sound/ToggleButtonViews.h"

namespace game {
namespace {

// The three services are entered together with their interfaces, the rest under their own class
// alone.
void AddModalTypes() {
    Types::Add<ModalityManager, IModalityManager>();
    Types::Add<GeneralDialogService, IGeneralDialogService>();
    Types::Add<BackButtonService, IBackButtonService>();
    Types::Add<ObjectPool>();
    Types::Add<ModalsCanvas>();
    Types::Add<AppModalView>();
    Types::Add<AnimatorModalView>();
    Types::Add<BaseModalView>();
    Types::Add<GameModalView>();
    Types::Add<UGuiGeneralDialog>();
    Types::Add<GameGenericDialogBackButtonProcess>();
    Types::Add<InnerPopUpOpenClose>();
}

// Empty angle brackets pick the default template arguments of the two list classes. A list with
// other arguments is a different type and needs a line of its own.
void AddControlTypes() {
    Types::Add<ToggleViewList<>>();
    Types::Add<GoToggleViewList<>>();
    Types::Add<GoToggle>();
    Types::Add<ViewToggle>();
    Types::Add<ButtonClickBasicSound>();
    Types::Add<ButtonClickSound>();
    Types::Add<OpenSettingsButtonView>();
    Types::Add<SettingsDialog>();
    Types::Add<ShareButtonView>();
}

void AddInputTypes() {
    Types::Add<GestureController>();
    Types::Add<TouchUtils>();
    Types::Add<CameraMovementData>();
    Types::Add<SceneCamera>();
}

// No build condition surrounds these lines, so the debug classes are entered wherever
// AddPresentationTypes runs. StoreTestSuite is entered along with TestSuite, the type that
// BindTests binds.
void AddDebugTypes() {
    Types::Add<DebugButton>();
    Types::Add<DebugCanvas>();
    Types::Add<DebugLoadingView>();
    Types::Add<DebugPanel>();
    Types::Add<FpsCounterTxt>();
    Types::Add<HUDFPS>();
    Types::Add<OnSceneUnloadCrashTools>();
    Types::Add<StoreTestSuite, TestSuite>();
    Types::Add<TestCaseView>();
    Types::Add<TestSuiteView>();
}

// One path needs both bindings: the shared signal gives senders an object to send, and the command
// binding answers it with OpenSettingCommand.
void BindSettings(BaseContext& context, IGameApplication&) {
    BindShared<RequestOpenSettingsSignal>(context.Injections());
    context.Commands().Bind<RequestOpenSettingsSignal>().To<OpenSettingCommand>();
}

// Only the command side is bound here. Unlike BindSettings, this function doesn't put the signal
// itself among the injections.
void BindSounds(BaseContext& context, IGameApplication&) {
    context.Commands().Bind<PauseGameMusicSignal>().To<PauseGameMusicCommand>();
}

// Both are bound by class alone, without a value or a target, and marked for use across contexts.
void BindTests(BaseContext& context, IGameApplication&) {
    context.Injections().Bind<TestSuite>().CrossContext();
    context.Injections().Bind<TestCase>().CrossContext();
}

// Binds the ObjectPool component that the application already carries, so those who get it
// injected share that one pool. This is why the function uses the kernel argument that its
// neighbours leave unnamed.
void BindObjectPool(BaseContext& context, IGameApplication& kernel) {
    BindValue<ObjectPool>(context.Injections(), kernel.GetComponent<ObjectPool>());
}

}  // namespace

void AddPresentationTypes() {
    Types::Add<SceneManager, ISceneManager>();
    Types::Add<SceneController>();
    Types::Add<SceneIocBridge>();
    Types::Add<SceneLoader>();
    Types::Add<ObjectHider>();
    Types::Add<ResourcesLoader>();
    Types::Add<AssetPreloader>();
    Types::Add<SceneCrossfade>();
    Types::Add<SceneFadeOutIn>();
    Types::Add<ShaderSceneTransition>();
    Types::Add<ShaderProcessor>();
    Types::Add<SplashScreen>();
    Types::Add<AssetManager, IAssetManager>();
    Types::Add<SoundManagerPlayer>();
    Types::Add<SoundToggleButtonView>();
    Types::Add<MusicToggleButtonView>();
    Types::Add<VibrationToggleButtonView>();
    // Unlike the calls around it, this one ties a class to a file ending, not just to its type.
    AddSettingsAsset<SoundMapping>(".sounds.json");
    AddModalTypes();
    AddControlTypes();
    AddInputTypes();
    AddDebugTypes();
}

// Each call names a step of MainBindings and what to bind in it. MainBindings::BindSounds and
// MainBindings::BindSettings are steps, whereas the bare BindSounds and BindSettings are the
// functions above. A step can take several entries: BindSounds gets two and Closing three.
void AddPresentationBindings() {
    AddShared<SceneManagerEvents>(MainBindings::BindSceneManager);
    AddShared<SoundManager>(MainBindings::BindSounds);
    AddShared<SoundManagerReadySignal>(MainBindings::BindTickerService);
    ContextBindings::Add(MainBindings::BindSounds, BindSounds);
    ContextBindings::Add(MainBindings::BindSettings, BindSettings);
    AddShared<InnerPopUpHideHudElementsSignal, ModalOpenedSignal, ModalClosedSignal>(
        MainBindings::Closing);
    // BindObjectPool asks the application for a component, which therefore has to exist by the
    // time this step runs.
    ContextBindings::Add(MainBindings::Closing, BindObjectPool);
    ContextBindings::Add(MainBindings::Closing, BindTests);
}

}  // namespace game
