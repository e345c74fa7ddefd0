#pragma once

#include "beauty/makeup/MakeupCategoryButton.h"
#include "beauty/makeup/MakeupItemButton.h"
#include "beauty/makeup/MakeupSignals.h"
#include "game/lists/FNScrollControl.h"
#include "presentation/views/GameView.h"

namespace game {

class MakeupUIPaintTool;

// The panel of the makeup table: the categories, and the items of the open one.
class MakeupUIControl : public GameView {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;

    // Fills the list of categories and opens the first.
    void InitCategories();

private:
    void OnCategoryClick(MakeupCategoryButton& button);
    Routine UpdateItemList(MakeupCategoryTypeData* category);
    void InitCategoryItems(MakeupCategoryTypeData& category);
    // None takes the choice back.
    void OnItemClick(MakeupItemButton* button);

    Ref<MakeupCategoryChangeSignal> categoryChangeSignal;
    Ref<MakeupCategoryItemChangeSignal> categoryItemChangeSignal;
    Ref<MakeupData> m_MakeupData;
    Ref<FNScrollControl> m_CategoryScroll, m_ItemScroll;
    Ref<MakeupUIPaintTool> m_PaintTool;
    std::shared_ptr<Sprite> itemSelectFrameBig, itemSelectFrameSmall;

    Ref<MakeupCategoryButton> m_SelectedCategoryButton;
    Ref<MakeupItemButton> m_SelectedItemButton, m_CategoryDefaultItemButton;
    RoutineHandle m_update;
};

}  // namespace game
