#pragma once

#include <memory>

#include "characters/FNCharacterControl.h"
#include "engine/ui/Image.h"
#include "game/ui/FNButton.h"
#include "wardrobe/dressup/DressSignals.h"

namespace game {

// One colour on the colour bar. It is hidden while the offered item doesn't come in it.
class DressColorButton : public FNButton {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;

    // Stands for the item in this button's colour.
    void Init(const FNDressItemData& item);
    void SetSelected();
    void SetUnSeclected();
    // Puts the item on somebody, in this colour.
    void AddDress(FNCharacterControl& character);
    const FNDressItemData& ItemData() const { return dressItemData; }
    // Whether there is something to put on.
    bool IsOffered() const;

    // The one that was marked last, on whichever bar.
    inline static Ref<DressColorButton> m_SelectedButton;

    Handler<DressColorButton&> onColorClick;

protected:
    void OnButtonClick() override;

private:
    void ShowColor();

    Ref<DressSceneChangeDress> dressChange;
    int colorIndex = 1;
    Ref<Image> m_ImageColor;
    // Colours without a picture are shown by the item itself, on a plain ground.
    Ref<Image> m_ImageItem;
    std::shared_ptr<Sprite> m_Plain;
    Ref<SceneObject> m_Selected;
    FNDressItemData dressItemData;
};

}  // namespace game
