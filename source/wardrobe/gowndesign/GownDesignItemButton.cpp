/*
 * Builds the studio's item buttons, which keep the item that a tap puts on and show a picture for
 * it. Create loads the button and hands the item to InitInfo; corsages override that to picture a
 * different number from the one they keep.
 */
#include "wardrobe/gowndesign/GownDesignItemButton.h"

#include "game/utilities/FNLoad.h"

namespace game {

void GownDesignItemButton::Describe(Fields& fields) {
    DressDragButton::Describe(fields);
    fields("m_Icon", m_Icon);
}

Ref<GownDesignItemButton> GownDesignItemButton::Create(Transform& parent,
                                                       const FNDressItemData& item) {
    const auto button = FNLoad::Load<GownDesignItemButton>("gowndesign_item", &parent);
    if (button) button->InitInfo(item);
    return button;
}

void GownDesignItemButton::InitInfo(const FNDressItemData& item) {
    m_ItemData = item;
    Show(item);
}

void GownDesignItemButton::Show(const FNDressItemData& pictured) {
    GetObject().SetName(pictured.GetDressItemName());
    ShowPicture(m_Icon, pictured.GetDressIconPath());
}

void GownDesignItemButton::OnButtonClick() {
    DressDragButton::OnButtonClick();
    onDressItemClick(*this);
}

Ref<GownDesignCorsageButton> GownDesignCorsageButton::Create(Transform& parent,
                                                             const FNDressItemData& item) {
    const auto button = FNLoad::Load<GownDesignCorsageButton>("gowndesign_corsage", &parent);
    if (button) button->InitInfo(item);
    return button;
}

void GownDesignCorsageButton::InitInfo(const FNDressItemData& item) {
    m_ItemData = item;
    // Only the copy is cut down to its design: item 302 stays whole in m_ItemData for wearing,
    // while 302 / 100 = 3 picks the name and icon.
    FNDressItemData design = item;
    design.itemIndex /= 100;
    Show(design);
}

}  // namespace game
