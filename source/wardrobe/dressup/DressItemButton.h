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
    bool EnableSelcted() const override { return m_ItemData.itemIndex != 0; }
    const FNDressItemData& ItemData() const { return m_ItemData; }

    Handler<DressItemButton&> onDressItemClick;

protected:
    void OnButtonClick() override;

private:
    Ref<Image> m_behind, m_icon;
    FNDressItemData m_ItemData;
};

}  // namespace game
