#pragma once

#include <vector>

#include "engine/physics/Collider.h"
#include "engine/ui/Image.h"
#include "game/ui/FNDragButton.h"
#include "wardrobe/gowns/GownDesignSignals.h"

namespace game {

class GownDesignSceneManage;

// The tape measure. The player drags it to one point of the bride after the other; a finger shows
// the way. Where it touches the point, a ruler rolls out, and the tape returns.
class GownDesignToolDrag : public FNDragButton {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;
    void OnCreate() override;

    // Brings the camera close to what is measured now.
    void MoveCam();
    void StopCam();

protected:
    void AddListeners() override;
    void OnFNDragStart(const PointerEvent& event) override;
    void OnFNDragMove(const PointerEvent& event) override;
    void MoveBackFinish() override;

private:
    void InitCurTip(GownDesignMeasureStep step);
    void StepInit();
    Routine CameraMoveNear();
    Routine FinalRulerAnim();
    void TakeMeasure();
    void ShowTip();
    void MoveHand(float x);
    void ShowPoint(bool show);

    Ref<GownDesignMeasureUIControlSignal> m_MeasureSignal;
    Ref<GownDesignAnimSignal> m_AnimSignal;

    // The points to measure, each with a "Tip", a "Circle" and a "RulerImage"; where the finger
    // leads for each, and where each is placed when its turn comes.
    std::vector<Ref<SceneObject>> targetObj;
    std::vector<Ref<Transform>> targetEndObj;
    std::vector<glm::vec3> nearTipPos;
    Ref<SceneObject> mHand, mCamera;
    // Where the finger starts.
    Ref<SceneObject> tipObj;
    Ref<GownDesignSceneManage> sceneManage;

    Ref<Image> m_Image;
    std::size_t measureIndex = 0;
    Ref<engine::Collider> m_Collider;
    Ref<Image> m_Tip, m_Circle;
    Ref<SceneObject> m_Ruler;
    AnimationPtr m_Pose;
    glm::vec3 nearCamera{0.09f, 1.7f, -0.26f};
    bool canDrag = false;
    bool canShowTip = true;
    bool m_HasTouched = false;  // in this drag
    RoutineHandle m_CameraMove;
};

}  // namespace game
