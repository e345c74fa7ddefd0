/*
 * Turns the time that a comb is moved over the hair into a new style for the bride. The start of a
 * drag notes whether she wears that style already, and moves over the hair then add frame time to
 * one of two counters. A new style is put on in mid-drag as soon as it is due, while a style she
 * wears already is judged when the drag ends. The combs know of each other through HairSalonData.
 */
#include "beauty/hairsalon/HairSalonCombView.h"

#include "beauty/hairsalon/HairSalonData.h"
#include "beauty/hairsalon/HairSalonHair.h"
#include "engine/ioc/Injector.h"
#include "engine/routine/Clock.h"

namespace game {

void HairSalonCombView::Describe(Fields& fields) {
    HairSalonHairItem::Describe(fields);
    fields("hairTypeIndex", hairTypeIndex);
    fields("ps", ps);
}

void HairSalonCombView::Inject(Injector& injector) {
    HairSalonHairItem::Inject(injector);
    injector(completeAllSignal);
}

void HairSalonCombView::OnBeginDrag(const PointerEvent& event) {
    HairSalonHairItem::OnBeginDrag(event);
    GetTransform().SetLocalAngles(glm::vec3(0));
}

void HairSalonCombView::OnFNDragStart(const PointerEvent& event) {
    if (!m_EnableDrag || IsBusy()) return;
    HairSalonHairItem::OnFNDragStart(event);
    ps->GetObject().SetActive(true);
    ps->GetMaterial()->SetColor(HairSalonHair::Dye,
                                Bride().Dress()->GetDressItem(DressCategory::Hair).hairColor);
    HairSalonData& data = HairSalonData::Instance();
    // Settled once for the whole drag: it picks the counter that the moves fill, and stays as it
    // is when ChangeStyle alters the worn style.
    initSame = data.currentHireType == hairTypeIndex;
    sameDragTime = 0;
    m_IsDone = false;
    // Time over another style adds up from drag to drag, so 0.6 s and then 0.5 s with this comb
    // are enough, unless another comb was taken up in between.
    if (std::exchange(data.currentDrageHireType, hairTypeIndex) != hairTypeIndex)
        showChangetime = 0;
}

void HairSalonCombView::OnFNDragMove(const PointerEvent& event) {
    HairSalonHairItem::OnFNDragMove(event);
    if (!IsInUse() || !IsOverHair()) return;
    KeepPlaying(sound);
    if (!ps->IsPlaying()) ps->Play();
    float& time = initSame ? sameDragTime : showChangetime;
    time += Clock::FrameTime();
    if (!initSame && showChangetime >= changeTypeNeedTime) ChangeStyle();
}

void HairSalonCombView::ChangeStyle() {
    HairSalonData::Instance().currentHireType = hairTypeIndex;
    FNCharacterDress& dress = *Bride().Dress();
    FNDressItemData style(DressType::Bridge, DressCategory::Hair, hairTypeIndex, 1);
    style.hairColor = dress.GetDressItem(DressCategory::Hair).hairColor;
    dress.AddDress(style);
    // Looked up after AddDress, so that the dye goes to the hair now worn and not to the one
    // before.
    if (const auto material = HairSalonHair::FindMaterial(dress))
        material->SetColor(HairSalonHair::Dye, style.hairColor);
    // Set before StopDrag, so that OnFNDragEnd doesn't start the win a second time.
    m_IsDone = true;
    StartRoutine(delayPlayWinAnmation());
    StopDrag();
}

void HairSalonCombView::OnFNDragEnd(const PointerEvent& event) {
    if (!std::exchange(canDragOnStart, false)) return;
    HairSalonHairItem::OnFNDragEnd(event);
    ps->GetObject().SetActive(false);
    if (m_IsDone) return;
    if (initSame && sameDragTime > sameNeedDragTime)
        StartRoutine(delayPlayWinAnmation());
    else
        skipPos(false);
}

Routine HairSalonCombView::delayPlayWinAnmation() {
    completePsSignal->Dispatch();
    completeAllSignal->Dispatch();
    co_yield Seconds(0.5);
    PlayWin();
}

}  // namespace game
