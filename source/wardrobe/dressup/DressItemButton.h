#pragma once

#include "game/data/FNDressItemData.h"
#include "wardrobe/dressup/DressDragButton.h"

namespace game {

// Something to wear, in the list of its category.
class DressItemButton : public DressDragButton {
public:
    void Describe(Fields& fields) override;

    static Ref<DressItemButton> Create(Transform& parent);
    void LoadIconTemplates(const FNDressItemData& item);
    // The groom's hair is shown on a head.
    void LoadBridegroomHairBg();
    void SetIconImage(const FNDressItemData& item);
    bool EnableSelcted() const override { return Index() != 0; }
    const FNDressItemData& ItemData() const { return m_ItemData; }
    int Index() const { return m_ItemData.itemIndex; }
    DressCategory Category() const { return m_ItemData.category; }

    Handler<DressItemButton&> onDressItemClick;

protected:
    void OnButtonClick() override;

private:
    Ref<Image> m_behind, m_icon;
    FNDressItemData m_ItemData;
};

}  // namespace game
