/*
 * Fills the two lists of the makeup table and keeps one category and at most one item marked in
 * them. A tap on a category starts a routine that exchanges the item list, fills it for that
 * category and then announces it by signal. Item buttons report back to OnItemClick, which moves
 * the mark and sends the resulting choice, or null, to the rest of the table.
 */
#include "beauty/makeup/MakeupUIControl.h"

#include "beauty/makeup/MakeupUIPaintTool.h"
#include "engine/ioc/Injector.h"
#include "engine/routine/Routine.h"

namespace game {
namespace {

constexpr float SmallCell = 116, BigCell = 150;

}  // namespace

void MakeupUIControl::Describe(Fields& fields) {
    GameView::Describe(fields);
    fields("m_CategoryScroll", m_CategoryScroll);
    fields("m_ItemScroll", m_ItemScroll);
    fields("m_PaintTool", m_PaintTool);
    fields("itemSelectFrameBig", itemSelectFrameBig);
    fields("itemSelectFrameSmall", itemSelectFrameSmall);
}

void MakeupUIControl::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(categoryChangeSignal);
    injector(categoryItemChangeSignal);
    injector(m_MakeupData);
}

// Categories whose button fails to load are left out, and the first that did load is opened as if
// it had been tapped. The scroll is sized once all buttons are in.
void MakeupUIControl::InitCategories() {
    Ref<MakeupCategoryButton> first;
    for (const auto& category : m_MakeupData->CategoryList()) {
        const auto button =
            MakeupCategoryButton::Create(*category, m_CategoryScroll->GridGroup()->GetTransform());
        if (!button) continue;
        button->onCategoryClick =
            Handler<MakeupCategoryButton&>(this, &MakeupUIControl::OnCategoryClick);
        if (!first) first = button;
    }
    m_CategoryScroll->InitSize();
    if (first) OnCategoryClick(*first);
}

void MakeupUIControl::OnCategoryClick(MakeupCategoryButton& button) {
    // Another tap on the open category must not rebuild its list, which would also announce it
    // again.
    if (m_SelectedCategoryButton == &button) return;
    if (m_SelectedCategoryButton) m_SelectedCategoryButton->SetSelected(false);
    m_SelectedCategoryButton = &button;
    button.SetSelected(true);
    // A quick second tap may come while the list is still changing, so the earlier routine is
    // stopped before m_update takes the new one.
    StopRoutine(m_update);
    m_update = StartRoutine(UpdateItemList(&button.Data()));
}

Routine MakeupUIControl::UpdateItemList(MakeupCategoryTypeData* category) {
    Routine change = m_ItemScroll->Exchange(Handler<>(this, [this, category] {
        // The signal follows the filling, so whoever hears it finds the new buttons in place.
        InitCategoryItems(*category);
        categoryChangeSignal->Dispatch(category);
    }));
    co_yield change;
}

void MakeupUIControl::InitCategoryItems(MakeupCategoryTypeData& category) {
    // Without a paint tool even a painted category falls back to buttons that are tapped and
    // framed.
    const bool isPainted = m_PaintTool && category.IsPainted();
    const auto& frame = category.isBigItem ? itemSelectFrameBig : itemSelectFrameSmall;
    GridLayout& grid = *m_ItemScroll->GridGroup();
    // Both still refer to buttons of the previous category. Left alone, they would survive into a
    // category that has no default or no choice.
    m_SelectedItemButton = m_CategoryDefaultItemButton = nullptr;
    for (const auto& item : category.itemList) {
        const auto button = MakeupItemButton::Create(
            *item, grid.GetTransform(), category.iconOffset, isPainted ? nullptr : frame,
            isPainted ? m_PaintTool : nullptr);
        if (!button) continue;
        button->onItemClick = Handler<MakeupItemButton*>(this, &MakeupUIControl::OnItemClick);
        if (item.get() == category.defaultItemData) m_CategoryDefaultItemButton = button;
        if (item.get() != category.selectedItemData) continue;
        m_SelectedItemButton = button;
        button->SetSelected(true);
    }
    // The width stays, and the height follows the size of the items in this category.
    grid.SetCellSize({grid.GetCellSize().x, category.isBigItem ? BigCell : SmallCell});
    m_ItemScroll->InitSize();
    m_ItemScroll->SetGridEnable(true);
}

// A null button, or a second tap on the marked one, takes the choice back to the default. With
// eyebrow 001 as default, a tap on 008 chooses 008, another tap returns to 001, and tapping 001
// then changes nothing but still sends the signal. Where there is no default, as with the
// eyeshadow, taking back sends null.
void MakeupUIControl::OnItemClick(MakeupItemButton* button) {
    if (m_SelectedItemButton) m_SelectedItemButton->SetSelected(false);
    const bool isTakenBack = !button || m_SelectedItemButton == button;
    m_SelectedItemButton = isTakenBack ? m_CategoryDefaultItemButton : Ref(button);
    if (m_SelectedItemButton) m_SelectedItemButton->SetSelected(true);
    categoryItemChangeSignal->Dispatch(m_SelectedItemButton ? m_SelectedItemButton->Data()
                                                            : nullptr);
}

}  // namespace game
