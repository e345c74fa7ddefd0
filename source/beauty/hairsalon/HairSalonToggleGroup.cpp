/*
 * Keeps two toggle buttons exclusive through a shared signal: a click on one reports the step and
 * tells the other, by number, that it is off. Each button hears every change and takes only its
 * own.
 */
#include "beauty/hairsalon/HairSalonToggleGroup.h"

#include "engine/ioc/Injector.h"
#include "engine/ui/Image.h"

namespace game {

void HairSalonToggleBtn::Describe(Fields& fields) {
    FNToggleButton::Describe(fields);
    fields("index", index);
    fields("m_icon", m_icon);
    fields("m_Selected", m_Selected);
    fields("m_UnSlected", m_UnSlected);
}

void HairSalonToggleBtn::Inject(Injector& injector) {
    FNToggleButton::Inject(injector);
    injector(toggleChangeSignal);
    injector(toNextStepSignal);
}

void HairSalonToggleBtn::AddListeners() {
    toggleChangeSignal->AddListener(this, &HairSalonToggleBtn::toggleChangeHandler);
}

// Each step is what comes after the other one.
void HairSalonToggleBtn::OnButtonClick() {
    // The button that is on ignores clicks, so the step is not reported again.
    if (isOn) return;
    FNToggleButton::OnButtonClick();
    // Button 0 sends Comb and switches 1 off; button 1 sends Dye and switches 0 off.
    toNextStepSignal->Dispatch(index == 1 ? HairSalonStepType::Dye : HairSalonStepType::Comb);
    toggleChangeSignal->Dispatch(index == 1 ? 0 : 1, false);
}

void HairSalonToggleBtn::toggleChangeHandler(int _index, bool _ison) {
    if (_index == index) isOn = _ison;
}

void HairSalonToggleBtn::UpdateSprite() {
    FNToggleButton::UpdateSprite();
    m_icon->SetSprite(isOn ? m_Selected : m_UnSlected);
    m_icon->SetNativeSize();
}

void HairSalonToggleGroup::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("toggleList", toggleList);
    fields("img", img);
}

// The index is not checked: it must lie within toggleList.
void HairSalonToggleGroup::onByIndex(int index, bool isOn) {
    toggleList[static_cast<std::size_t>(index)]->SetOn(isOn);
}

}  // namespace game
