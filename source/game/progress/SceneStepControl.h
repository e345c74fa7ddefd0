#pragma once

#include <vector>

#include "engine/ui/Image.h"
#include "game/scenes/GameSignals.h"
#include "presentation/views/GameView.h"

namespace game {

// Shows how far the player is through the steps of a scene: an icon for each step that was reached,
// and a bar that grows from one to the next.
class SceneStepControl : public GameView {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;
    void OnCreate() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnDisable() override;

    // Grows to a new step, and shows an earlier one at once. -1 for none.
    void SetStepIndex(int index);
    void SetState(int index);
    // The step that was asked for last.
    int CurStep() const { return m_CurStep; }
    // Puts the marker between its two ends; now, or in every frame.
    void InitTop();
    void SetFollowEnable(bool enable) { m_FollowEnable = enable; }

protected:
    void AddListeners() override;

private:
    Routine Grow(int index, float length);
    void StopGrowing();
    void SetBarWidth(float width);

    Ref<Transform> m_TopLeft, m_TopRight, m_Top;
    bool m_Update = true;
    Ref<Image> m_Bar;
    std::vector<Ref<Image>> m_Icons;
    std::vector<float> m_BarLength;
    float speed = 5;  // a frame
    Ref<SceneStepSingal> m_StepSingal;
    float m_CurLenght = 0;
    int m_CurIndex = -1;  // the highest that it has grown to
    int m_CurStep = -1;
    bool m_FollowEnable = false;
    RoutineHandle m_growing;
};

}  // namespace game
