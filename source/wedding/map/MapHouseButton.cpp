/*
 * Ties a button to one scene id and tints its picture; the flag set by SetscenceUnClick is only
 * stored and reported, and holds back no tap here.
 */
#include "wedding/map/MapHouseButton.h"

#include "engine/ioc/Injector.h"
#include "engine/ui/Image.h"
#include "game/scenes/GameMainController.h"

namespace game {

void MapHouseButton::Describe(Fields& fields) {
    FNButton::Describe(fields);
    fields("m_SceneID", m_SceneID);
}

void MapHouseButton::Inject(Injector& injector) {
    FNButton::Inject(injector);
    injector(m_MianCtrl);
}

void MapHouseButton::AddListeners() {
    FNButton::AddListeners();
    mHouseImage = GetComponent<Image>();
    if (mHouseImage) mHouseImage->SetColor(normalColor);
}

void MapHouseButton::SetscenceUnClick(bool unClick) {
    mScenceUnClick = unClick;
    // Without an Image on the same object only the flag changes.
    if (mHouseImage) mHouseImage->SetColor(unClick ? maskColor : normalColor);
}

}  // namespace game
