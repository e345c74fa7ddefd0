/*
 * Shows the reached steps of a scene as icons and a bar, and keeps a marker centred between two
 * points. A signal calls SetStepIndex, which either starts Grow for a step beyond the highest one
 * so far or lets SetState draw the result at once. Both begin by stopping earlier growth, so only
 * one of them changes the bar at a time. m_CurStep is the step last asked for, while m_CurIndex
 * only records growth.
 */
#include "game/progress/SceneStepControl.h"

#include "core/utilities/RectTransformExtensions.h"
#include "engine/ioc/Injector.h"
#include "engine/routine/Routine.h"
#include "game/utilities/FNAction.h"
#include "game/utilities/FNLoad.h"
#include "game/utilities/FNPosition.h"

namespace game {

void SceneStepControl::Describe(Fields& fields) {
    GameView::Describe(fields);
    fields("m_TopLeft", m_TopLeft);
    fields("m_TopRight", m_TopRight);
    fields("m_Top", m_Top);
    fields("m_Update", m_Update);
    fields("m_Bar", m_Bar);
    fields("m_Icons", m_Icons);
    fields("m_BarLength", m_BarLength);
    fields("speed", speed);
}

void SceneStepControl::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(m_StepSingal);
}

void SceneStepControl::OnCreate() {
    GameView::OnCreate();
    // Growth to the second step starts from the first step's length.
    if (!m_BarLength.empty()) m_CurLenght = m_BarLength[0];
}

void SceneStepControl::OnFirstFrame() {
    GameView::OnFirstFrame();
    InitTop();
}

void SceneStepControl::OnFrame() {
    // m_Update asks for a single placement and is used up here; m_FollowEnable repeats it in each
    // frame.
    if (m_Update || m_FollowEnable) InitTop();
    m_Update = false;
}

void SceneStepControl::OnDisable() {
    GameView::OnDisable();
    // Hidden while it grew, it has arrived.
    if (m_growing.IsRunning()) SetState(m_CurStep);
}

void SceneStepControl::AddListeners() {
    GameView::AddListeners();
    m_StepSingal->AddListener(this, &SceneStepControl::SetStepIndex);
}

void SceneStepControl::InitTop() {
    if (!m_TopLeft || !m_TopRight || !m_Top) return;
    // Only x changes: ends at 2 and 6 put the marker at 4.
    FNPosition::Set_X(*m_Top, (m_TopLeft->GetPosition().x + m_TopRight->GetPosition().x) / 2);
}

void SceneStepControl::SetStepIndex(int index) {
    // The signed sizes matter: compared with an unsigned size, -1 would become huge and be
    // refused, though it stands for no step.
    if (index >= std::ssize(m_BarLength) || index >= std::ssize(m_Icons)) return;
    m_CurStep = index;
    // Going back, repeating a step or being hidden shows the result without growth. After growing
    // to 3, both 1 and then 3 again appear at once.
    if (m_CurIndex >= index || !IsActive()) return SetState(index);
    StopGrowing();
    m_growing = StartRoutine(Grow(index, m_BarLength[static_cast<std::size_t>(index)]));
}

void SceneStepControl::StopGrowing() {
    StopRoutine(m_growing);
    FNAction::Stop(m_Bar->GetObject());
    // The first step grows by scale; cut off halfway, the bar would stay squeezed for later steps.
    m_Bar->GetTransform().SetLocalScale(glm::vec3(1));
}

void SceneStepControl::SetBarWidth(float width) {
    m_CurLenght = width;
    RectTransformExtensions::SetWidth(m_Bar->GetRectTransform(), width);
}

void SceneStepControl::SetState(int index) {
    StopGrowing();
    // With -1 no icon passes the test and the bar is hidden as well, its width left alone.
    for (int i = 0; i < std::ssize(m_Icons); ++i)
        m_Icons[static_cast<std::size_t>(i)]->GetObject().SetActive(i <= index);
    if (index >= 0) SetBarWidth(m_BarLength[static_cast<std::size_t>(index)]);
    m_Bar->GetObject().SetActive(index >= 0);
}

Routine SceneStepControl::Grow(int index, float length) {
    for (int i = 0; i <= index; ++i) {
        SceneObject& icon = m_Icons[static_cast<std::size_t>(i)]->GetObject();
        // Icons that are already visible get no second effect, while skipped steps appear together
        // with the new one.
        if (icon.IsActiveSelf()) continue;
        icon.SetActive(true);
        FNLoad::LoadSceneObject("Bar_Open_Effect", &icon.GetTransform(), true);
    }
    m_Bar->GetObject().SetActive(true);
    // Set before the first pause, so a growth that is interrupted still counts as reached.
    m_CurIndex = index;
    if (index == 0) {
        m_Bar->GetTransform().SetLocalScale({0, 1, 1});
        FNAction::ScaleTo(m_Bar->GetObject(), glm::vec3(1), 0.3f, Ease::Linear);
        // Keeps the routine running as long as the scaling, so OnDisable can tell that the bar was
        // still growing.
        co_yield Seconds(0.3);
        co_return;
    }
    while (true) {
        // The minimum keeps the last step from overshooting: with speed 5, a bar of 100 growing to
        // 112 goes 105, 110, 112. The speed is per frame, not per second.
        SetBarWidth(std::min(m_CurLenght + speed, length));
        if (m_CurLenght >= length) co_return;
        co_yield FrameEnd;
    }
}

}  // namespace game
