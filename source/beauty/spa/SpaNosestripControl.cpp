/*
 * Leads the nose step from the blinking guide to the signal for the next step. When the strip has
 * landed, OnDragEnd lowers the stand and calls the tray, and the tray's arrival lets the strip be
 * pulled off. When the strip lies in the tray, OnDragEnd runs again and sends the tray away, with
 * the next step's signal as its handler. The signal that the step is done goes out earlier, at the
 * moment of pulling.
 */
#include "beauty/spa/SpaNosestripControl.h"

#include "beauty/spa/SpaData.h"
#include "beauty/spa/SpaPlantControl.h"
#include "engine/ioc/Injector.h"

namespace game {

void SpaNosestripControl::Describe(Fields& fields) {
    GameView::Describe(fields);
    fields("m_TrayTemplate", m_TrayTemplate);
    fields("m_Guide", m_Guide);
}

void SpaNosestripControl::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(m_NextSingal);
    injector(m_DoneSignal);
}

void SpaNosestripControl::OnFirstFrame() {
    GameView::OnFirstFrame();
    buttons = GetComponentsInChildren<SpaNosestripButton>();
    for (const auto& strip : buttons) {
        strip->OnDragEnd =
            Handler<SpaNosestripButton&, bool>(this, &SpaNosestripControl::OnDragEnd);
        // It counts as soon as it is off, wherever the player goes on meanwhile.
        strip->OnPulledOff =
            Handler<>(this, [this] { m_DoneSignal->Dispatch(SpaCategory::Nosestrip); });
    }
    m_guiding = StartRoutine(ShowGuide());
    m_PlantControl = GetComponentInParent<SpaPlantControl>();
}

void SpaNosestripControl::OnDestroy() {
    if (m_Tray) m_Tray->GetObject().Destroy();
    // A strip that was pressed on hangs from the stand's parent and would outlive this object.
    for (const auto& strip : buttons)
        if (strip) strip->GetObject().Destroy();
    GameView::OnDestroy();
}

Routine SpaNosestripControl::ShowGuide() {
    for (;;) {
        // Turns round whatever state it finds, so the guide is half a second on and half a second
        // off.
        m_Guide->SetActive(!m_Guide->IsActiveSelf());
        co_yield Seconds(0.5);
    }
}

void SpaNosestripControl::StopsGuide() {
    // The routine has to stop before the guide is hidden, or its next turn would show it again.
    StopRoutine(m_guiding);
    m_Guide->SetActive(false);
}

void SpaNosestripControl::OnDragEnd(SpaNosestripButton& strip, bool pressedOn) {
    if (pressedOn) {
        // This only lowers the stand. SwitchPlant returns before it destroys the tools, so that
        // this control can still serve the tray and the second drag.
        m_PlantControl->Hide(SpaCategory::Nosestrip);
        m_Tray = SpaTrayView::Create(m_TrayTemplate, m_PlantControl->GetTransform().GetParent());
        if (m_Tray)
            m_Tray->Show(Handler<>(this, [this, one = Ref<SpaNosestripButton>(&strip)] {
                // The strip may be gone by the time the tray has come, hence the Ref that is
                // tested here.
                if (one) one->StartRemoving(m_Tray->GetIconPosTrans(0));
            }));
    } else if (m_Tray) {
        m_Tray->Leave(Handler<>(this, [this] { m_NextSingal->Dispatch(SpaCategory::Nosestrip); }));
    }
    // Reached after both flights: once with the strip on the nose, and once more with it in the
    // tray.
    SpaData::CharacterControl()->EraseTextures(SpaCategory::Nosestrip);
    StopsGuide();
}

}  // namespace game
