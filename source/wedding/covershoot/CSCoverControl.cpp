/*
 * Reacts to two signals: a selection loads the design's frame and backdrop, and the show signal
 * lays the frame over the picture and hides m_Nomal_Bg until it is switched off again. The
 * selection has to come first, since an overlay without a sprite stays hidden.
 */
#include "wedding/covershoot/CSCoverControl.h"

#include "engine/ioc/Injector.h"

namespace game {

void CSCoverControl::Describe(Fields& fields) {
    GameView::Describe(fields);
    fields("m_PhotoCoverArray", m_PhotoCoverArray);
    fields("m_BackdropArray", m_BackdropArray);
    fields("m_Nomal_Bg", m_Nomal_Bg);
    fields("m_SelectedCover", m_SelectedCover);
    fields("m_BgMeshRenderer", m_BgMeshRenderer);
}

void CSCoverControl::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(m_CoverShowSingal);
    injector(m_SelectedSingal);
}

void CSCoverControl::AddListeners() {
    GameView::AddListeners();
    m_CoverShowSingal->AddListener(this, &CSCoverControl::SetCoverEnable);
    m_SelectedSingal->AddListener(this, &CSCoverControl::SetPhotoCover);
}

void CSCoverControl::SetCoverEnable(bool enable) {
    // Whoever closed the choice has no design: an empty image would hide the couple.
    m_SelectedCover->GetObject().SetActive(enable && m_SelectedCover->GetSprite());
    m_Nomal_Bg->SetActive(!enable);
}

void CSCoverControl::SetPhotoCover(CoverPhotoID id) {
    // The enum's values 0 to 2 are the indices of both arrays, so CS_Cover_03 takes the last entry
    // of each.
    const auto index = static_cast<std::size_t>(id);
    m_SelectedCover->SetSprite(m_PhotoCoverArray[index]);
    m_BgMeshRenderer->GetMaterial()->SetTexture(m_BackdropArray[index]);
}

}  // namespace game
