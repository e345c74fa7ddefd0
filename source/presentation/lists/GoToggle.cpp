/*
 * Flips a flag with each click, shows the object that matches it and then tells the listeners.
 */
#include "presentation/lists/GoToggle.h"

#include "presentation/lists/EventTriggerExtensions.h"

namespace game {

void GoToggle::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("selected", selected);
    fields("unSelected", unSelected);
    fields("isOn", isOn);
}

void GoToggle::OnCreate() {
    EventTriggerExtensions::AddClickListener(GetObject(), {this, &GoToggle::OnClick});
}

void GoToggle::OnClick() {
    SetIsOn(!isOn);
    // Fired here and not in SetIsOn, so a listener may call SetIsOn without setting off another
    // event.
    m_toggled.Invoke(this);
}

void GoToggle::SetIsOn(bool on) {
    isOn = on;
    // Either object may be missing; the flag changes all the same.
    if (selected) selected->SetActive(on);
    if (unSelected) unSelected->SetActive(!on);
}

}  // namespace game
