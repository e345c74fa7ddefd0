#pragma once

#include <memory>

#include "characters/FNCharacterManager.h"
#include "engine/ui/Image.h"
#include "game/lists/FNScrollDragButton.h"
#include "game/ui/FNButton.h"
#include "wardrobe/gowns/GownDesignDressData.h"

namespace game {

// A gown of the player's own, in the bride's list. The chosen one can be thrown away.
class DressPlayerItemButton : public FNScrollDragButton {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;
    void OnFirstFrame() override;

    static Ref<DressPlayerItemButton> Create(Transform& parent);
    void LoadIconTemplates(const GownDesignDressData& gown, int place,
                           std::shared_ptr<Sprite> picture);
    // As large as the cell allows without distortion.
    static glm::vec2 FitIcon(const glm::vec2& size);
    void SetSelected(bool selected = true);
    void SetUnSelected() { SetSelected(false); }
    const GownDesignDressData& Gown() const { return dressData; }

    Handler<DressPlayerItemButton&> onDressItemClick;

protected:
    void OnButtonClick() override;

private:
    void OnDelete(FNButton& button);

    Ref<FNCharacterManager> m_CharacterMgr;
    GownDesignDressData dressData;
    Ref<SceneObject> m_Selected;
    Ref<Image> m_icon;
    Ref<FNButton> m_DeleteButton;
};

}  // namespace game
