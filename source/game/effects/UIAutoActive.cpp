/*
 * Flips the target object between active and inactive on a timer. The first change falls due
 * delayTime after the first frame, the later ones timeDuration after the last. ShowEffect stops or
 * resumes this and starts the delay anew.
 */
#include "game/effects/UIAutoActive.h"

#include "engine/object/Operations.h"
#include "engine/routine/Clock.h"

namespace game {

void UIAutoActive::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("timeDuration", timeDuration);
    fields("delayTime", delayTime);
    fields("targetAnimObj", targetAnimObj);
}

void UIAutoActive::Offer(Operations& operations) {
    Component::Offer(operations);
    operations("ShowEffect", this, &UIAutoActive::ShowEffect);
}

void UIAutoActive::OnFirstFrame() {
    timeRecord = Clock::Time() + delayTime;
}

void UIAutoActive::OnFrame() {
    if (!targetAnimObj || stopEffect || Clock::Time() < timeRecord) return;
    targetAnimObj->SetActive(!targetAnimObj->IsActiveSelf());
    // Counted from now, so one long frame causes one change with no catching up.
    timeRecord = Clock::Time() + timeDuration;
}

void UIAutoActive::ShowEffect(bool show) {
    stopEffect = !show;
    timeRecord = Clock::Time() + delayTime;
    if (targetAnimObj) targetAnimObj->SetActive(show);
}

}  // namespace game
