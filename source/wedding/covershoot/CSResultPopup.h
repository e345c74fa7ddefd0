#pragma once

#include <map>

#include "album/SaveImageCommand.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/popups/FNPopupView.h"
#include "game/progress/SceneNextButton.h"
#include "wedding/covershoot/CoverShootSignals.h"

namespace game {

// A card with one of the photos that were taken.
class CSResultItem : public FNButton {
public:
    void Describe(Fields& fields) override;
    CoverPhotoID PhotoID() const { return m_PhotoID; }
    void SetSprite(std::shared_ptr<Sprite> sprite) { m_Photo->SetSprite(std::move(sprite)); }
    void SetSelected(bool enable);

    Event<CSResultItem&> onPhotoClick;

protected:
    void OnButtonClick() override;

private:
    CoverPhotoID m_PhotoID = CoverPhotoID::CS_Cover_01;
    Ref<SceneObject> m_Selected, m_Normal;  // the frame for either state
    Ref<Image> m_Photo;
};

// The end of the cover shoot: the player chooses the best photo for the album, may save it, and
// goes on.
class CSResultPopup : public FNPopupView {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;

protected:
    void Init() override;
    void PlayStart() override;
    void OnButtonClick(FNButton& button) override;

private:
    void InitCard(CSResultItem& card);
    void OnPhotoClick(CSResultItem& item);
    void SaveWeddingBookImage();
    void SavePhoto();
    Routine showAppear();
    Routine showSelectEffect();

    Ref<SaveImageSignal> m_SavePhotoSingal;
    Ref<CSRestartSingal> m_RestartSingal;
    Ref<SceneObject> m_Character;
    Ref<SceneObject> mPeopleTalk;
    Ref<SceneNextButton> mBtnOk, m_SceneNext;
    Ref<SceneObject> mBtnSave;
    Ref<SceneObject> m_BtnClose;             // starts anew
    Ref<Transform> m_Root_Low, m_Root_High;  // the chosen card lies above the others
    std::map<CoverPhotoID, Ref<CSResultItem>> m_PhotoViewDict;
    Ref<CSResultItem> m_SelectedItem;
};

}  // namespace game
