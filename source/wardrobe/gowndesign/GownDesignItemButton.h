#pragma once

#include "game/data/FNDressItemData.h"
#include "wardrobe/dressup/DressDragButton.h"

namespace game {

// A part of a gown in the studio's lists: a top, a bottom, sleeves or a belt.
class GownDesignItemButton : public DressDragButton {
public:
    void Describe(Fields& fields) override;

    static Ref<GownDesignItemButton> Create(Transform& parent, const FNDressItemData& item);
    virtual void InitInfo(const FNDressItemData& item);
    bool EnableSelcted() const override { return Index() != 0; }
    const FNDressItemData& ItemData() const { return m_ItemData; }
    int Index() const { return m_ItemData.itemIndex; }
    DressCategory Category() const { return m_ItemData.category; }

    Handler<GownDesignItemButton&> onDressItemClick;

protected:
    void OnButtonClick() override;
    // Named after the item that its picture shows.
    void Show(const FNDressItemData& pictured);

    FNDressItemData m_ItemData;

private:
    Ref<Image> m_Icon;
};

// A corsage. Its design is the item's number in hundreds; the rest is the bottom that it was made
// for, which its picture doesn't tell.
class GownDesignCorsageButton : public GownDesignItemButton {
public:
    static Ref<GownDesignCorsageButton> Create(Transform& parent, const FNDressItemData& item);
    void InitInfo(const FNDressItemData& item) override;
};

}  // namespace game
