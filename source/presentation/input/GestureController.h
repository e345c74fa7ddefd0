#pragma once

#include <glm/vec2.hpp>

#include "core/Namespace.h"
#include "engine/ioc/View.h"
#include "engine/object/Event.h"

namespace game {

// Reports swipes over the screen: on phones when the finger is lifted, elsewhere as soon as a press
// becomes a drag.
class GestureController : public View {
public:
    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnFrame() override { UpdateInput(); }

    void UpdateInput();
    void OnTouchBegin(const glm::vec2& position) { _firstTouchPos = position; }
    void OnTouchMove(const glm::vec2& position);
    void OnTouchEnd(const glm::vec2& position);
    void OnBeginDrag();
    void OnSwipeDetected();

    Event<>& OnSwipeEvent() { return m_onSwipeEvent; }

    // In pixels.
    float dragThreshold = 0.05f;

private:
    void UpdateMouse();
    void UpdateTouches();

    Event<> m_onSwipeEvent;
    glm::vec2 _firstTouchPos{0};
    bool _isDrag = false;
    bool _isMouseDown = false;
};

}  // namespace game
