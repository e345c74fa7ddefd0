#include "wedding/ceremony/VenueButtons.h"

#include "engine/ioc/Injector.h"
#include "engine/ui/Image.h"
#include "game/utilities/FNLoad.h"

namespace game {

void VenueCategoryButton::Describe(Fields& fields) {
    FNButton::Describe(fields);
    fields("category", category);
    fields("m_Select", m_Select);
    fields("m_Unselect", m_Unselect);
}

void VenueCategoryButton::Inject(Injector& injector) {
    FNButton::Inject(injector);
    injector(m_signal);
}

void VenueCategoryButton::AddListeners() {
    FNButton::AddListeners();
    m_signal->AddListener(this, &VenueCategoryButton::OnOtherSelected);
    Select(VenueCategoryExtensions::IsDefaultSelect(category));
}

void VenueCategoryButton::Select(bool selected) {
    m_isSelected = selected;
    if (m_Select) m_Select->SetActive(selected);
    if (m_Unselect) m_Unselect->SetActive(!selected);
    if (selected) m_signal->Dispatch(this);
}

void VenueCategoryButton::OnOtherSelected(VenueCategoryButton* button) {
    if (button != this && m_isSelected) Select(false);
}

void VenueCategoryButton::OnButtonClick() {
    if (m_isSelected) return;
    Select(true);
    FNButton::OnButtonClick();
}

void VenueItemButton::Describe(Fields& fields) {
    FNButton::Describe(fields);
    fields("m_IconImage", m_IconImage);
    fields("m_Select", m_Select);
}

void VenueItemButton::Inject(Injector& injector) {
    FNButton::Inject(injector);
    injector(m_signal);
}

void VenueItemButton::AddListeners() {
    FNButton::AddListeners();
    m_signal->AddListener(this, &VenueItemButton::OnOtherClicked);
}

void VenueItemButton::Init(const VenueItemButtonData& data, bool selected) {
    m_data = data;
    if (m_IconImage)
        FNLoad::SetSprite(*m_IconImage,
                          VenueCategoryExtensions::UISpritePath(data.category, data.index), false);
    Mark(selected);
}

void VenueItemButton::Mark(bool selected) {
    m_isSelected = selected;
    if (m_Select) m_Select->SetActive(selected);
}

void VenueItemButton::OnOtherClicked(VenueItemButton* button) {
    if (button != this && button->m_data.category == m_data.category) Mark(false);
}

void VenueItemButton::OnButtonClick() {
    Mark(!m_isSelected);
    m_signal->Dispatch(this);
    FNButton::OnButtonClick();
}

}  // namespace game
