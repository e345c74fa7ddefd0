/*
 * Takes the tool panel from step to step. A signal names the finished step; the panel chooses the
 * next, slides down, swaps its tools out of sight and slides up again, with m_Mask active from the
 * signal until it is back. Beside this it counts finished work for the scene's progress, and a
 * routine shows an idle child what to do until everything is complete.
 */
#include "beauty/hairsalon/HairSalonAllItemView.h"

#include "beauty/hairsalon/HairSalonBaseItem.h"
#include "beauty/hairsalon/HairSalonData.h"
#include "engine/ioc/Injector.h"
#include "engine/tween/Tween.h"
#include "game/audio/FNSound.h"
#include "game/guide/Idleness.h"

namespace game {

void HairSalonAllItemView::Describe(Fields& fields) {
    GameView::Describe(fields);
    fields("shampooRect", shampooRect);
    fields("showerRect", showerRect);
    fields("direrRect", direrRect);
    fields("bacteria_combRect", bacteria_combRect);
    fields("dyeRect", dyeRect);
    fields("combRect", combRect);
    fields("midRightRect", midRightRect);
    fields("toggleG", toggleG);
    fields("plateRect", plateRect);
    fields("ps", ps);
    fields("m_Mask", m_Mask);
}

void HairSalonAllItemView::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(toNextStepSignal);
    injector(completePsSignal);
    injector(completeAllSignal);
}

void HairSalonAllItemView::AddListeners() {
    toNextStepSignal->AddListener(this, &HairSalonAllItemView::toNextStepHandler);
    completePsSignal->AddListener(this, &HairSalonAllItemView::playCompletePSHandler);
    completeAllSignal->AddListener(this, &HairSalonAllItemView::StopHelp);
}

void HairSalonAllItemView::OnFirstFrame() {
    GameView::OnFirstFrame();
    ShowUse();
    m_help = StartRoutine(HelpTheIdle());
}

void HairSalonAllItemView::toNextStepHandler(HairSalonStepType stepType) {
    // A repeated signal for the same step would otherwise send the panel down once more.
    if (std::exchange(m_CurStep, stepType) == stepType) return;
    // After the combs come the bottles again.
    const bool isLast = stepType == HairSalonStepType::Comb;
    // Adding 1 relies on the enumerators standing in the order of the steps. Comb is the exception
    // and turns back to Dye.
    const auto next =
        isLast ? HairSalonStepType::Dye : static_cast<HairSalonStepType>(int(stepType) + 1);
    m_Mask->SetActive(true);
    if (next == HairSalonStepType::Dye) toggleRect(0);
    if (next == HairSalonStepType::Comb) toggleRect(1);
    // Ends a slide that is still under way, so that two don't pull at the panel at once.
    Tweens::Cancel(GetObject());
    // Axis 1 is the height: the panel goes to -300 here and back to 0 in exitComplete, 0.5 seconds
    // each way.
    Tweens::MoveLocalAxis(GetObject(), 1, -300, exitTime)
        .SetEase(Ease::InBack)
        .OnComplete(Handler<>(this, [this, next] { exitComplete(next); }));
}

void HairSalonAllItemView::toggleRect(int index) {
    midRightRect->SetActive(true);
    toggleG->onByIndex(0, index == 0);
    toggleG->onByIndex(1, index == 1);
    // Locked only after both toggles are set, and unlocked in onShowEndHandler when the panel has
    // arrived.
    toggleG->setlock(true);
}

void HairSalonAllItemView::exitComplete(HairSalonStepType next) {
    const std::pair<HairSalonStepType, Ref<SceneObject>> groups[] = {
        {HairSalonStepType::Shampoo, shampooRect},
        {HairSalonStepType::Shower, showerRect},
        {HairSalonStepType::Direr, direrRect},
        {HairSalonStepType::Bacteria_comb, bacteria_combRect},
        {HairSalonStepType::Dye, dyeRect},
        {HairSalonStepType::Comb, combRect}};
    // Switches the other groups off in the same pass, so no more than one is left showing.
    for (const auto& [step, group] : groups) group->SetActive(step == next);
    if (next == HairSalonStepType::Dye || next == HairSalonStepType::Comb)
        plateRect->SetSize({960, 128});
    if (next == HairSalonStepType::Comb) HairSalonData::Instance().currentDrageHireType = 0;
    Tweens::MoveLocalAxis(GetObject(), 1, 0, exitTime)
        .SetEase(Ease::OutBack)
        .OnComplete(Handler<>(this, &HairSalonAllItemView::onShowEndHandler));
}

void HairSalonAllItemView::onShowEndHandler() {
    toggleG->setlock(false);
    m_Mask->SetActive(false);
    ShowUse();
}

void HairSalonAllItemView::ShowUse() {
    const auto tool = GetComponentInChildren<HairSalonBaseItem>();
    // The insertion succeeds only for a name not yet in the set, so a tool that comes back with a
    // later step isn't explained here again.
    if (tool && m_Known.insert(tool->GetName()).second) tool->ShowUse();
}

Routine HairSalonAllItemView::HelpTheIdle() {
    constexpr float IdleSeconds = 10;
    while (true) {
        Routine idle = Idleness::Wait(IdleSeconds);
        co_yield idle;
        // Looked up anew after each wait, because the step may have changed meanwhile.
        const auto tool = GetComponentInChildren<HairSalonBaseItem>();
        // No finger appears while the tool is being dragged or the panel is moving; the loop then
        // simply waits for the next idle spell.
        if (tool && !tool->InDrag && !m_Mask->IsActiveSelf()) tool->ShowUse();
    }
}

void HairSalonAllItemView::playCompletePSHandler() {
    ps->GetObject().SetActive(true);
    // Stopped and cleared first, so that a burst still in the air starts afresh when two pieces of
    // work end close together.
    ps->Stop();
    ps->Clear();
    ps->Play();
    ++stepCount;
    FNSound::Play(GameAudioType::hairSalon_changeType);
}

}  // namespace game
