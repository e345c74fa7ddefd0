/*
 * Places, animates and hides the signs that show a player where to act. The tip's circle and arrow
 * run on the Blink routine, the finger on one of two drag routines, and the touch signs can open a
 * gap in the covering area. Each Show method places its sign before anything reads that position.
 * The tip and the finger first hide their earlier run, so a new call replaces the old one. The
 * scene's shared guide is also made here, at first use.
 */
#include "game/guide/FNGuideManager.h"

#include "engine/routine/Routine.h"
#include "engine/ui/Canvas.h"
#include "game/scenes/GameMainController.h"
#include "game/utilities/FNAction.h"
#include "game/utilities/FNLoad.h"
#include "game/utilities/FNPosition.h"

namespace game {
namespace {

constexpr const char* FingerDrag = "FingerDrag";
constexpr float DragSeconds = 0.8f;

// Where the arrow stands to the circle, and how it is turned.
struct ArrowSide {
    glm::vec3 way;
    float angle;
};
// Indexed by GuideArrowType, so the order must stay Left, Right, Up, Down.
constexpr ArrowSide ArrowSides[] = {
    {{-1, 0, 0}, -90}, {{1, 0, 0}, 90}, {{0, 1, 0}, 180}, {{0, -1, 0}, 0}};

void Show(const Ref<SceneObject>& object, bool shows) {
    if (object) object->SetActive(shows);
}

void ShowAt(const Ref<SceneObject>& object, const glm::vec3& position) {
    if (object) object->GetTransform().SetPosition(position);
    Show(object, true);
}

}  // namespace

Ref<FNGuideManager> GameMainController::Guide() {
    static Ref<FNGuideManager> guide;
    // While no guide could be made, each call tries again.
    if (guide) return guide;
    // A level without a sheet of that tag has one under the interface's camera.
    const Ref<Camera> camera = Canvas_UI() ? nullptr : UICamera();
    const Ref<Canvas> sheet = camera ? camera->GetComponentInChildren<Canvas>() : nullptr;
    // With an interface canvas the sheet is null here, and Create finds that canvas itself.
    guide = FNGuideManager::Create(sheet ? &sheet->GetTransform() : nullptr);
    return guide;
}

void FNGuideManager::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("targetArrow", targetArrow);
    fields("targetCircle", targetCircle);
    fields("targetFinger", targetFinger);
    fields("targetTouch", targetTouch);
    fields("TouchPoint", TouchPoint);
    fields("m_GuideArea", m_GuideArea);
    fields("m_HandAnimation", m_HandAnimation);
    fields("m_HandClick", m_HandClick);
}

Ref<FNGuideManager> FNGuideManager::Create(Transform* parent) {
    if (!parent)
        if (const Ref<SceneObject> canvas = GameMainController::Canvas_UI())
            parent = &canvas->GetTransform();
    const Ref<SceneObject> object = FNLoad::LoadSceneObject("UI_Guide", parent, glm::vec3(0));
    if (!object) return nullptr;
    object->GetTransform().SetLocalScale(glm::vec3(1));
    return object->GetComponent<FNGuideManager>();
}

void FNGuideManager::SetTipPosition(const glm::vec3& position, GuideArrowType type) {
    mTipPos = position;
    mType = type;
}

void FNGuideManager::ShowTip(const glm::vec3& position, GuideArrowType type) {
    SetTipPosition(position, type);
    ShowTip(8);
}

void FNGuideManager::ShowTip(int blinkCount) {
    // Stops an earlier blink first, or two routines would switch the same circle.
    HideTip();
    targetCircle->GetTransform().SetPosition(mTipPos);
    // The circle must be in place by now, since the arrow is set from its local position.
    PlaceArrow();
    Show(&targetArrow->GetObject(), ArrowEnable);
    m_blinking = StartRoutine(Blink(blinkCount));
}

void FNGuideManager::PlaceArrow() {
    const auto side = static_cast<std::size_t>(mType);
    // A type outside the table leaves the arrow's path and angle as they were.
    if (side >= std::size(ArrowSides)) return;
    const auto& [way, angle] = ArrowSides[side];
    const glm::vec3 tip = targetCircle->GetTransform().GetLocalPosition();
    // The two points lie 140 and 80 units from the circle on the arrow's side. For a circle at x
    // 300 and Left, they are x 160 and 220.
    targetArrow->Init(tip + way * 140.0f, tip + way * 80.0f, 0.5f);
    FNEulerAngles::Set_Z(targetArrow->GetTransform(), angle);
}

Routine FNGuideManager::Blink(int count) {
    co_yield Seconds(0.25);
    Show(targetCircle, true);
    // A count of 8 gives eight changes in 4 seconds after the first showing, so the tip is gone
    // after 4.25. Zero or less goes on until HideTip stops it.
    for (int i = 0; count <= 0 || i < count; ++i) {
        co_yield Seconds(0.5);
        Show(targetCircle, !targetCircle->IsActiveSelf());
    }
    // This stops the very routine that is running, so no further step should be put after it.
    HideTip();
}

void FNGuideManager::HideTip() {
    StopRoutine(m_blinking);
    if (targetArrow) {
        targetArrow->Stop();
        Show(&targetArrow->GetObject(), false);
    }
    Show(targetCircle, false);
}

void FNGuideManager::PutFinger(const glm::vec3& start, const glm::vec3& end) {
    // Ends the earlier drag before the new ends are stored, as a running drag reads them from the
    // same fields.
    HideFinger();
    FingerStartPos = start;
    FingerEndPos = end;
    targetFinger->GetTransform().SetPosition(start);
}

void FNGuideManager::ShowFinger(const glm::vec3& start, const glm::vec3& end, bool loop) {
    PutFinger(start, end);
    // Set after PutFinger, which clears it through HideFinger.
    FingerLoop = loop;
    StartRoutine(DragFinger(), FingerDrag);
}

void FNGuideManager::StartOnceFingerTip(const glm::vec3& start, const glm::vec3& end) {
    PutFinger(start, end);
    // Both kinds of drag start under the same name, so HideFinger can stop either without knowing
    // which one runs.
    StartRoutine(DragFingerOnce(), FingerDrag);
}

Routine FNGuideManager::DragFinger() {
    co_yield Seconds(0.1);
    Show(targetFinger, true);
    for (int pass = 0; FingerLoop || pass < 3; ++pass) {
        // Each pass begins again from the start. The move takes 0.8 of the 1.3 seconds, so the
        // finger rests for 0.5 at the end; three passes and the first wait make 4 seconds.
        targetFinger->GetTransform().SetPosition(FingerStartPos);
        FNAction::Move(*targetFinger, FingerEndPos, DragSeconds, Ease::Linear);
        co_yield Seconds(1.3);
    }
    Show(targetFinger, false);
}

Routine FNGuideManager::DragFingerOnce() {
    // Unlike DragFinger, this shows the finger without a wait, moves it once and hides it 0.2
    // seconds after it arrives.
    Show(targetFinger, true);
    FNAction::Move(*targetFinger, FingerEndPos, DragSeconds, Ease::Linear);
    co_yield Seconds(1);
    Show(targetFinger, false);
}

void FNGuideManager::HideFinger() {
    StopRoutine(FingerDrag);
    FingerLoop = false;
    if (!targetFinger) return;
    targetFinger->SetActive(false);
    // The routine only starts the move and waits, so the move has to be stopped separately.
    FNAction::Stop(*targetFinger);
}

void FNGuideManager::OpenArea(const SceneObject& around, const glm::vec2& size) {
    if (!m_GuideArea) return;
    m_GuideArea->GetObject().SetActive(true);
    // Takes the sign's local position as the opening's middle, so the sign must be placed first
    // and its parent's origin must be the interface's middle.
    m_GuideArea->SetArea(glm::vec2(around.GetTransform().GetLocalPosition()), size);
}

void FNGuideManager::ShowTouch(const glm::vec3& position) {
    ShowAt(targetTouch, position);
}

void FNGuideManager::ShowTouch(const glm::vec3& position, const glm::vec2& size) {
    // The flag governs just the point's image; the touch sign and the opening appear either way.
    if (TouchPoint) TouchPoint->GetObject().SetActive(ToucPpointEnable);
    ShowTouch(position);
    OpenArea(*targetTouch, size);
}

void FNGuideManager::HideTouch() {
    Show(targetTouch, false);
    // The area is shared with ShowTouchAnimation, so hiding either sign uncovers the interface for
    // both.
    if (m_GuideArea) m_GuideArea->GetObject().SetActive(false);
}

void FNGuideManager::ShowTouchAnimation(const glm::vec3& position, const glm::vec2& size) {
    ShowAt(m_HandAnimation, position);
    OpenArea(*m_HandAnimation, size);
}

void FNGuideManager::HideTouchAnimation() {
    Show(m_HandAnimation, false);
    if (m_GuideArea) m_GuideArea->GetObject().SetActive(false);
}

void FNGuideManager::ShowHandClick(const glm::vec3& position) {
    ShowAt(m_HandClick, position);
}

void FNGuideManager::HideHandClick() {
    Show(m_HandClick, false);
}

void FNGuideManager::Hide() {
    // Stops the routines of finger and tip as well, so neither can bring its sign back later.
    HideFinger();
    HideTip();
    HideTouch();
    HideTouchAnimation();
    HideHandClick();
}

}  // namespace game
