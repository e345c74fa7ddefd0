/*
 * Joins two roles in one button: an entry of a draggable list that opens a category, and an item
 * of the game that others can ask for its id and place. Both depend on whether the category is
 * open.
 */
#pragma once

#include <memory>

#include "engine/ui/Image.h"
#include "game/lists/FNScrollDragButton.h"
#include "game/ui/IGameItem.h"
#include "wardrobe/dressup/DressCategories.h"

namespace game {

// Opens the list of a category.
class DressCategoryButton : public FNScrollDragButton, public IGameItem {
public:
    void Describe(Fields& fields) override;

    static Ref<DressCategoryButton> Create(DressType sceneType, DressCategory category,
                                           Transform& parent);
    void InitInfo(DressType sceneType, DressCategory category);
    void SetSelected();
    void SetUnSeclected();
    void SetBackground(const std::shared_ptr<Sprite>& sprite);
    DressCategory Category() const { return m_Category; }
    // None while the category is open, when a tap does nothing either.
    GameItemID ItemID() const override {
        return InSelected ? GameItemID::None : SceneItem(m_Category);
    }
    Transform& ItemTrans() const override { return m_icon->GetTransform(); }

    Handler<DressCategoryButton&> onCategoryClick;

protected:
    // The one that is open already does nothing.
    void OnButtonClick() override;

private:
    DressCategory m_Category = DressCategory::None;
    std::shared_ptr<Sprite> m_Selected, m_UnSelected;
    // m_icon is among the described fields; m_Background is found on the button itself when first
    // needed.
    Ref<Image> m_icon, m_Background;
    DressType m_SceneType = DressType::Bridge;
    // Changed by SetSelected and SetUnSeclected alone.
    bool InSelected = false;
};

}  // namespace game
