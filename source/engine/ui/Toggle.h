#pragma once

#include <vector>

#include "engine/object/Event.h"
#include "engine/object/Operations.h"
#include "engine/ui/Control.h"

namespace engine {

class Toggle;

// Toggles of which one at most is on: switching one on switches the others off first.
class ToggleGroup : public Component {
public:
    void Describe(Fields& fields) override {
        Component::Describe(fields);
        fields("allowSwitchOff", m_allowSwitchOff);
    }

    // Whether the one that is on can be switched off by itself.
    bool AllowsSwitchOff() const { return m_allowSwitchOff; }
    void SetAllowSwitchOff(bool allow) { m_allowSwitchOff = allow; }
    // The first active toggle that is on.
    Ref<Toggle> GetOn() const;
    void SwitchAllOff();

private:
    friend class Toggle;

    std::vector<Ref<Toggle>> m_toggles;
    bool m_allowSwitchOff = false;
};

// A switch that changes with every click. Its mark shows when it is on.
class Toggle : public Control, public IPointerClickHandler {
public:
    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnEnable() override;

    bool IsOn() const { return m_isOn; }
    void SetOn(bool on);
    void SetGroup(Ref<ToggleGroup> group);
    Event<bool>& Changed() { return m_changed; }

    void OnPointerClick(const PointerEvent&) override {
        if (IsInteractable()) SetOn(!m_isOn);
    }

private:
    friend class ToggleGroup;

    void Switch(bool on);
    void SwitchOthersOff();
    void Announce();
    void ShowMark();

    bool m_isOn = false;
    Ref<Graphic> m_mark;
    Ref<ToggleGroup> m_group;
    std::vector<Call> m_calls;
    Event<bool> m_changed;
};

}  // namespace engine
