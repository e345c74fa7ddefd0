#pragma once

#include <memory>

#include "engine/ui/Image.h"
#include "game/data/FNDressItemData.h"
#include "game/lists/FNScrollDragButton.h"

namespace game {

// A tab of the studio's shape step. A tick marks those of which something was chosen.
class GownDesignCategoryButton : public FNScrollDragButton {
public:
    void Describe(Fields& fields) override;

    static Ref<GownDesignCategoryButton> Create(DressCategory category, Transform& parent);
    void InitInfo(DressCategory category);
    void SetSelected();
    void SetUnSeclected();
    void ShowTick(bool show);
    DressCategory Category() const { return m_DressType; }

    Handler<GownDesignCategoryButton&> onCategoryClick;

protected:
    // The one that is open already does nothing.
    void OnButtonClick() override;

private:
    void Show(const std::shared_ptr<Sprite>& background, const std::string& iconEnding);

    DressCategory m_DressType = DressCategory::None;
    std::shared_ptr<Sprite> m_Selected, m_UnSelected;
    Ref<Image> m_Icon;
    Ref<SceneObject> OkImage;
    bool InSelected = false;
};

}  // namespace game
