#pragma once

#include <glm/vec2.hpp>

#include "engine/ui/Image.h"
#include "game/effects/TweenPosition.h"
#include "game/guide/FNGuideArea.h"

namespace game {

// The side from which the arrow points.
enum class GuideArrowType { Left = 0, Right = 1, Up = 2, Down = 3 };

// Shows the player where to act: an arrow with a blinking circle, a finger that drags, a touch
// point, and hands. Each can be shown by itself. Places are those of the world. A scene gets its
// own at first use (GameMainController::Guide).
class FNGuideManager : public Component {
public:
    void Describe(Fields& fields) override;

    // Below that object, or on the scene's interface.
    static Ref<FNGuideManager> Create(Transform* parent = nullptr);

    void SetTipPosition(const glm::vec3& position, GuideArrowType type);
    void ShowTip(const glm::vec3& position, GuideArrowType type);
    // Gone after so many changes of the circle; 0 for until it is hidden.
    void ShowTip(int blinkCount);
    void HideTip();
    void SetArrowEnable(bool enable) { ArrowEnable = enable; }

    // Drags three times, or until it is hidden.
    void ShowFinger(const glm::vec3& start, const glm::vec3& end, bool loop);
    void StartOnceFingerTip(const glm::vec3& start, const glm::vec3& end);
    void HideFinger();
    bool IsFingerShown() const { return targetFinger && targetFinger->IsActiveSelf(); }

    // With a size, nothing but an opening around the place can be touched.
    void ShowTouch(const glm::vec3& position);
    void ShowTouch(const glm::vec3& position, const glm::vec2& size);
    void HideTouch();
    void ShowTouchAnimation(const glm::vec3& position, const glm::vec2& size);
    void HideTouchAnimation();
    void ShowHandClick(const glm::vec3& position);
    void HideHandClick();

    void Hide();

    bool ToucPpointEnable = true;

private:
    void PlaceArrow();
    Routine Blink(int count);
    Routine DragFinger();
    Routine DragFingerOnce();
    void PutFinger(const glm::vec3& start, const glm::vec3& end);
    void OpenArea(const SceneObject& around, const glm::vec2& size);

    Ref<TweenPosition> targetArrow;
    Ref<SceneObject> targetCircle;
    Ref<SceneObject> targetFinger;
    Ref<SceneObject> targetTouch;
    Ref<Image> TouchPoint;
    Ref<FNGuideArea> m_GuideArea;
    Ref<SceneObject> m_HandAnimation;
    Ref<SceneObject> m_HandClick;

    glm::vec3 mTipPos{0};
    GuideArrowType mType = GuideArrowType::Left;
    glm::vec3 FingerStartPos{0}, FingerEndPos{0};
    bool FingerLoop = false;
    bool ArrowEnable = true;
    RoutineHandle m_blinking;
};

}  // namespace game
