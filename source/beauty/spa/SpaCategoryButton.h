#pragma once

#include "beauty/spa/SpaCategory.h"
#include "engine/ui/Image.h"
#include "game/lists/FNScrollDragButton.h"
#include "game/ui/IGameItem.h"

namespace game {

// Chooses a step in the list.
class SpaCategoryButton : public FNScrollDragButton, public IGameItem {
public:
    static Ref<SpaCategoryButton> Create(SpaCategory category, Transform* parent);

    void Describe(Fields& fields) override;
    void OnCreate() override;

    SpaCategory Category() const { return m_Category; }
    void SetSelected();
    void SetUnSeclected();
    // For good.
    void SetFinished();
    bool IsFinished() const { return m_FinishedObj->IsActiveSelf(); }
    GameItemID ItemID() const override {
        return InSelected || IsFinished() ? GameItemID::None : SceneItem(m_Category);
    }
    Transform& ItemTrans() const override { return m_icon->GetTransform(); }

    Handler<SpaCategoryButton&> onCategoryClick;
    bool InSelected = false;

protected:
    void OnButtonClick() override;

private:
    void Show(const std::shared_ptr<Sprite>& ground, const std::string& icon);

    SpaCategory m_Category = SpaCategory::None;
    std::shared_ptr<Sprite> m_Selected, m_UnSelected;
    Ref<Image> m_icon, m_Background;
    Ref<SceneObject> m_FinishedObj;
};

}  // namespace game
