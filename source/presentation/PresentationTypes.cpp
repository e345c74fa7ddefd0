#include "presentation/PresentationTypes.h"

#include "core/utilities/SettingsAsset.h"
#include "kernel/ioc/ContextBindings.h"
#include "presentation/assets/AssetManager.h"
#include "presentation/input/CameraMovementData.h"
#include "presentation/input/GestureController.h"
#include "presentation/input/SceneCamera.h"
#include "presentation/input/TouchUtils.h"
#include "presentation/modals/BackButtonService.h"
#include "presentation/scenes/AssetPreloader.h"
#include "presentation/scenes/SceneController.h"
#include "presentation/scenes/SceneIocBridge.h"
#include "presentation/scenes/SceneLoader.h"
#include "presentation/scenes/SceneManager.h"
#include "presentation/scenes/SceneManagerEvents.h"
#include "presentation/scenes/SplashScreen.h"
#include "presentation/scenes/TransitionKinds.h"
#include "presentation/sound/SoundManager.h"
#include "presentation/sound/SoundMapping.h"
#include "presentation/sound/ToggleButtonViews.h"

namespace game {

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
    Types::Add<BackButtonService, IBackButtonService>();
    Types::Add<AssetManager, IAssetManager>();
    Types::Add<GestureController>();
    Types::Add<TouchUtils>();
    Types::Add<CameraMovementData>();
    Types::Add<SceneCamera>();
    Types::Add<SoundManagerPlayer>();
    Types::Add<SoundToggleButtonView>();
    Types::Add<MusicToggleButtonView>();
    Types::Add<VibrationToggleButtonView>();
    AddSettingsAsset<SoundMapping>(".sounds.json");
}

void AddPresentationBindings() {
    AddShared<SceneManagerEvents>(MainBindings::SceneManager);
    AddShared<SoundManager>(MainBindings::Sounds);
    AddShared<SoundManagerReadySignal>(MainBindings::TickerService);
}

}  // namespace game
