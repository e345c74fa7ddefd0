/*
 * Brings the hair's colour closer to that of a bottle, step by step, while the bottle is moved
 * over the hair. The start of a drag finds the colour to begin with, the moves change it on the
 * material and in the bar, and the end writes it into the bride's dress and decides whether the
 * step is won. All bottles listen to stepFinishSignal, so one that finishes locks the others and
 * itself until they are enabled again.
 */
#include "beauty/hairsalon/HairSalonDyeView.h"

#include <cmath>

#include <glm/geometric.hpp>

#include "beauty/hairsalon/HairSalonData.h"
#include "beauty/hairsalon/HairSalonHair.h"
#include "engine/ioc/Injector.h"
#include "engine/routine/Clock.h"

namespace game {
namespace {

constexpr float RestingScale = 0.75f;

// Measures all four channels at once. ChangeColor sets each channel to its very goal when it is
// near, so this narrow limit is met in the end.
bool IsSame(const Color& a, const Color& b) {
    return glm::distance(a.Vector(), b.Vector()) < 1e-4f;
}

}  // namespace

void HairSalonDyeView::Describe(Fields& fields) {
    HairSalonHairItem::Describe(fields);
    fields("hairColorIndex", hairColorIndex);
    fields("childImage", childImage);
    fields("loadingC", loadingC);
}

void HairSalonDyeView::Inject(Injector& injector) {
    HairSalonHairItem::Inject(injector);
    injector(stepFinishSignal);
    injector(toNextStepSignal);
}

void HairSalonDyeView::OnCreate() {
    HairSalonHairItem::OnCreate();
    pTargetColor = HairSalonData::getDefaultColorByIndex(hairColorIndex);
}

void HairSalonDyeView::OnEnable() {
    HairSalonHairItem::OnEnable();
    m_EnableDrag = true;
    maxValue = 0;
    stepFinishSignal->AddListener(this, &HairSalonDyeView::stepFinishHandler);
}

void HairSalonDyeView::OnDisable() {
    HairSalonHairItem::OnDisable();
    stepFinishSignal->RemoveListener(this, &HairSalonDyeView::stepFinishHandler);
}

void HairSalonDyeView::stepFinishHandler(HairSalonStepType stepType) {
    if (stepType == HairSalonStepType::Dye) m_EnableDrag = false;
}

void HairSalonDyeView::OnButtonPress(bool press) {
    if (m_EnableDrag) HairSalonHairItem::OnButtonPress(press);
}

void HairSalonDyeView::OnButtonClick() {
    if (m_EnableDrag) HairSalonHairItem::OnButtonClick();
}

void HairSalonDyeView::OnBeginDrag(const PointerEvent& event) {
    if (!m_EnableDrag) return;
    HairSalonHairItem::OnBeginDrag(event);
    if (IsInUse()) childImage->SetLocalScale(glm::vec3(1));
}

void HairSalonDyeView::OnFNDragStart(const PointerEvent& event) {
    if (!m_EnableDrag || IsBusy()) return;
    HairSalonHairItem::OnFNDragStart(event);
    ShowBar();
    const bool isDyed = Bride().Dress()->GetDressItem(DressCategory::Hair).hairColor.a != 0;
    // An alpha of 0 marks hair that was never dyed; a fixed brown then stands for its colour in
    // the comparison below.
    currentColor =
        isDyed ? HairSalonData::Instance().currentHairColor : Color(180 / 255.0f, 120 / 255.0f, 0);
    initSame = IsSame(pTargetColor, currentColor);
    currentMaterial = HairSalonHair::FindMaterial(*Bride().Dress());
    // Compared first, replaced afterwards: the change has to start from what the material really
    // shows, or the hair would jump at the first move.
    if (currentMaterial) currentColor = currentMaterial->GetColor(HairSalonHair::Dye);
    if (initSame) {
        sameDragTime = 0;
        loadingC->setPer(1);
    }
    hasStop = false;
}

void HairSalonDyeView::ShowBar() {
    auto& bar = static_cast<RectTransform&>(loadingC->GetTransform());
    // The one bar moves from bottle to bottle, so its parent, place and size are set anew for each
    // drag.
    bar.SetParent(&GetTransform(), false);
    bar.SetAnchoredPosition({10, 40});
    bar.SetLocalScale(glm::vec3(1));
    bar.GetObject().SetActive(true);
    loadingC->setPer(0);
}

void HairSalonDyeView::OnFNDragMove(const PointerEvent& event) {
    HairSalonHairItem::OnFNDragMove(event);
    if (!IsInUse() || !IsOverHair()) return;
    KeepPlaying(sound);
    if (hasStop) return;
    if (initSame) {
        sameDragTime += Clock::FrameTime();
        return;
    }
    // Asked before the change, so the move that reaches the colour still shows it, and the next
    // one finishes.
    if (IsSame(currentColor, pTargetColor)) return Finish();
    ChangeColor(currentColor, pTargetColor);
    if (currentMaterial) currentMaterial->SetColor(HairSalonHair::Dye, currentColor);
    dragCountTime += Clock::FrameTime();
    UpdateBar();
    // Kept up to date with every step, as the next bottle compares its own colour with this one.
    HairSalonData::Instance().currentHairColor = currentColor;
}

void HairSalonDyeView::Finish() {
    loadingC->GetObject().SetActive(false);
    HairSalonData::Instance().currentHairColor = currentColor;
    stepFinishSignal->Dispatch(HairSalonStepType::Dye);
    StopDrag();
    // Moves that still come in this drag leave the colour alone.
    hasStop = true;
}

void HairSalonDyeView::ChangeColor(Color& origin, const Color& target) const {
    // At 60 frames a second a step is about 0.008, so a channel needs nearly one second to go from
    // 0.5 to 1.
    const float step = speed * Clock::FrameTime();
    const auto change = [step](float& channel, float goal) {
        constexpr float Near = 0.02f;
        channel += channel > goal ? -step : step;
        // Steps seldom land on the goal itself; without this a channel would swing about it and
        // the colour would never count as reached.
        if (std::abs(channel - goal) < Near) channel = goal;
    };
    change(origin.r, target.r);
    change(origin.g, target.g);
    change(origin.b, target.b);
    // Alpha doesn't fade: the first step makes it full, which also marks the hair as dyed.
    origin.a = 1;
}

void HairSalonDyeView::UpdateBar() {
    const glm::vec4 color = currentColor.Vector();
    // Zero means not measured yet in this drag. The channel with the longest way is chosen, and of
    // equals the later one: ways of 0.3, 0.6 and 0.6 give blue. If it goes from 0.2 to 0.8, the
    // bar is half full at 0.5.
    if (maxValue == 0) {
        const glm::vec4 way = glm::abs(pTargetColor.Vector() - color);
        index = 0;
        for (const int channel : {1, 2})
            if (way[channel] >= way[index]) index = channel;
        initValue = color[index];
        maxValue = way[index];
    }
    // No way at all is left if the first step has already reached the goal, and nothing may be
    // divided by it.
    if (maxValue > 0) loadingC->setPer(std::abs(color[index] - initValue) / maxValue);
}

void HairSalonDyeView::OnFNDragEnd(const PointerEvent& event) {
    // Passes once for each accepted drag; a drag that was refused at its start has nothing to put
    // back.
    if (!std::exchange(canDragOnStart, false)) return;
    HairSalonHairItem::OnFNDragEnd(event);
    childImage->SetLocalScale(glm::vec3(RestingScale));
    loadingC->GetObject().SetActive(false);
    FNCharacterDress& dress = *Bride().Dress();
    FNDressItemData hair = dress.GetDressItem(DressCategory::Hair);
    // The dress keeps the colour too, since the combs and the popup read it from there.
    hair.hairColor = HairSalonData::Instance().currentHairColor = currentColor;
    dress.SetItemData(hair);
    // The next drag measures its way anew, from the colour that was left.
    maxValue = 0;
    // Another finger may have brought the combs while this one still lay on the bottle.
    if (IsActive() && IsComplete())
        StartRoutine(delayPlayWinAnmation());
    else
        skipPos(false);
}

bool HairSalonDyeView::IsComplete() const {
    if (initSame && sameDragTime > 0) return sameDragTime > sameNeedDragTime;
    // Time counts as well as colour: 1.5 s of change in all drags is enough, though a channel has
    // then gone only about 0.75 of its range.
    return dragCountTime >= maxDragTime || IsSame(currentColor, pTargetColor);
}

Routine HairSalonDyeView::delayPlayWinAnmation() {
    // Sent before the wait, so that no bottle can be taken up in the 0.3 s until the next step.
    stepFinishSignal->Dispatch(HairSalonStepType::Dye);
    co_yield Seconds(0.3);
    dragCountTime = 0;
    toNextStepSignal->Dispatch(HairSalonStepType::Dye);
    completePsSignal->Dispatch();
    PlayWin();
}

}  // namespace game
