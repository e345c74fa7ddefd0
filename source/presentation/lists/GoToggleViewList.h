/*
 * Keeps the selection among GoToggles by switching them itself. A click flips the toggle and fires
 * its event; OnToggled finds the item by the toggle's object and selects it, which switches the
 * former one off and the clicked one on. SetIsOn fires no event, so this doesn't come back to
 * OnToggled.
 */
#pragma once

#include "presentation/lists/GoToggle.h"
#include "presentation/lists/SelectingViewList.h"

namespace game {

// A list whose items are switches of two objects. A click on the selected one leaves it selected.
template <class TItem = Component, class TData = Ref<Object>, class TDataId = std::string>
class GoToggleViewList : public SelectingViewList<TItem, TData, TDataId> {
    using Base = SelectingViewList<TItem, TData, TDataId>;

public:
    using typename Base::Item;

    void SelectItemByIndex(int index, bool allowEventDispatch) override {
        if (!this->Has(index)) return;
        // Off comes before on, so that choosing the selected index again ends with its toggle on.
        // With nothing selected the index is -1 and Switch does nothing.
        Switch(this->m_selectedIndex, false);
        this->m_selectedIndex = index;
        Switch(index, true);
        if (allowEventDispatch) this->ToggleSelectedEvent().Invoke(this->SelectedItem());
    }
    void ResetSelected() override {
        this->m_selectedIndex = -1;
        // Goes through all items, so a toggle that is on without being the selected one goes off
        // too.
        for (int i = 0; i < this->Count(); ++i) Switch(i, false);
    }

protected:
    void OnItemAdded(const Item& itemView, SceneObject& itemGo) override {
        Base::OnItemAdded(itemView, itemGo);
        if (const auto toggle = itemGo.GetComponent<GoToggle>())
            toggle->ToggleEvent().Add(this, &GoToggleViewList::OnToggled);
    }
    void OnItemRemoved(const Item& itemView, SceneObject& itemGo) override {
        Base::OnItemRemoved(itemView, itemGo);
        if (const auto toggle = itemGo.GetComponent<GoToggle>())
            toggle->ToggleEvent().Remove(this, &GoToggleViewList::OnToggled);
    }

private:
    void OnToggled(Ref<GoToggle> toggle) {
        // A toggle that isn't on an object of the list gives -1, which SelectItemByIndex ignores.
        SelectItemByIndex(this->IndexOf(toggle->GetObject()), true);
    }
    void Switch(int index, bool on) {
        // ObjectAt doesn't check its index, so Has must come first.
        const auto toggle =
            this->Has(index) ? this->ObjectAt(index)->template GetComponent<GoToggle>() : nullptr;
        if (toggle) toggle->SetIsOn(on);
    }
};

}  // namespace game
