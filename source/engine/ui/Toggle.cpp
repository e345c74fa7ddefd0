/*
 * Toggles register with their group, and the one that goes on switches the others off. SetOn keeps
 * the group's rule about switching off, while Switch passes it by, which lets the group and its
 * toggles change each other without going round in circles. Both end in Announce.
 */
#include "engine/ui/Toggle.h"

#include <algorithm>

#include "engine/ui/Graphic.h"

namespace engine {

Ref<Toggle> ToggleGroup::GetOn() const {
    const auto found = std::find_if(
        m_toggles.begin(), m_toggles.end(),
        [](const Ref<Toggle>& each) { return each && each->IsActive() && each->IsOn(); });
    return found == m_toggles.end() ? nullptr : *found;
}

void ToggleGroup::SwitchAllOff() {
    // The loop runs over a copy, since the handlers it sets off may change the list.
    for (const Ref<Toggle>& toggle : std::vector<Ref<Toggle>>(m_toggles))
        if (toggle) toggle->Switch(false);
}

void Toggle::Describe(Fields& fields) {
    Control::Describe(fields);
    fields("isOn", m_isOn);
    fields("mark", m_mark);
    fields("group", m_group);
    fields("onChange", m_calls);
}

void Toggle::OnCreate() {
    // Reading the fields only sets m_group; this enters the toggle in the group's list.
    SetGroup(m_group);
}

void Toggle::OnEnable() {
    Control::OnEnable();
    ShowMark();
}

void Toggle::SetGroup(Ref<ToggleGroup> group) {
    // Leaving first, even for the same group, prevents double entries. Entries that are gone are
    // cleared as well.
    if (m_group)
        std::erase_if(m_group->m_toggles,
                      [this](const auto& each) { return !each || each == this; });
    m_group = std::move(group);
    if (!m_group) return;
    m_group->m_toggles.push_back(this);
    if (m_isOn) SwitchOthersOff();
}

void Toggle::SetOn(bool on) {
    if (on == m_isOn) return;
    if (!on && m_group && IsActive() && !m_group->AllowsSwitchOff()) return;
    // Set before the others go off, so their handlers already see this one as on.
    m_isOn = on;
    // Also while they are hidden: two would be on when they are shown.
    if (on && m_group) SwitchOthersOff();
    Announce();
}

void Toggle::SwitchOthersOff() {
    for (const Ref<Toggle>& other : std::vector<Ref<Toggle>>(m_group->m_toggles))
        if (other && other != this) other->Switch(false);
}

void Toggle::Switch(bool on) {
    if (m_isOn == on) return;
    m_isOn = on;
    Announce();
}

void Toggle::Announce() {
    ShowMark();
    for (const Call& call : std::vector<Call>(m_calls)) call.Run();
    // The calls before may have switched the toggle again; listeners get the state as it is now.
    m_changed.Invoke(m_isOn);
}

void Toggle::ShowMark() {
    if (m_mark) m_mark->SetEnabled(m_isOn);
}

}  // namespace engine
