/*
 * Keeps the choice single among buttons that don't know each other, by signals that carry the
 * sender. A tab announces itself only when chosen, and the others then give way; an item announces
 * both choosing and dropping, and the others of its category clear their mark. These replies send
 * no signal, which ends the exchange.
 */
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
    injector(OnClickSignal);
}

void VenueCategoryButton::AddListeners() {
    FNButton::AddListeners();
    OnClickSignal->AddListener(this, &VenueCategoryButton::OnClickSignalCallback);
    // The default tab's signal reaches only tabs that already listen; the later ones set their own
    // state here.
    SetselectState(VenueCategoryExtensions::IsDefaultSelect(category));
}

void VenueCategoryButton::SetselectState(bool selected) {
    mSelectState = selected;
    if (m_Select) m_Select->SetActive(selected);
    if (m_Unselect) m_Unselect->SetActive(!selected);
    if (selected) OnClickSignal->Dispatch(this);
}

void VenueCategoryButton::OnClickSignalCallback(VenueCategoryButton* button) {
    if (button != this && mSelectState) SetselectState(false);
}

void VenueCategoryButton::OnButtonClick() {
    // The chosen tab can't be clicked off, so one stays chosen.
    if (mSelectState) return;
    SetselectState(true);
    FNButton::OnButtonClick();
}

void VenueItemButton::Describe(Fields& fields) {
    FNButton::Describe(fields);
    fields("m_IconImage", m_IconImage);
    fields("m_Select", m_Select);
}

void VenueItemButton::Inject(Injector& injector) {
    FNButton::Inject(injector);
    injector(mItemClickSignal);
}

void VenueItemButton::AddListeners() {
    FNButton::AddListeners();
    mItemClickSignal->AddListener(this, &VenueItemButton::OnItemClickSignalCallback);
}

void VenueItemButton::Init(const VenueItemButtonData& data, bool selected) {
    itemData = data;
    if (m_IconImage)
        FNLoad::SetSprite(*m_IconImage,
                          VenueCategoryExtensions::UISpritePath(data.category, data.index), false);
    // Mark instead of Setselect, so filling the list sends no signal.
    Mark(selected);
}

void VenueItemButton::Setselect(bool selected) {
    Mark(selected);
    mItemClickSignal->Dispatch(this);
}

void VenueItemButton::Mark(bool selected) {
    Select = selected;
    if (m_Select) m_Select->SetActive(selected);
}

void VenueItemButton::OnItemClickSignalCallback(VenueItemButton* button) {
    // Choosing an arch leaves the chosen music alone.
    if (button != this && button->itemData.category == itemData.category) Mark(false);
}

void VenueItemButton::OnButtonClick() {
    // The click toggles, so the second tap of a double tap would undo the first.
    if (m_taps.IsSecond()) return;
    Setselect(!Select);
    FNButton::OnButtonClick();
}

}  // namespace game
