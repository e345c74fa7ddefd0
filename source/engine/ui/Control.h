#pragma once

#include "engine/object/Component.h"
#include "engine/ui/PointerEvent.h"

namespace engine {

class Graphic;

// What buttons, toggles and fields have in common: they can refuse to react, and their picture
// shows when they are pressed or refuse.
class Control : public Component, public IPointerDownHandler, public IPointerUpHandler {
public:
    void Describe(Fields& fields) override;
    void OnEnable() override {
        // Hidden while it was pressed, it never heard of the end.
        m_isPressed = false;
        ShowState();
    }

    // Its own setting, and that of all groups above.
    bool IsInteractable() const;
    void SetInteractable(bool interactable);

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;

private:
    void ShowState();

    bool m_interactable = true;
    bool m_isPressed = false;
    Ref<Graphic> m_picture;  // the object's own, unless the file names another
};

}  // namespace engine
