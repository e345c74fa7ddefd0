#pragma once

#include "engine/ui/GridLayout.h"
#include "presentation/views/GameView.h"

namespace game {

class FNButton;
class GameMainController;

// A menu at the side of a scene, with four draggable items to a page and buttons that turn it.
class SceneRightMenu : public GameView {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;
    void OnCreate() override;
    void OnDisable() override;
    void Offer(Operations& operations) override;

    void UpPage() { MovePage(CheckPage(m_CurPageIndex - 1)); }
    void DownPage() { MovePage(CheckPage(m_CurPageIndex + 1)); }
    // Pages count from 1.
    void MovePage(int index);
    int CheckPage(int page) const;
    float GetPagePosY(int index) const;
    int CurPage() const { return m_CurPageIndex; }
    int PageCount() const { return m_PageCount; }

private:
    void InitGrid();
    void OnButtonClick(FNButton& button);
    void CheckButtonState();
    Routine Move(float height);
    void StopMoving();
    void PutGrid(float height);

    Ref<RectTransform> m_Content;
    Ref<GameMainController> m_MainControl;
    Ref<GridLayout> m_Grid;
    int m_PageCount = 1;
    int m_CurPageIndex = 1;
    float m_Spacing_Y = 0;
    float m_PageHeight = 0;
    Ref<FNButton> m_ButtonUp, m_ButtonDown;
    RoutineHandle m_moving;
    // It has locked the touch.
    bool m_holdsTouch = false;
};

}  // namespace game
