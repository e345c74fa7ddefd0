#pragma once

#include "beauty/makeup/MakeupControl.h"
#include "beauty/makeup/MakeupUIPaintTool.h"
#include "characters/GestureSignals.h"
#include "engine/physics/Collider.h"
#include "game/scenes/FNSceneBase.h"

namespace game {

// The makeup table: the bride sits before the player, who makes her up and turns her with a finger.
class MakeupSceneManager : public FNSceneBase {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;

protected:
    void AddListeners() override;
    void PlayStart() override;
    void PlayEnd() override;
    void OnButtonClick(FNButton& button) override;

private:
    Routine InitSceneElements();
    void InitCharacter();
    void InitControls();
    void ShowFinery(bool show);
    void OnSceneDrag(DragGesture gesture);

    Ref<DragGestureSignal> dragGestureSignal;
    Ref<FNCharacterManager> m_CharacterManager;
    // A finger that comes down on it belongs to the panel.
    Ref<engine::Collider> m_UICollider;
    Ref<SceneObject> m_NextSceneButton;
    Ref<MakeupUIPaintTool> m_MakeupUIPaintTool;
    Ref<FNCharacterControl> m_CharacterControl;
    Ref<FNCharacterAnimation> m_CharacterAnim;
    Ref<MakeupControl> m_MakeupControl;
    bool m_RecordMultiTouchEnabled = true;
    // The drag that goes on belongs to the panel, as does one whose start was never heard of here.
    bool isUGUITouched = true;
};

}  // namespace game
