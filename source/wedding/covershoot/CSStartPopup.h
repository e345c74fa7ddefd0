#pragma once

#include "game/popups/FNPopupView.h"
#include "game/ui/FNButton.h"
#include "wedding/covershoot/CoverShootSignals.h"

namespace game {

// A card with one of the designs for the cover.
class CSStartItem : public FNButton {
public:
    void Describe(Fields& fields) override;
    CoverPhotoID PhotoID() const { return m_PhotoID; }

    Event<CSStartItem&> onPhotoClick;

protected:
    void OnButtonClick() override;

private:
    CoverPhotoID m_PhotoID = CoverPhotoID::CS_Cover_01;
};

// The beginning of the cover shoot: the designs come down, and the player takes one.
class CSStartPopup : public FNPopupView {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;

protected:
    void Init() override;
    void PlayStart() override;
    void OnButtonClick(FNButton& button) override;

private:
    void OnPhotoClick(CSStartItem& item);
    Routine showAppear();
    Routine MyDelayClose();

    Ref<CSStartSelectedSingal> m_SelectedSingal;
    Ref<SceneObject> m_CoverBG_01, m_CoverBG_02, m_CoverBG_03;
    Ref<SceneObject> m_Talk;
    Ref<SceneObject> m_Bottom;
};

}  // namespace game
