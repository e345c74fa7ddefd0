/*
 * Plays the tape of one measurement, once, when the view has its first frame. The head slides
 * while the body fills up over the same duration; then the measured step is reported, the head
 * moves on to the target if there is one, and the whole object is switched off.
 */
#include "wardrobe/gowndesign/GownDesignRulerAnim.h"

#include "engine/ioc/Injector.h"
#include "engine/routine/Routine.h"
#include "engine/tween/Tween.h"
#include "game/audio/FNSound.h"
#include "game/utilities/FNAction.h"

namespace game {

void GownDesignRulerAnim::Describe(Fields& fields) {
    GameView::Describe(fields);
    fields("rulerHead", rulerHead);
    fields("rulerBody", rulerBody);
    fields("measureStep", measureStep);
    fields("target", target);
    fields("targetPos", targetPos);
    fields("duration", duration);
}

void GownDesignRulerAnim::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(m_FinishSignal);
}

void GownDesignRulerAnim::OnFirstFrame() {
    GameView::OnFirstFrame();
    StartRoutine(RollOut());
}

Routine GownDesignRulerAnim::RollOut() {
    // Steps 4 and 5 run along y, so targetPos is a local y for them and a local x for the others.
    const bool isUpright = measureStep == GownDesignMeasureStep::MeasureStep_4 ||
                           measureStep == GownDesignMeasureStep::MeasureStep_5;
    if (isUpright)
        FNAction::MoveLocalY(*rulerHead, targetPos, duration, Ease::Linear);
    else
        FNAction::MoveLocalX(*rulerHead, targetPos, duration, Ease::Linear);
    FNSound::Play(GameAudioType::Gowndesign_Ruler);
    Tweens::Value(rulerBody->GetObject(), 0, 1, duration,
                  [body = rulerBody](float amount) { body->SetFillAmount(amount); });
    co_yield Seconds(duration);

    FNSound::Play(GameAudioType::Gowndesign_MeasureFinish);
    m_FinishSignal->Dispatch(measureStep);
    rulerBody->GetObject().SetActive(false);
    // The move takes as long as the wait below; a shorter wait would hide the head on its way.
    if (target) FNAction::Move(*rulerHead, target->GetPosition(), 0.2f, Ease::Linear);
    rulerHead->GetTransform().SetLocalScale(glm::vec3(1.5f));
    co_yield Seconds(0.2);
    GetObject().SetActive(false);
}

}  // namespace game
