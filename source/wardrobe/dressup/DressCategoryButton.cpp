/*
 * Builds the buttons of the category bar and switches their look. Create loads one and InitInfo
 * gives it the scene and category by which its pictures are found. A tap is only reported through
 * onCategoryClick: the button doesn't mark itself, so the handler has to call SetSelected on it
 * and SetUnSeclected on the one before.
 */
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
    // Empty when nothing could be loaded, and the caller gets it like that.
    const auto button = FNLoad::Load<DressCategoryButton>("dress_category", &parent);
    if (button) button->InitInfo(sceneType, category);
    return button;
}

void DressCategoryButton::InitInfo(DressType sceneType, DressCategory category) {
    // Both must be set before SetUnSeclected, which looks up the picture by them.
    m_SceneType = sceneType;
    m_Category = category;
    GetObject().SetName(EnumText(category));
    SetUnSeclected();
}

void DressCategoryButton::SetSelected() {
    InSelected = true;
    SetBackground(m_Selected);
    if (m_icon)
        FNLoad::SetSprite(*m_icon, DressCategories::GetSpriteName_Selected(m_Category, m_SceneType),
                          true);
}

void DressCategoryButton::SetUnSeclected() {
    InSelected = false;
    SetBackground(m_UnSelected);
    if (m_icon)
        FNLoad::SetSprite(*m_icon, DressCategories::GetSpriteName_Normal(m_Category, m_SceneType),
                          true);
}

void DressCategoryButton::SetBackground(const std::shared_ptr<Sprite>& sprite) {
    if (!m_Background) m_Background = GetComponent<Image>();
    if (m_Background) m_Background->SetSprite(sprite);
}

void DressCategoryButton::OnButtonClick() {
    if (InSelected) return;
    FNScrollDragButton::OnButtonClick();
    onCategoryClick(*this);
}

}  // namespace game
