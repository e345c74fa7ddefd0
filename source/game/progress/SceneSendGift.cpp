/*
 * Shows the gift under the interface camera and enters the map after four seconds.
 */
#include "game/progress/SceneSendGift.h"

#include "engine/routine/Routine.h"
#include "engine/ui/Canvas.h"
#include "game/scenes/GameMainController.h"
#include "game/utilities/FNLoad.h"

namespace game {

Ref<SceneSendGift> SceneSendGift::Create() {
    const Ref<Camera> camera = GameMainController::UICamera();
    const auto gift = FNLoad::LoadResource<SceneSendGift>(
        "scene_gift_canvas", camera ? &camera->GetTransform() : nullptr, true);
    if (!gift) return nullptr;
    // The canvas gets the same camera that the gift was placed under.
    if (const Ref<Canvas> canvas = gift->GetComponent<Canvas>()) canvas->SetCamera(camera);
    return gift;
}

void SceneSendGift::OnEnable() {
    GameView::OnEnable();
    // The countdown starts with each activation, so a gift that was hidden and shown again waits
    // the full time.
    StartRoutine(Leave());
}

Routine SceneSendGift::Leave() {
    co_yield Seconds(4);
    GameMainController::EnterScene(GameSceneID::Map);
}

}  // namespace game
