#pragma once

#include "game/ui/DoubleTap.h"
#include "game/ui/FNButton.h"
#include "wedding/ceremony/VenueCategory.h"

namespace game {

class VenueCategoryButton;
class VenueItemButton;

// A category has become the chosen one.
class VenueCategoryClickSignal : public Signal<VenueCategoryButton*> {};
// An item was chosen, or was the chosen one until now.
class VenueItemClickSignal : public Signal<VenueItemButton*> {};

// One of the tabs, of which exactly one is chosen.
class VenueCategoryButton : public FNButton {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;

    VenueCategory category = VenueCategory::None;
    bool selectState() const { return mSelectState; }

protected:
    void AddListeners() override;
    void OnButtonClick() override;

private:
    void SetselectState(bool selected);
    void OnClickSignalCallback(VenueCategoryButton* button);

    Ref<SceneObject> m_Select, m_Unselect;
    Ref<VenueCategoryClickSignal> OnClickSignal;
    bool mSelectState = false;
};

// An item in the list of its category, of which one or none is chosen.
class VenueItemButton : public FNButton {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;

    void Init(const VenueItemButtonData& data, bool selected);
    const VenueItemButtonData& ItemData() const { return itemData; }
    bool select() const { return Select; }
    // Everybody hears of it.
    void Setselect(bool selected);

protected:
    void AddListeners() override;
    void OnButtonClick() override;

private:
    void Mark(bool selected);
    void OnItemClickSignalCallback(VenueItemButton* button);

    Ref<Image> m_IconImage;
    Ref<SceneObject> m_Select;
    Ref<VenueItemClickSignal> mItemClickSignal;
    VenueItemButtonData itemData;
    bool Select = false;
    DoubleTap m_taps;
};

}  // namespace game
