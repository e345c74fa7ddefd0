/*
 * Declares the two buttons of the face screen. They carry the category, and an item button its
 * option as well, so a click handler can read the choice from the button it is given.
 */
#pragma once

#include "engine/ui/Image.h"
#include "game/ui/FNButton.h"
#include "wardrobe/facemorph/FaceMorphType.h"

namespace game {

// Opens the options for one part of the face.
class FaceMorphCategoryButton : public FNButton {
public:
    void Describe(Fields& fields) override;
    void OnCreate() override;
    FaceMorphType Category() const { return m_Category; }
    // Changes the look and the flag without raising a click.
    void SetSelected(bool selected);

protected:
    void OnButtonClick() override;

private:
    FaceMorphType m_Category = FaceMorphType::a_Color;
    Ref<SceneObject> m_SelectedGround, m_Ground;
    Ref<Image> m_SelectedIcon, m_Icon;
    bool m_isSelected = false;
};

// One option for a part of the face.
class FaceMorphItemButton : public FNButton {
public:
    void Describe(Fields& fields) override;
    // Needed before the button is of use: until then its option is 0, outside the 1 to 6 on offer.
    void Show(FaceMorphType category, int option);
    FaceMorphType Category() const { return m_Category; }
    int Option() const { return m_Option; }
    void SetSelected(bool selected);

protected:
    void OnButtonClick() override;

private:
    FaceMorphType m_Category = FaceMorphType::a_Color;
    int m_Option = 0;
    Ref<Image> m_Icon;
    Ref<SceneObject> m_SelectionMark;
    bool m_isSelected = false;
};

}  // namespace game
