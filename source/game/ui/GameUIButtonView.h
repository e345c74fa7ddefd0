/*
 * Turns pointer events into three overridable hooks, for click, press and drag, so a derived view
 * handles behaviour without touching the event interfaces. Press and release share one hook with a
 * flag, and the three drag events share another with a state. The default press hook sets the
 * view's scale; the two commands set the same kind of scale on a transform that the injector fills
 * in.
 */
#pragma once

#include "engine/ioc/Command.h"
#include "engine/ioc/Injector.h"
#include "engine/ui/PointerEvent.h"
#include "presentation/views/GameView.h"

namespace game {

enum class ButtonDragState { DragStart = 0, Drag = 1, DragEnd = 2 };

// A base for views that are pressed and dragged: it grows while it is pressed.
class GameUIButtonView : public GameView,
                         public IPointerClickHandler,
                         public IPointerDownHandler,
                         public IPointerUpHandler,
                         public IBeginDragHandler,
                         public IDragHandler,
                         public IEndDragHandler {
public:
    void Describe(Fields& fields) override {
        GameView::Describe(fields);
        fields("useScaleChange", useScaleChange);
        fields("onPressScale", onPressScale);
        fields("onReleaseScale", onReleaseScale);
    }

    void OnPointerClick(const PointerEvent& event) override { ProcessButtonClick(event); }
    void OnPointerDown(const PointerEvent& event) override { ProcessButtonPress(event, true); }
    void OnPointerUp(const PointerEvent& event) override { ProcessButtonPress(event, false); }
    void OnBeginDrag(const PointerEvent& event) override {
        ProcessButtonDrag(event, ButtonDragState::DragStart);
    }
    void OnDrag(const PointerEvent& event) override {
        ProcessButtonDrag(event, ButtonDragState::Drag);
    }
    void OnEndDrag(const PointerEvent& event) override {
        ProcessButtonDrag(event, ButtonDragState::DragEnd);
    }

protected:
    virtual void ProcessButtonClick(const PointerEvent&) {}
    // An override that doesn't call this one loses the growing and shrinking.
    virtual void ProcessButtonPress(const PointerEvent&, bool press) {
        // The scale is set outright, not multiplied: with the defaults a view goes to 1.1 on press
        // and to 1 on release, whatever scale it had before.
        if (useScaleChange) GetTransform().SetLocalScale(press ? onPressScale : onReleaseScale);
    }
    virtual void ProcessButtonDrag(const PointerEvent&, ButtonDragState) {}

    bool useScaleChange = true;
    glm::vec3 onPressScale{1.1f}, onReleaseScale{1};
};

// Make any object grow as a pressed button does, and bring it back.
class GameUITouchDownAnimationSignal : public Signal<Ref<Transform>> {};
class GameUITouchUpAnimationSignal : public Signal<Ref<Transform>> {};

class GameUITouchDownAnimationCommand : public Command {
public:
    void Inject(Injector& injector) override { injector(transform); }
    void Execute() override {
        // An empty transform makes the command do nothing. The size is fixed here and doesn't
        // follow a view's onPressScale.
        if (transform) transform->SetLocalScale(glm::vec3(1.1f));
    }

private:
    Ref<Transform> transform;
};

class GameUITouchUpAnimationCommand : public Command {
public:
    void Inject(Injector& injector) override { injector(transform); }
    void Execute() override {
        if (transform) transform->SetLocalScale(glm::vec3(1));
    }

private:
    Ref<Transform> transform;
};

}  // namespace game
