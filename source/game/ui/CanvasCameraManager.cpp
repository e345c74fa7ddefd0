/*
 * On the first frame, hands the interface's camera to the canvas on the same object; if either is
 * absent, it logs an error and changes nothing.
 */
#include "game/ui/CanvasCameraManager.h"

#include "engine/device/Console.h"
#include "engine/ui/Canvas.h"
#include "game/scenes/GameMainController.h"

namespace game {

void CanvasCameraManager::OnFirstFrame() {
    const Ref<Canvas> canvas = GetComponent<Canvas>();
    if (!canvas) return Console::Error("Canvas is null");
    const Ref<Camera> camera = GameMainController::UICamera();
    if (!camera) return Console::Error("UICamera is null");
    canvas->SetCamera(camera);
}

}  // namespace game
