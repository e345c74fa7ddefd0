#pragma once

#include "presentation/lists/GenericViewList.h"

namespace game {

// A list of which one item at most is selected. The selection stays with its item when others are
// removed, and ends with it.
template <class TItem = Component, class TData = Ref<Object>, class TDataId = std::string>
class SelectingViewList : public GenericViewList<TItem, TData, TDataId> {
    using Base = GenericViewList<TItem, TData, TDataId>;

public:
    using typename Base::Item;

    // -1 and none when no item is selected.
    int SelectedIndex() const { return m_selectedIndex; }
    Item SelectedItem() const { return this->ItemAt(m_selectedIndex); }
    // With or without the events of the list. An index or id that isn't there changes nothing.
    virtual void SelectItemByIndex(int index, bool allowEventDispatch) = 0;
    void SelectItemById(const TDataId& id, bool allowEventDispatch) {
        SelectItemByIndex(this->GetItemIndexById(id), allowEventDispatch);
    }
    virtual void ResetSelected() = 0;

    Event<Item>& ToggleSelectedEvent() { return m_toggleSelected; }

protected:
    void OnIndexRemoved(int removed) override {
        if (removed == m_selectedIndex)
            m_selectedIndex = -1;
        else if (removed < m_selectedIndex)
            --m_selectedIndex;
    }

    int m_selectedIndex = -1;

private:
    Event<Item> m_toggleSelected;
};

}  // namespace game
