/*
 * Builds a category button from its prefab, fills it from the category's data and passes clicks on
 * to whoever set onCategoryClick. The button never selects itself: its look changes only through
 * SetSelected.
 */
#include "beauty/makeup/MakeupCategoryButton.h"

#include <filesystem>

#include "game/utilities/FNLoad.h"

namespace game {

void MakeupCategoryButton::Describe(Fields& fields) {
    FNScrollDragButton::Describe(fields);
    fields("m_Icon", m_Icon);
    fields("m_IconSelected", m_IconSelected);
    fields("m_Bg", m_Bg);
    fields("m_BgSprite", m_BgSprite);
    fields("m_BgSpriteSelected", m_BgSpriteSelected);
}

Ref<MakeupCategoryButton> MakeupCategoryButton::Create(MakeupCategoryTypeData& category,
                                                       Transform& parent) {
    const auto button = FNLoad::Load<MakeupCategoryButton>("makeup_category", &parent);
    // If loading gives nothing, the caller gets that empty reference and must check it.
    if (button) button->InitInfo(category);
    return button;
}

void MakeupCategoryButton::InitInfo(MakeupCategoryTypeData& category) {
    m_Data = &category;
    // The object is named after the icon file, extension included: "a/b.png" gives "b.png".
    GetObject().SetName(std::filesystem::path(category.iconPath).filename().string());
    FNLoad::SetSprite(*m_Icon, category.iconPath, true);
    FNLoad::SetSprite(*m_IconSelected, category.iconSelectedPath, true);
    // Brings both icons and the background into one definite state.
    SetSelected(false);
}

void MakeupCategoryButton::SetSelected(bool selected) {
    m_Icon->GetObject().SetActive(!selected);
    m_IconSelected->GetObject().SetActive(selected);
    m_Bg->SetSprite(selected ? m_BgSpriteSelected : m_BgSprite);
}

void MakeupCategoryButton::OnButtonClick() {
    FNScrollDragButton::OnButtonClick();
    onCategoryClick(*this);
}

}  // namespace game
