#pragma once

#include "characters/FNCharacterManager.h"
#include "characters/GestureSignals.h"
#include "engine/physics/Collider.h"
#include "game/scenes/FNSceneBase.h"
#include "game/ui/DoubleTap.h"
#include "wardrobe/gowns/GownDesignDressData.h"
#include "wardrobe/gowns/GownDesignSignals.h"

namespace game {

class GownDesignToolDrag;
class GownDesignUIControl;

// The studio in which the bride's gown is designed, step by step: measures, shape, fabric, corsage,
// belt. This part of it leads from one step to the next, moves the bride and keeps the new gown.
class GownDesignSceneManage : public FNSceneBase {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;

    // Where the next button and the previous one lead, and whether the next one is heard.
    GownDesignStepType stepType = GownDesignStepType::Measurement;
    GownDesignStepType lastStep = GownDesignStepType::Shape;
    bool canClick = true;

    // From here all of the bride can be seen.
    static constexpr glm::vec3 FarCamera{0.241f, 1.525f, 0.8f};

protected:
    void AddListeners() override;
    void PlayStart() override;
    void OnLoadingFinished() override;
    void PlayEnd() override;
    void OnButtonClick(FNButton& button) override;

private:
    // She stands on her podium wherever she is.
    void PlaceBride(const glm::vec3& place);
    void InitDress();
    void PutFineryBack();
    void ResetShape();
    void ChangeCharacterPos(GownDesignStepType step);
    void EnterShape();
    void EnterEnding();
    void PlayAnim(AnimationPtr clip);
    void OnSceneDrag(DragGesture gesture);
    bool IsOn(const Ref<engine::Collider>& area, const glm::vec2& point) const;
    GownDesignDressData WornGown() const;
    void TakePictures();
    Ref<FNCharacterControl> Bride() const { return m_CharacterManager->MainCharacter; }

    Ref<FNCharacterManager> m_CharacterManager;
    Ref<GownDesignStepUIControlSignal> m_StepSignal;
    Ref<GownDesignAnimSignal> m_AnimSignal;
    Ref<DragGestureSignal> dragGestureSignal;

    // Fingers that come down on these don't turn the bride.
    Ref<engine::Collider> m_UICollider1, m_UICollider2;
    Ref<SceneObject> finalPar, m_Podium;
    Ref<GownDesignUIControl> m_UIControl;
    Ref<GownDesignToolDrag> toolDrag;

    Ref<SceneObject> m_RotateArrow;
    GownDesignDressData m_Gown;
    glm::vec3 recordRotate{0};
    bool isEnd = false;
    bool m_IsOnUI1 = false, m_IsOnUI2 = false;
    bool m_IsTurning = false;
    DoubleTap m_backTaps;
};

}  // namespace game
