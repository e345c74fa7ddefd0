#pragma once

#include "beauty/spa/GameSpaNozzleItemView.h"
#include "beauty/spa/SpaCategoryControl.h"
#include "beauty/spa/SpaCharacterControl.h"
#include "characters/GestureSignals.h"
#include "game/scenes/FNSceneBase.h"

namespace game {

// The spa: the bride's face is treated in eight steps, each with tools of its own.
class SpaSceneManager : public FNSceneBase {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;
    void OnFirstFrame() override;

protected:
    void AddListeners() override;
    void PlayEnd() override;
    void OnButtonClick(FNButton& button) override;

private:
    // Leads drags in the level to the nozzle; the tools are dragged by themselves.
    void OnSceneDrag(DragGesture gesture);
    void StartSceneDrag(const glm::vec2& point);

    Ref<DragGestureSignal> dragGestureSignal;
    Ref<Collider> m_UICollider;
    Ref<GameSpaNozzleItemView> m_NozzleView;
    Ref<SceneObject> m_NextSceneButton;
    Ref<SpaCharacterControl> m_CharacterControl;
    Ref<SpaCategoryControl> m_UIControl;
    bool m_InDragNozzle = false;
};

}  // namespace game
