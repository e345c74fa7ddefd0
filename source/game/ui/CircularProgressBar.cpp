/*
 * Starts a routine at each enabling that moves an image's fill amount back and forth between 0 and
 * 1.
 */
#include "game/ui/CircularProgressBar.h"

#include "engine/routine/Routine.h"

namespace game {

void CircularProgressBar::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("progressBarFront", progressBarFront);
}

void CircularProgressBar::OnEnable() {
    StartRoutine(Turn());
}

Routine CircularProgressBar::Turn() {
    constexpr float resolution = 0.01f, speed = 1.2f;
    while (progressBarFront) {
        const float amount = progressBarFront->GetFillAmount();
        // Direction 1 empties, -1 fills. At an end only direction and winding flip; otherwise a
        // step is 0.01 * 1.2 = 0.012, so a sweep takes about 84 steps.
        if ((amount <= 0 && fillDirection > 0) || (amount >= 1 && fillDirection < 0)) {
            progressBarFront->SetClockwise(!progressBarFront->IsClockwise());
            fillDirection = -fillDirection;
        } else {
            progressBarFront->SetFillAmount(amount - resolution * speed * fillDirection);
        }
        co_yield Seconds(resolution);
    }
}

}  // namespace game
