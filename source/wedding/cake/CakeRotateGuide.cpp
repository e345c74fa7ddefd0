/*
 * Repeats a hand movement between two points for as long as the object's routine runs, giving way
 * to the finger of the main guide.
 */
#include "wedding/cake/CakeRotateGuide.h"

#include "engine/routine/Clock.h"
#include "engine/routine/Routine.h"
#include "game/guide/FNGuideManager.h"
#include "game/scenes/GameMainController.h"

namespace game {

void CakeRotateGuide::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("m_Image", m_Image);
    fields("startPos", startPos);
    fields("endPos", endPos);
    fields("time_01", time_01);
    fields("time_02", time_02);
    fields("time_03", time_03);
}

void CakeRotateGuide::OnFirstFrame() {
    m_HandGuide = GetComponentInChildren<FNGuideManager>(true);
    // ShowTips uses all three without checking them again.
    if (m_HandGuide && startPos && endPos) StartRoutine(ShowTips());
}

Routine CakeRotateGuide::ShowTips() {
    co_yield Seconds(time_01);
    while (true) {
        // One hand at a time: first the one that shows what to do with the cake.
        while (IsAnotherShown()) co_yield Seconds(1);
        m_HandGuide->StartOnceFingerTip(startPos->GetPosition(), endPos->GetPosition());
        // Checks every frame, so that a main finger that appears during the tip hides this one;
        // the tip's time still runs out in full.
        for (const double end = Clock::Time() + time_02; Clock::Time() < end;) {
            co_yield NextFrame;
            if (IsAnotherShown()) m_HandGuide->HideFinger();
        }
        // The pause after a tip and the one before the next: 2 + 1 = 3 seconds by default.
        co_yield Seconds(time_03 + time_01);
    }
}

bool CakeRotateGuide::IsAnotherShown() {
    const Ref<FNGuideManager> guide = GameMainController::Guide();
    return guide && guide->IsFingerShown();
}

}  // namespace game
