/*
 * Runs one button of the colour bar. Init takes a copy of the item, puts the button's own colour
 * into it and shows the button if that colour is offered. A tap goes to onColorClick, whose
 * handler then marks the button and calls AddDress. The mark is shared by all bars through a
 * static reference, so marking one button clears the one before.
 */
#include "wardrobe/dressup/DressColorButton.h"

#include "engine/ioc/Injector.h"
#include "engine/resource/Resources.h"
#include "game/data/GameData.h"
#include "game/utilities/FNLoad.h"
#include "wardrobe/dressup/DressCategories.h"

namespace game {

void DressColorButton::Describe(Fields& fields) {
    FNButton::Describe(fields);
    fields("colorIndex", colorIndex);
    fields("m_ImageColor", m_ImageColor);
    fields("m_ImageItem", m_ImageItem);
    fields("m_Plain", m_Plain);
    fields("m_Selected", m_Selected);
}

void DressColorButton::Inject(Injector& injector) {
    FNButton::Inject(injector);
    injector(dressChange);
}

// A bride's Dress has 5 colours, so button 5 shows for it but not for her Veil, which has 4. For
// Jewelry, with 1, none shows.
bool DressColorButton::IsOffered() const {
    const int colors = DressCategories::GetColorCount(dressItemData.scene, dressItemData.category);
    // With one colour there is nothing to choose.
    return dressItemData.itemIndex > 0 && colors > 1 && colorIndex <= colors;
}

void DressColorButton::Init(const FNDressItemData& item) {
    dressItemData = item;
    dressItemData.colorIndex = colorIndex;
    GetObject().SetActive(IsOffered());
    if (!IsOffered()) return SetUnSeclected();
    ShowColor();
    // Compared with the item as it came, for the copy holds this button's colour by now and would
    // match every time.
    if (item.colorIndex == colorIndex) SetSelected();
}

void DressColorButton::ShowColor() {
    if (!m_ImageColor || !m_ImageItem) return;
    const GameData& data = GameData::Instance();
    const bool isNamed = data.GetDressColorType(dressItemData, colorIndex) != FNColorType::None;
    m_ImageItem->GetObject().SetActive(!isNamed);
    if (isNamed)
        return FNLoad::SetSprite(*m_ImageColor,
                                 data.ChangeColorBtnSpriteName(dressItemData, colorIndex), true);
    m_ImageColor->SetSprite(m_Plain);
    // The copy carries this button's colour, so the icon is asked for in that colour.
    m_ImageItem->SetSprite(Resources::Load<Sprite>(dressItemData.GetDressIconPath()));
}

void DressColorButton::SetSelected() {
    if (m_SelectedButton && m_SelectedButton != this) m_SelectedButton->SetUnSeclected();
    m_SelectedButton = this;
    if (m_Selected) m_Selected->SetActive(true);
}

// Hides the mark only: m_SelectedButton goes on pointing here until another button is marked.
void DressColorButton::SetUnSeclected() {
    if (m_Selected) m_Selected->SetActive(false);
}

void DressColorButton::AddDress(FNCharacterControl& character) {
    dressChange->Dispatch(dressItemData.category);
    character.Dress()->AddDress(dressItemData);
}

void DressColorButton::OnButtonClick() {
    FNButton::OnButtonClick();
    onColorClick(*this);
}

}  // namespace game
