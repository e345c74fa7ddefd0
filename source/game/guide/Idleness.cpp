/*
 * Waits for a stretch without finger activity and then asks IsBusy; if something else is going on,
 * the full stretch starts again.
 */
#include "game/guide/Idleness.h"

#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/routine/Clock.h"
#include "game/guide/FNGuideManager.h"
#include "game/scenes/GameMainController.h"

namespace game {

Routine Idleness::Wait(float seconds) {
    do {
        // With seconds at 8, a finger that moves after 5 seconds resets start, so the wait ends
        // after 13 at the earliest.
        for (double start = Clock::Time(); Clock::Time() - start < seconds;) {
            co_yield NextFrame;
            for (const Touch& touch : Input::Touches())
                if (touch.phase != TouchPhase::Still) start = Clock::Time();
        }
    } while (IsBusy());
}

bool Idleness::IsBusy() {
    if (GameMainController::SceneStaus() != SceneStatus::Play) return true;
    const auto controller = GameMainController::Instance();
    if (controller && controller->isPopupShowing()) return true;
    const Ref<FNGuideManager> guide = World::FindComponent<FNGuideManager>();
    return guide && guide->IsFingerShown();
}

}  // namespace game
