/*
 * Once the SceneController found by GetComponent reports its start, dispatches startSceneSignal
 * with the scene's name; where there is no such controller, nothing is hooked up or sent.
 */
#include "presentation/scenes/SceneIocBridge.h"

#include "engine/ioc/Injector.h"
#include "presentation/scenes/SceneController.h"

namespace game {

void SceneIocBridge::Inject(Injector& injector) {
    injector(startSceneSignal);
}

void SceneIocBridge::OnFirstFrame() {
    View::OnFirstFrame();
    const Ref<SceneController> controller = GetComponent<SceneController>();
    if (!controller) return;
    controller->SceneStarted().Add(this, [this, controller] {
        if (startSceneSignal) startSceneSignal->Dispatch(controller->SceneName());
    });
}

}  // namespace game
