#pragma once

#include "engine/ui/Image.h"
#include "game/data/FNDressItemData.h"
#include "game/lists/FNScrollDragButton.h"

namespace game {

// Something to wear, in the list of its category.
class DressItemButton : public FNScrollDragButton {
public:
    void Describe(Fields& fields) override;

    static Ref<DressItemButton> Create(Transform& parent);
    void LoadIconTemplates(const FNDressItemData& item);
    void SetSelected(bool selected = true);
    const FNDressItemData& ItemData() const { return m_ItemData; }

    Handler<DressItemButton&> onDressItemClick;

protected:
    void OnButtonClick() override;

private:
    Ref<SceneObject> m_Selected;
    Ref<Image> m_behind, m_icon;
    FNDressItemData m_ItemData;
};

}  // namespace game
