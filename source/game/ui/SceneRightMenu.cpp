/*
 * Turns the pages of a grid by sliding it vertically. On creation the buttons are bound and the
 * grid is measured; after that a click or a named operation ends in MovePage, which stores the
 * page, refreshes both buttons and either places the grid or starts Move. Touch is locked during a
 * slide, and StopMoving is what gives it back, so the end of a slide, a new page and disabling all
 * go through it.
 */
#include "game/ui/SceneRightMenu.h"

#include <algorithm>

#include "core/utilities/RectTransformExtensions.h"
#include "engine/ioc/Injector.h"
#include "engine/object/Operations.h"
#include "engine/routine/Routine.h"
#include "game/scenes/GameMainController.h"
#include "game/ui/FNButton.h"
#include "game/ui/FNDragButton.h"
#include "game/utilities/FNAction.h"
#include "game/utilities/FNPosition.h"
#include "game/utilities/FNTool.h"

namespace game {
namespace {

constexpr int ItemsOnPage = 4;
constexpr float MoveSeconds = 0.3f;

void SetReacts(const Ref<FNButton>& button, bool reacts) {
    if (!button) return;
    FNTool::SetImageOpacity(button->GetObject(), reacts ? 1 : 0.5f);
    button->SetEnabled(reacts);
}

}  // namespace

void SceneRightMenu::Describe(Fields& fields) {
    GameView::Describe(fields);
    fields("m_Content", m_Content);
}

void SceneRightMenu::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(m_MainControl);
}

void SceneRightMenu::Offer(Operations& operations) {
    GameView::Offer(operations);
    operations("UpPage", this, &SceneRightMenu::UpPage);
    operations("DownPage", this, &SceneRightMenu::DownPage);
}

void SceneRightMenu::OnCreate() {
    GameView::OnCreate();
    for (const Ref<FNButton>& button : GetComponentsInChildren<FNButton>()) {
        // Other handlers on the button are dropped. Buttons with another ID get the handler too,
        // but OnButtonClick does nothing for them.
        button->onClick.Clear();
        button->onClick.Add(this, &SceneRightMenu::OnButtonClick);
        if (button->ButtonID() == GameButtonID::Grid_Prev) m_ButtonUp = button;
        if (button->ButtonID() == GameButtonID::Grid_Next) m_ButtonDown = button;
    }
    // Comes after the loop, because it sets the state of the two buttons found there.
    InitGrid();
}

void SceneRightMenu::OnDisable() {
    GameView::OnDisable();
    if (!m_moving.IsRunning()) return;
    StopMoving();
    // The slide must be stopped first; then the grid goes straight to the page it was heading for
    // instead of resting between two.
    PutGrid(GetPagePosY(m_CurPageIndex));
}

void SceneRightMenu::InitGrid() {
    m_Grid = GetComponentInChildren<GridLayout>();
    if (!m_Grid || !m_Content) return;
    m_Spacing_Y = m_Grid->GetSpacing().y;
    const int items = static_cast<int>(m_Grid->GetComponentsInChildren<FNDragButton>().size());
    // Rounds up, so a part-filled page counts: 9 items give (9 + 3) / 4 = 3 pages.
    m_PageCount = (items + ItemsOnPage - 1) / ItemsOnPage;
    m_PageHeight = m_Content->GetSize().y;
    RectTransformExtensions::SetHeight(static_cast<RectTransform&>(m_Grid->GetTransform()),
                                       m_PageHeight * static_cast<float>(m_PageCount));
    // The index doesn't change here, so the grid is placed without a slide.
    MovePage(m_CurPageIndex);
}

void SceneRightMenu::OnButtonClick(FNButton& button) {
    if (button.ButtonID() == GameButtonID::Grid_Next) DownPage();
    if (button.ButtonID() == GameButtonID::Grid_Prev) UpPage();
}

int SceneRightMenu::CheckPage(int page) const {
    // The lower bound is applied last, so the result is 1 even when there are no pages.
    return std::max(std::min(page, m_PageCount), 1);
}

float SceneRightMenu::GetPagePosY(int index) const {
    const bool exists = index >= 1 && index <= m_PageCount;
    // With a spacing of 10 and a page height of 400, page 3 lies at -5 + 2 * 400 = 795. A page
    // that doesn't exist gets the first one's place.
    return -0.5f * m_Spacing_Y + (exists ? static_cast<float>(index - 1) * m_PageHeight : 0);
}

void SceneRightMenu::CheckButtonState() {
    SetReacts(m_ButtonDown, m_CurPageIndex < m_PageCount);
    SetReacts(m_ButtonUp, m_CurPageIndex > 1);
}

void SceneRightMenu::MovePage(int index) {
    StopMoving();
    const int last = std::exchange(m_CurPageIndex, index);
    CheckButtonState();
    const float height = GetPagePosY(index);
    if (last == index || !IsActive())
        PutGrid(height);
    else
        m_moving = StartRoutine(Move(height));
}

void SceneRightMenu::PutGrid(float height) {
    if (m_Grid) FNPosition::SetLocal_Y(m_Grid->GetTransform(), height);
}

Routine SceneRightMenu::Move(float height) {
    m_MainControl->SetTouchEnable(false);
    m_holdsTouch = true;
    FNAction::MoveLocalY(m_Grid->GetObject(), height, MoveSeconds, Ease::Linear);
    co_yield Seconds(MoveSeconds);
    StopMoving();
}

void SceneRightMenu::StopMoving() {
    StopRoutine(m_moving);
    if (m_Grid) FNAction::Stop(m_Grid->GetObject());
    // Unlocks only a lock that this menu took, and only once, so calling it with no slide under
    // way is harmless to the touch state.
    if (std::exchange(m_holdsTouch, false) && m_MainControl) m_MainControl->SetTouchEnable(true);
}

}  // namespace game
