#include "beauty/spa/SpaCategoryButton.h"

#include "game/utilities/FNLoad.h"

namespace game {

Ref<SpaCategoryButton> SpaCategoryButton::Create(SpaCategory category, Transform* parent) {
    const auto button = FNLoad::Load<SpaCategoryButton>("spa_category", parent);
    if (button) button->m_Category = category;
    return button;
}

void SpaCategoryButton::Describe(Fields& fields) {
    FNScrollDragButton::Describe(fields);
    fields("m_Selected", m_Selected);
    fields("m_UnSelected", m_UnSelected);
    fields("m_icon", m_icon);
    fields("m_Background", m_Background);
    fields("m_FinishedObj", m_FinishedObj);
}

void SpaCategoryButton::OnCreate() {
    FNScrollDragButton::OnCreate();
    m_FinishedObj->SetActive(false);
}

void SpaCategoryButton::SetSelected() {
    InSelected = true;
    Show(m_Selected, SpaCategoryExtensions::GetSpriteName_Selected(m_Category));
}

void SpaCategoryButton::SetUnSeclected() {
    InSelected = false;
    Show(m_UnSelected, SpaCategoryExtensions::GetSpriteName_Normal(m_Category));
}

void SpaCategoryButton::Show(const std::shared_ptr<Sprite>& ground, const std::string& icon) {
    if (!m_Background) m_Background = GetComponent<Image>();
    m_Background->SetSprite(ground);
    FNLoad::SetSprite(*m_icon, icon, true);
}

void SpaCategoryButton::SetFinished() {
    m_FinishedObj->SetActive(true);
}

void SpaCategoryButton::OnButtonClick() {
    if (InSelected) return;
    FNScrollDragButton::OnButtonClick();
    onCategoryClick(*this);
}

}  // namespace game
