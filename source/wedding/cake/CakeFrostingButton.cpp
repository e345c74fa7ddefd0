/*
 * Turns a drag of the button into cream on the cake. While the drag is under way, a move casts
 * from the tip's screen position; a hit sends the item's index, the layer number and the texture
 * coordinates through the colour signal, and a miss sends the end signal. InDraw remembers whether
 * the last cast hit, so the sound starts and stops at the changes.
 */
#include "wedding/cake/CakeFrostingButton.h"

#include "engine/ioc/Injector.h"
#include "game/analytics/FNFlurry.h"
#include "game/audio/FNSound.h"
#include "game/utilities/FNCollider.h"
#include "game/utilities/FNTool.h"
#include "wedding/cake/CakeColorControl.h"
#include "wedding/cake/CakeData.h"

namespace game {

void CakeFrostingButton::Describe(Fields& fields) {
    CakeItemButton::Describe(fields);
    fields("m_HandTran", m_HandTran);
    fields("m_DrawTran", m_DrawTran);
}

void CakeFrostingButton::Inject(Injector& injector) {
    CakeItemButton::Inject(injector);
    injector(m_ColorSignal);
    injector(m_ColorEndSignal);
}

// The icon's resting place is stored before a drag moves it, because OnFNDragEnd has to put it
// back there.
void CakeFrostingButton::OnCreate() {
    CakeItemButton::OnCreate();
    m_IconPos = m_Icon->GetTransform().GetLocalPosition();
}

void CakeFrostingButton::OnStartDarg() {
    CakeItemButton::OnStartDarg();
    // Both flags describe a single drag. A leftover m_ResultChanged would count an applied brush
    // for a drag that painted nothing.
    m_ResultChanged = InDraw = false;
    m_Icon->GetTransform().SetLocalPosition(m_HandTran->GetLocalPosition());
    m_Icon->GetTransform().SetLocalAngles(m_HandTran->GetLocalAngles());
    if (m_CakeControl) {
        m_CakeControl->SetFrostingColor(m_ItemInfo.index);
        m_CakeControl->RandomFrostingBrush();
    }
    FNFlurry::Count("CakeDesign_part2_click_on_paste_brush");
}

void CakeFrostingButton::OnFNDragMove(const PointerEvent& event) {
    CakeItemButton::OnFNDragMove(event);
    if (IsOnItsWay()) Draw();
}

void CakeFrostingButton::Draw() {
    const glm::vec2 tip(FNTool::GetUIToScreenPos(m_DrawTran->GetPosition()));
    const auto hits = FNCollider::GetHitList<CakeColorControl>(tip);
    if (hits.empty()) {
        m_ColorEndSignal->Dispatch();
        // Leaving the cake stops the sound once, though the end signal above goes out again with
        // further misses.
        if (std::exchange(InDraw, false)) FNSound::Stop(GetObject());
        return;
    }
    const auto layer = hits.front().collider->GetComponent<CakeColorControl>();
    m_ColorSignal->Dispatch(m_ItemInfo.index, layer->LayerNumber(), hits.front().uv);
    CakeData::Instance().AddFinishedScore(CakeCategory::Frosting);
    m_ResultChanged = true;
    if (!std::exchange(InDraw, true)) FNSound::Play(GetObject(), m_SoundType, true);
}

void CakeFrostingButton::OnFNDragEnd(const PointerEvent& event) {
    // Read before the base class handles the end, as that call may change the drag state that
    // decides on the cleanup below.
    const bool wasCarried = IsCarried();
    CakeItemButton::OnFNDragEnd(event);
    if (!wasCarried) return;
    m_ColorEndSignal->Dispatch();
    m_Icon->GetTransform().SetLocalPosition(m_IconPos);
    m_Icon->GetTransform().SetLocalAngles(glm::vec3(0));
    FNSound::Stop(GetObject());
    if (m_ResultChanged) FNFlurry::Count("CakeDesign_part2_apply_paste_brush");
}

}  // namespace game
