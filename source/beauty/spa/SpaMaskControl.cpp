/*
 * Counts the slices that lie on the eyes and steers the end of the mask from that number. Each
 * slice reports here when it has landed and when it has been taken off. With two on and the
 * cleanser finished, the stand goes down and a tray is brought, whose arrival frees the slices for
 * removal. When the count is back at zero, the tray leaves and the nozzle appears.
 */
#include "beauty/spa/SpaMaskControl.h"

#include "beauty/spa/GameSpaNozzleItemView.h"
#include "beauty/spa/SpaCharacterControl.h"
#include "beauty/spa/SpaData.h"
#include "beauty/spa/SpaPlantControl.h"
#include "game/scenes/GameMainController.h"
#include "game/ui/FNDragButton.h"

namespace game {

void SpaMaskControl::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("m_TrayTemplate", m_TrayTemplate);
}

void SpaMaskControl::OnFirstFrame() {
    m_PlantControl = GetComponentInParent<SpaPlantControl>();
    m_Cucumbers = GetComponentsInChildren<SpaPasteButton>();
    for (const auto& slice : m_Cucumbers) {
        slice->onPasteFinished = Handler<SpaPasteButton&>(this, &SpaMaskControl::OnPasted);
        slice->onRemoveFinished = Handler<SpaPasteButton&>(this, &SpaMaskControl::OnRemoved);
    }
}

void SpaMaskControl::OnDestroy() {
    if (m_Tray) m_Tray->GetObject().Destroy();
    // A slice that was pasted hangs from the stand's parent, no longer below this object, so it
    // would stay on the face if it were not destroyed here.
    for (const auto& slice : m_Cucumbers)
        if (slice) slice->GetObject().Destroy();
}

void SpaMaskControl::OnPasted(SpaPasteButton&) {
    ++m_Cucumbercount;
    CheckFaceFinished();
}

void SpaMaskControl::OnRemoved(SpaPasteButton&) {
    // With two slices on, the first removal leaves 1 and returns; the second leaves 0 and goes on
    // to the water.
    if (--m_Cucumbercount > 0) return;
    ShowNozzel();
    SpaData::CharacterControl()->SetEyeOpenEnable(true);
}

void SpaMaskControl::CheckFaceFinished() {
    // OnPasted covers a change of the count; whoever finishes the cleanser has to call this as
    // well. The flag keeps a later call from bringing a second tray.
    if (!SpaData::Instance().IsCleaserFinished() || m_Cucumbercount < 2 || m_finisehd) return;
    m_finisehd = true;
    FNDragButton::Clear();
    GameMainController::Instance()->SetTouchEnable(true);
    m_PlantControl->Hide(SpaCategory::Mask);
    // The tray gets the stand's parent, because as a child of the stand it would sink with it.
    m_Tray = SpaTrayView::Create(m_TrayTemplate, m_PlantControl->GetTransform().GetParent());
    if (m_Tray) m_Tray->Show(Handler<>(this, &SpaMaskControl::OfferTray));
}

void SpaMaskControl::OfferTray() {
    // Slice i gets slot i, in the order in which the slices were found, whichever eye it is on.
    for (std::size_t i = 0; i < m_Cucumbers.size(); ++i)
        m_Cucumbers[i]->StartRemoving(m_Tray->GetIconPosTrans(i));
}

void SpaMaskControl::ShowNozzel() {
    if (m_Tray) m_Tray->Leave(Handler<>(this, [this] { m_Tray->GetObject().Destroy(); }));
    m_PlantControl->Nozzle()->Show();
}

}  // namespace game
