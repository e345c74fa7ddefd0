#include "wardrobe/dressup/DressItemButton.h"

#include "engine/device/Console.h"
#include "engine/resource/Resources.h"
#include "game/utilities/FNLoad.h"

namespace game {

void DressItemButton::Describe(Fields& fields) {
    FNScrollDragButton::Describe(fields);
    fields("m_Selected", m_Selected);
    fields("m_icon", m_icon);
}

Ref<DressItemButton> DressItemButton::Create(Transform& parent) {
    return FNLoad::Load<DressItemButton>("dress_item", &parent);
}

void DressItemButton::LoadIconTemplates(const FNDressItemData& item) {
    m_ItemData = item;
    GetObject().SetName(item.GetDressItemName());
    const auto picture = Resources::Load<Sprite>(item.GetDressIconPath());
    if (!picture) Console::Error(item.GetDressIconPath() + " is null");
    if (!m_icon) return;
    m_icon->SetSprite(picture);
    m_icon->SetEnabled(picture != nullptr);
}

void DressItemButton::SetSelected(bool selected) {
    if (m_Selected) m_Selected->SetActive(selected);
}

void DressItemButton::OnButtonClick() {
    FNScrollDragButton::OnButtonClick();
    onDressItemClick(*this);
}

}  // namespace game
