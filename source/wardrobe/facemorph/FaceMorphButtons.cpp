/*
 * Shows the buttons for the parts of the face and for their options, and keeps their marks in step
 * with a selected flag. A tap on a selected button ends here; any other tap marks the button and
 * goes on to FNButton. Clearing the mark of the other buttons is left to whoever handles the
 * click.
 */
#include "wardrobe/facemorph/FaceMorphButtons.h"

#include "game/utilities/FNLoad.h"

namespace game {

void FaceMorphCategoryButton::Describe(Fields& fields) {
    FNButton::Describe(fields);
    fields("m_Category", m_Category);
    fields("m_SelectedGround", m_SelectedGround);
    fields("m_Ground", m_Ground);
    fields("m_SelectedIcon", m_SelectedIcon);
    fields("m_Icon", m_Icon);
}

// The pictures depend on m_Category, so that field has to be filled in before this runs.
void FaceMorphCategoryButton::OnCreate() {
    FNButton::OnCreate();
    if (m_Icon)
        FNLoad::SetSprite(*m_Icon, MorphTypeExtensions::CategorySpritePath(m_Category, false),
                          true);
    if (m_SelectedIcon)
        FNLoad::SetSprite(*m_SelectedIcon,
                          MorphTypeExtensions::CategorySpritePath(m_Category, true), true);
    // Brings both grounds in line with the flag, whatever state they were set up in.
    SetSelected(false);
}

void FaceMorphCategoryButton::SetSelected(bool selected) {
    m_isSelected = selected;
    if (m_SelectedGround) m_SelectedGround->SetActive(selected);
    if (m_Ground) m_Ground->SetActive(!selected);
}

void FaceMorphCategoryButton::OnButtonClick() {
    if (m_isSelected) return;
    SetSelected(true);
    FNButton::OnButtonClick();
}

void FaceMorphItemButton::Describe(Fields& fields) {
    FNButton::Describe(fields);
    fields("m_Icon", m_Icon);
    fields("m_SelectionMark", m_SelectionMark);
}

// The mark comes from the choices in memory, so the category's record has to be read before this
// call.
void FaceMorphItemButton::Show(FaceMorphType category, int option) {
    m_Category = category;
    m_Option = option;
    if (m_Icon)
        FNLoad::SetSprite(*m_Icon, MorphTypeExtensions::ItemSpritePath(category, option), true);
    SetSelected(MorphTypeExtensions::GetItemSelectStatus(category, option));
}

void FaceMorphItemButton::SetSelected(bool selected) {
    m_isSelected = selected;
    if (m_SelectionMark) m_SelectionMark->SetActive(selected);
}

void FaceMorphItemButton::OnButtonClick() {
    if (m_isSelected) return;
    // Marked before the click is passed on, so a handler that sets the marks afterwards has the
    // last word.
    SetSelected(true);
    FNButton::OnButtonClick();
}

}  // namespace game
