#include "wedding/cake/CakeRotateGuide.h"

#include "engine/routine/Routine.h"
#include "game/guide/FNGuideManager.h"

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
    if (m_HandGuide && startPos && endPos) StartRoutine(ShowTips());
}

Routine CakeRotateGuide::ShowTips() {
    co_yield Seconds(time_01);
    while (true) {
        m_HandGuide->StartOnceFingerTip(startPos->GetPosition(), endPos->GetPosition());
        co_yield Seconds(time_02);
        co_yield Seconds(time_03);
        co_yield Seconds(time_01);
    }
}

}  // namespace game
