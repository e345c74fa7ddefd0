#include "wardrobe/dressup/DressItemButton.h"

#include "engine/device/Console.h"
#include "engine/resource/Resources.h"
#include "game/utilities/FNLoad.h"

namespace game {
namespace {

void Show(const Ref<Image>& image, const std::string& path) {
    const auto picture = path.empty() ? nullptr : Resources::Load<Sprite>(path);
    if (!picture && !path.empty()) Console::Error(path + " is null");
    if (!image) return;
    image->SetSprite(picture);
    image->SetEnabled(picture != nullptr);
}

}  // namespace

void DressItemButton::Describe(Fields& fields) {
    DressDragButton::Describe(fields);
    fields("m_behind", m_behind);
    fields("m_icon", m_icon);
}

Ref<DressItemButton> DressItemButton::Create(Transform& parent) {
    return FNLoad::Load<DressItemButton>("dress_item", &parent);
}

void DressItemButton::LoadIconTemplates(const FNDressItemData& item) {
    m_ItemData = item;
    GetObject().SetName(item.GetDressItemName());
    // The groom's hair is shown on a head.
    const bool onHead = item.scene == DressType::Bridgeroom && item.category == DressCategory::Hair;
    Show(m_behind, onHead ? "UI/bridegroom/hair/DUICON_bridegroom_hair_bg" : "");
    Show(m_icon, item.GetDressIconPath());
}

void DressItemButton::OnButtonClick() {
    DressDragButton::OnButtonClick();
    onDressItemClick(*this);
}

}  // namespace game
