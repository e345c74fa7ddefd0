/*
 * Flashes the white image under the interface camera from full opacity to nothing within 0.2
 * seconds, and keeps it clear from the first frame until then.
 */
#include "wedding/ceremony/WeddingCurtainControl.h"

#include "game/scenes/GameMainController.h"
#include "game/utilities/FNAction.h"
#include "game/utilities/FNTool.h"

namespace game {

void WeddingCurtainControl::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("m_Curtain", m_Curtain);
}

void WeddingCurtainControl::OnFirstFrame() {
    FNTool::SetImageOpacity(m_Curtain.Get(), 0);
}

Routine WeddingCurtainControl::Play() {
    const Ref<Camera> camera = GameMainController::UICamera();
    const Ref<WeddingCurtainControl> curtain =
        camera ? camera->GetComponentInChildren<WeddingCurtainControl>() : nullptr;
    // Without a camera, curtain or image the routine ends at once, so whoever waits for it simply
    // goes on.
    if (!curtain || !curtain->m_Curtain) co_return;
    curtain->m_Curtain->SetColor({1, 1, 1, 1});
    Routine fading = FNAction::MoveImageAlpha(curtain->m_Curtain, 0, 0.2f);
    co_yield fading;
}

}  // namespace game
