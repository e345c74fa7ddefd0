/*
 * Lets the toggles of a ToggleGroup drive the selection of the list. The toggle of each item joins
 * the group and reports its changes to OnToggleChanged, which sets the selected index and then
 * fires the matching event. SelectItemByIndex either switches the toggle and leaves the rest to
 * that report, or mutes the report and sets the index itself.
 */
#pragma once

#include "engine/ui/Toggle.h"
#include "presentation/lists/SelectingViewList.h"

namespace game {

// A list whose items are toggles of one group, which stands on the list's own object.
template <class TItem = Component, class TData = Ref<Object>, class TDataId = std::string>
class ToggleViewList : public SelectingViewList<TItem, TData, TDataId> {
    using Base = SelectingViewList<TItem, TData, TDataId>;

public:
    using typename Base::Item;

    void OnCreate() override {
        m_group = this->template GetComponent<ToggleGroup>();
        // The base adds the items that are there already, and OnItemAdded puts their toggles into
        // m_group, so the group must be found before.
        Base::OnCreate();
    }

    void SelectItemByIndex(int index, bool allowEventDispatch) override;
    void ResetSelected() override {
        // Cleared before the toggles go off: their reports then find no selected item, and no
        // unselected event is fired.
        this->m_selectedIndex = -1;
        if (m_group) m_group->SwitchAllOff();
    }

    // In a group that allows all its toggles to be off.
    Event<Item>& ToggleUnSelectedEvent() { return m_toggleUnSelected; }

protected:
    void OnItemAdded(const Item& itemView, SceneObject& itemGo) override;
    void OnItemRemoved(const Item& itemView, SceneObject& itemGo) override;

private:
    void OnToggleChanged(bool isOn);

    Ref<ToggleGroup> m_group;
    // Set while SelectItemByIndex switches a toggle by itself; OnToggleChanged ignores reports
    // meanwhile.
    bool m_isSilent = false;
    Event<Item> m_toggleUnSelected;
};

template <class V, class D, class I>
void ToggleViewList<V, D, I>::OnItemAdded(const Item& itemView, SceneObject& itemGo) {
    Base::OnItemAdded(itemView, itemGo);
    const auto toggle = itemGo.GetComponent<Toggle>();
    if (!toggle) {
        CoreLogger::LogError("ToggleViewList", "ImplementToggle missing Toggle component");
        return;
    }
    toggle->SetGroup(nullptr);  // most groups don't let their last one be switched off
    toggle->SetOn(false);
    toggle->SetGroup(m_group);
    // Added last, so that the switching off above isn't reported to the list.
    toggle->Changed().Add(this, &ToggleViewList::OnToggleChanged);
}

template <class V, class D, class I>
void ToggleViewList<V, D, I>::OnItemRemoved(const Item& itemView, SceneObject& itemGo) {
    Base::OnItemRemoved(itemView, itemGo);
    if (const auto toggle = itemGo.GetComponent<Toggle>())
        toggle->Changed().Remove(this, &ToggleViewList::OnToggleChanged);
}

template <class V, class D, class I>
void ToggleViewList<V, D, I>::OnToggleChanged(bool isOn) {
    if (m_isSilent || !m_group) return;
    if (isOn) {
        // The report doesn't say which toggle changed, so the group is asked for the one that is
        // on. One that belongs to no item of the list changes nothing.
        const Ref<Toggle> toggle = m_group->GetOn();
        const int index = toggle ? this->IndexOf(toggle->GetObject()) : -1;
        if (index < 0) return;
        this->m_selectedIndex = index;
        this->ToggleSelectedEvent().Invoke(this->SelectedItem());
    } else if (m_group->AllowsSwitchOff() && this->SelectedItem()) {
        // Taken before the index is cleared, as SelectedItem gives none afterwards.
        const Item item = this->SelectedItem();
        this->m_selectedIndex = -1;
        m_toggleUnSelected.Invoke(item);
    }
}

template <class V, class D, class I>
void ToggleViewList<V, D, I>::SelectItemByIndex(int index, bool allowEventDispatch) {
    const auto toggle =
        this->Has(index) ? this->ObjectAt(index)->template GetComponent<Toggle>() : nullptr;
    if (!toggle) return;
    // A change that is told selects the item by itself.
    if (allowEventDispatch && m_group && toggle->IsActive() && !toggle->IsOn())
        return toggle->SetOn(true);
    // Reached when no event is wanted, and also when there is no group or the toggle is inactive
    // or already on. The list then fires no event, even if allowEventDispatch is true.
    m_isSilent = true;
    toggle->SetOn(true);
    m_isSilent = false;
    this->m_selectedIndex = index;
}

}  // namespace game
