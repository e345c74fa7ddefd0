/*
 * Turns dragging the tape into measures, one point after the other. MoveCam brings the camera near
 * and sets up the first point; a drag that touches the point's collider ends in TakeMeasure, which
 * shows the ruler and sends the pose. The following point arrives as a measure signal from
 * GownDesignUIControl and goes through InitCurTip and FinalRulerAnim to StepInit. canDrag and
 * canShowTip keep the tape quiet between a measure and the next point.
 */
#include "wardrobe/gowndesign/GownDesignToolDrag.h"

#include "engine/ioc/Injector.h"
#include "engine/routine/Routine.h"
#include "game/analytics/FNBehavior.h"
#include "game/analytics/FNFlurry.h"
#include "game/data/GameData.h"
#include "game/guide/FNGuideManager.h"
#include "game/scenes/GameMainController.h"
#include "game/utilities/FNAction.h"
#include "game/utilities/FNCollider.h"
#include "wardrobe/gowndesign/GownDesignSceneManage.h"

namespace game {
namespace {

// Counted from 0, so this is the fifth point.
constexpr std::size_t LastPoint = 4;
// 0.7 lower than the place from which the first four points are seen.
constexpr glm::vec3 LastNearCamera(0.09f, 1, -0.26f);
constexpr float HandReady = 5.7f, HandAway = 200, HandSeconds = 0.2f;

// A null name means that nothing is counted in that case.
void Count(const char* firstFlow, const char* later) {
    const char* event = FNBehavior::FirstFlowFinished() ? later : firstFlow;
    if (event) FNFlurry::Count(event);
}

void HideGuide() {
    if (const auto guide = GameMainController::Guide()) guide->Hide();
}

// Gives null when the child or its component is missing; the callers store that and test it on
// use.
template <class T>
Ref<T> FindPart(const SceneObject& point, const char* name) {
    const Ref<Transform> part = point.GetTransform().Find(name);
    return part ? part->GetComponent<T>() : nullptr;
}

}  // namespace

void GownDesignToolDrag::Describe(Fields& fields) {
    FNDragButton::Describe(fields);
    fields("targetObj", targetObj);
    fields("targetEndObj", targetEndObj);
    fields("nearTipPos", nearTipPos);
    fields("mHand", mHand);
    fields("mCamera", mCamera);
    fields("tipObj", tipObj);
    fields("sceneManage", sceneManage);
}

void GownDesignToolDrag::Inject(Injector& injector) {
    FNDragButton::Inject(injector);
    injector(m_MeasureSignal);
    injector(m_AnimSignal);
}

void GownDesignToolDrag::OnCreate() {
    FNDragButton::OnCreate();
    m_Image = GetComponent<Image>();
}

void GownDesignToolDrag::AddListeners() {
    FNDragButton::AddListeners();
    m_MeasureSignal->AddListener(this, &GownDesignToolDrag::InitCurTip);
}

void GownDesignToolDrag::MoveCam() {
    StopCam();
    m_CameraMove = StartRoutine(CameraMoveNear());
}

// Ends the routine, not the camera's movement, which EnterShape of the scene stops. A routine cut
// short leaves canDrag and canClick false: MoveCam starts a new one that sets them again, and
// after measuring ControlStepUI sets canClick.
void GownDesignToolDrag::StopCam() {
    StopRoutine(m_CameraMove);
}

// Runs for the first point and again for the last one, with the nearCamera of that moment. The
// wait is as long as the move, so dragging and the next button stay locked until the camera has
// arrived.
Routine GownDesignToolDrag::CameraMoveNear() {
    Count("First_Time_Flow_GownDesign_Stage_1_1st_measurment", nullptr);
    canDrag = false;
    if (sceneManage) sceneManage->canClick = false;
    HideGuide();
    if (mCamera) FNAction::Move(*mCamera, nearCamera, 1, Ease::Linear);
    co_yield Seconds(1);
    canDrag = true;
    if (sceneManage) sceneManage->canClick = true;
    // The first point is set up from here, not by a signal. For the last one StepInit has already
    // run without showing the finger, which is made up for below.
    if (measureIndex == 0) InitCurTip(GownDesignMeasureStep::MeasureStep_1);
    if (measureIndex != LastPoint) co_return;
    Count("First_Time_Flow_GownDesign_Stage_1_5th_measurment",
          "GownDesign_Stage_1_Complete_measurement_4");
    ShowTip();
}

void GownDesignToolDrag::InitCurTip(GownDesignMeasureStep step) {
    using enum GownDesignMeasureStep;
    const GameData& clips = GameData::Instance();
    m_Pose = step == MeasureStep_4 || step == MeasureStep_5 ? clips.CA_GownDesign_Height
                                                            : clips.CA_GownDesign_Zhanbi;
    // MeasureStep_4 gives 3. A step below MeasureStep_1 would wrap round to a huge index, which
    // StepInit turns away.
    measureIndex = static_cast<std::size_t>(step) - static_cast<std::size_t>(MeasureStep_1);
    // No ruler came before the first point, so there is no hand or tape to bring back. The later
    // steps each count the measure before them; for the fifth, CameraMoveNear does it.
    if (step == MeasureStep_1) return StepInit();
    if (step == MeasureStep_2)
        Count("First_Time_Flow_GownDesign_Stage_1_2nd_measurment",
              "GownDesign_Stage_1_Complete_measurement_1");
    if (step == MeasureStep_3)
        Count("First_Time_Flow_GownDesign_Stage_1_3rd_measurment",
              "GownDesign_Stage_1_Complete_measurement_2");
    if (step == MeasureStep_4)
        Count("First_Time_Flow_GownDesign_Stage_1_4th_measurment",
              "GownDesign_Stage_1_Complete_measurement_3");
    StartRoutine(FinalRulerAnim());
}

void GownDesignToolDrag::StepInit() {
    if (measureIndex >= targetObj.size() || !targetObj[measureIndex]) return;
    SceneObject& point = *targetObj[measureIndex];
    m_Collider = point.GetComponent<engine::Collider>();
    m_Tip = FindPart<Image>(point, "Tip");
    m_Circle = FindPart<Image>(point, "Circle");
    const Ref<Transform> ruler = point.GetTransform().Find("RulerImage");
    m_Ruler = ruler ? &ruler->GetObject() : nullptr;
    // Points beyond the end of this list stay where they are.
    if (measureIndex < nearTipPos.size())
        point.GetTransform().SetLocalPosition(nearTipPos[measureIndex]);
    // For the last point the camera has to arrive first.
    if (measureIndex != LastPoint) ShowTip();
}

// Gets the tape ready for the next point.
Routine GownDesignToolDrag::FinalRulerAnim() {
    // Undoes what TakeMeasure left behind: the tape is transparent and locked. It becomes visible
    // when the hand has finished its slide.
    MoveHand(HandReady);
    co_yield Seconds(HandSeconds);
    if (m_Image) m_Image->SetColor(Color::White);
    canDrag = canShowTip = true;
    StepInit();
    if (measureIndex != LastPoint) co_return;
    // MoveCam locks dragging again until the camera has come down to the last point.
    nearCamera = LastNearCamera;
    MoveCam();
}

void GownDesignToolDrag::ShowTip() {
    const auto guide = GameMainController::Guide();
    if (!guide || !tipObj || measureIndex >= targetEndObj.size() || !targetEndObj[measureIndex])
        return;
    guide->ShowFinger(tipObj->GetTransform().GetPosition(),
                      targetEndObj[measureIndex]->GetPosition(), true);
}

void GownDesignToolDrag::MoveHand(float x) {
    if (!mHand) return;
    // A short drag can call this again before the slide is over; two moves would then pull at the
    // same x.
    FNAction::Stop(*mHand);
    FNAction::MoveLocalX(*mHand, x, HandSeconds, Ease::Linear);
}

void GownDesignToolDrag::ShowPoint(bool show) {
    for (const Ref<Image>& image : {m_Tip, m_Circle})
        if (image) image->SetColor(Color::White.WithAlpha(show ? 1.0f : 0.0f));
}

void GownDesignToolDrag::OnFNDragStart(const PointerEvent& event) {
    if (!canDrag || IsBusy()) return;
    FNDragButton::OnFNDragStart(event);
    MoveHand(HandAway);
    ShowPoint(true);
    if (tipObj) tipObj->SetActive(false);
    Count("First_Time_Flow_GownDesign_Stage_1_ruler_click", nullptr);
}

void GownDesignToolDrag::OnFNDragMove(const PointerEvent& event) {
    FNDragButton::OnFNDragMove(event);
    if (!canDrag || !InDrag) return;
    // The touch is noted in one move event and the measure is taken at the next one, even if the
    // finger has left the point by then.
    if (m_HasTouched) return TakeMeasure();
    m_HasTouched = m_Collider && FNCollider::IsTouchCollider(GameMainController::UICamera(),
                                                             *m_Collider, event.position);
}

void GownDesignToolDrag::TakeMeasure() {
    // Both before StopDrag: canDrag keeps further move events from measuring twice, and canShowTip
    // is read by MoveBackFinish when the tape is back.
    canDrag = canShowTip = false;
    if (m_Image) m_Image->SetColor(Color::White.WithAlpha(0));
    HideGuide();
    if (m_Ruler) m_Ruler->SetActive(true);
    m_AnimSignal->Dispatch(m_Pose);
    StopDrag();
}

void GownDesignToolDrag::MoveBackFinish() {
    GetTransform().SetLocalAngles({0, 0, 0});
    ShowPoint(false);
    m_HasTouched = false;
    // After a measure the rest is left to FinalRulerAnim. After a miss the finger, the tape and
    // the hand come back at once for another try.
    if (!canShowTip) return;
    ShowTip();
    if (m_Image) m_Image->SetColor(Color::White);
    MoveHand(HandReady);
}

}  // namespace game
