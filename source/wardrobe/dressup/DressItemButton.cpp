/*
 * Fills a list entry with the pictures of one item and reports taps on it together with the item.
 * LoadIconTemplates is the full setup, while SetIconImage changes only the item and its icon.
 */
#include "wardrobe/dressup/DressItemButton.h"

#include "game/utilities/FNLoad.h"

namespace game {

void DressItemButton::Describe(Fields& fields) {
    DressDragButton::Describe(fields);
    fields("m_behind", m_behind);
    fields("m_icon", m_icon);
}

Ref<DressItemButton> DressItemButton::Create(Transform& parent) {
    return FNLoad::Load<DressItemButton>("dress_item", &parent);
}

void DressItemButton::LoadIconTemplates(const FNDressItemData& item) {
    GetObject().SetName(item.GetDressItemName());
    // Emptied first, so that a button which is filled again does not keep the hair background of
    // its former item.
    ShowPicture(m_behind, "");
    if (item.scene == DressType::Bridgeroom && item.category == DressCategory::Hair)
        LoadBridegroomHairBg();
    SetIconImage(item);
}

void DressItemButton::LoadBridegroomHairBg() {
    ShowPicture(m_behind, "UI/bridegroom/hair/DUICON_bridegroom_hair_bg");
}

void DressItemButton::SetIconImage(const FNDressItemData& item) {
    m_ItemData = item;
    ShowPicture(m_icon, item.GetDressIconPath());
}

void DressItemButton::OnButtonClick() {
    DressDragButton::OnButtonClick();
    onDressItemClick(*this);
}

}  // namespace game
