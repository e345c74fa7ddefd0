#include "wardrobe/dressup/DressCategoryButton.h"

#include "game/utilities/FNLoad.h"

namespace game {

void DressCategoryButton::Describe(Fields& fields) {
    FNScrollDragButton::Describe(fields);
    fields("m_Selected", m_Selected);
    fields("m_UnSelected", m_UnSelected);
    fields("m_icon", m_icon);
}

Ref<DressCategoryButton> DressCategoryButton::Create(DressType sceneType, DressCategory category,
                                                     Transform& parent) {
    const auto button = FNLoad::Load<DressCategoryButton>("dress_category", &parent);
    if (button) button->InitInfo(sceneType, category);
    return button;
}

void DressCategoryButton::InitInfo(DressType sceneType, DressCategory category) {
    m_SceneType = sceneType;
    m_Category = category;
    GetObject().SetName(EnumText(category));
    SetUnSeclected();
}

void DressCategoryButton::SetSelected() {
    InSelected = true;
    Show(m_Selected, DressCategories::GetSpriteName_Selected(m_Category, m_SceneType));
}

void DressCategoryButton::SetUnSeclected() {
    InSelected = false;
    Show(m_UnSelected, DressCategories::GetSpriteName_Normal(m_Category, m_SceneType));
}

void DressCategoryButton::Show(const std::shared_ptr<Sprite>& background, const std::string& icon) {
    if (const auto image = GetComponent<Image>()) image->SetSprite(background);
    if (m_icon) FNLoad::SetSprite(*m_icon, icon, true);
}

void DressCategoryButton::OnButtonClick() {
    if (InSelected) return;
    FNScrollDragButton::OnButtonClick();
    onCategoryClick(*this);
}

}  // namespace game
