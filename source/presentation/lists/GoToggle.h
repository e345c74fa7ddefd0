#pragma once

#include "core/Namespace.h"
#include "engine/object/Component.h"
#include "engine/object/Event.h"

namespace game {

// A switch that is shown as one of two objects, and changes with every click on its own.
class GoToggle : public Component {
public:
    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnFirstFrame() override { SetIsOn(isOn); }

    bool IsOn() const { return isOn; }
    void SetIsOn(bool on);
    // After a click.
    Event<Ref<GoToggle>>& ToggleEvent() { return m_toggled; }

private:
    void OnClick();

    Ref<SceneObject> selected;
    Ref<SceneObject> unSelected;
    bool isOn = false;
    Event<Ref<GoToggle>> m_toggled;
};

}  // namespace game
