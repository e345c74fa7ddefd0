#pragma once

#include <memory>

#include "characters/FNCharacterManager.h"
#include "game/ui/FNButton.h"
#include "wardrobe/dressup/DressDragButton.h"
#include "wardrobe/gowns/GownDesignDressData.h"

namespace game {

// A gown of the player's own, in the bride's list. The chosen one can be thrown away.
class DressPlayerItemButton : public DressDragButton {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;
    void OnFirstFrame() override;

    static Ref<DressPlayerItemButton> Create(Transform& parent);
    void LoadIconTemplates(const GownDesignDressData& gown, int place,
                           std::shared_ptr<Sprite> picture);
    // As large as the cell allows without distortion.
    static glm::vec2 FitIcon(const glm::vec2& size);
    // Lets an image show a picture that has come from elsewhere; nothing without one.
    static void ProcessImageDownloadFinished(std::shared_ptr<Texture> texture, Image& image);
    void SetSelected(bool selected = true) override;
    bool EnableSelcted() const override { return index != 0; }
    const GownDesignDressData& Gown() const { return dressData; }

    Handler<DressPlayerItemButton&> onDressItemClick;

protected:
    void OnButtonClick() override;

private:
    void OnDelete(FNButton& button);

    Ref<FNCharacterManager> m_CharacterMgr;
    GownDesignDressData dressData;
    int index = 0;  // its place among the gowns, from 1 on
    Ref<Image> m_icon;
    Ref<FNButton> m_DeleteButton;
};

}  // namespace game
