/*
 * Ties a list button to one makeup category, which serves both as the click's payload and as the
 * source of its item id. Create loads and fills a button; InitInfo fills an existing one.
 */
#pragma once

#include "beauty/makeup/MakeupData.h"
#include "engine/ui/Image.h"
#include "game/lists/FNScrollDragButton.h"
#include "game/ui/IGameItem.h"

namespace game {

// Opens the items of a makeup category.
class MakeupCategoryButton : public FNScrollDragButton, public IGameItem {
public:
    void Describe(Fields& fields) override;

    static Ref<MakeupCategoryButton> Create(MakeupCategoryTypeData& category, Transform& parent);
    void InitInfo(MakeupCategoryTypeData& category);
    MakeupCategoryTypeData& Data() const { return *m_Data; }
    void SetSelected(bool selected);
    // The open one has another picture, and is passed over.
    GameItemID ItemID() const override { return SceneItem(m_Data->type); }
    Transform& ItemTrans() const override { return m_Icon->GetTransform(); }

    Handler<MakeupCategoryButton&> onCategoryClick;

protected:
    void OnButtonClick() override;

private:
    // Set by InitInfo, which must run before Data or ItemID is called. The category is not owned
    // and must outlive the button.
    MakeupCategoryTypeData* m_Data = nullptr;
    Ref<Image> m_Icon, m_IconSelected, m_Bg;
    std::shared_ptr<Sprite> m_BgSprite, m_BgSpriteSelected;
};

}  // namespace game
