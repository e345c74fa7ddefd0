/*
 * Makes a category tab show whether it is open: its background and icon change together, and a tap
 * on a closed tab is passed to onCategoryClick. The tab doesn't select itself; whoever handles the
 * click calls SetSelected on it and SetUnSeclected on the previous one.
 */
#include "wardrobe/gowndesign/GownDesignCategoryButton.h"

#include "game/utilities/FNLoad.h"

namespace game {

void GownDesignCategoryButton::Describe(Fields& fields) {
    FNScrollDragButton::Describe(fields);
    fields("m_Selected", m_Selected);
    fields("m_UnSelected", m_UnSelected);
    fields("m_Icon", m_Icon);
    fields("OkImage", OkImage);
}

Ref<GownDesignCategoryButton> GownDesignCategoryButton::Create(DressCategory category,
                                                               Transform& parent) {
    const auto button = FNLoad::Load<GownDesignCategoryButton>("gowndesign_category", &parent);
    if (button) button->InitInfo(category);
    return button;
}

// The category is stored first, since SetUnSeclected builds the icon's path from it.
void GownDesignCategoryButton::InitInfo(DressCategory category) {
    m_DressType = category;
    GetObject().SetName(EnumText(category));
    SetUnSeclected();
}

void GownDesignCategoryButton::SetSelected() {
    InSelected = true;
    Show(m_Selected, "_selected");
}

void GownDesignCategoryButton::SetUnSeclected() {
    InSelected = false;
    Show(m_UnSelected, "");
}

void GownDesignCategoryButton::ShowTick(bool show) {
    if (OkImage) OkImage->SetActive(show);
}

// Both looks share one icon folder: the category's word alone is the plain icon, and the word with
// _selected is the open one.
void GownDesignCategoryButton::Show(const std::shared_ptr<Sprite>& background,
                                    const std::string& iconEnding) {
    if (const auto image = GetComponent<Image>()) image->SetSprite(background);
    const std::string word = DressCategoryTypeExtensions::GetWord(m_DressType);
    if (m_Icon) FNLoad::SetSprite(*m_Icon, "gowndesign_category_icon/" + word + iconEnding, true);
}

void GownDesignCategoryButton::OnButtonClick() {
    if (InSelected) return;
    FNScrollDragButton::OnButtonClick();
    onCategoryClick(*this);
}

}  // namespace game
