#pragma once

#include "engine/ui/Image.h"
#include "game/lists/FNScrollDragButton.h"
#include "wedding/cake/CakeControl.h"
#include "wedding/cake/CakeItemInfo.h"

namespace game {

// An entry of the kitchen's list. It can be carried to the cake, and comes back.
class CakeItemButton : public FNScrollDragButton {
public:
    void Describe(Fields& fields) override;

    virtual void InitInfo(const CakeItemInfo& _data);
    // The mark of the chosen one. There is one such button in the scene.
    void SetSelected() { ShowMark(true); }
    void SetUnSelected() { ShowMark(false); }
    void Switch() { ShowMark(!InSelected); }
    void SetSelectedButton();
    // Somebody else has put it on the cake.
    void OnDressSelected(bool pSelected);
    const Ref<Image>& Icon() const { return m_Icon; }
    const Ref<SceneObject>& selected() const { return m_Selected; }
    const CakeItemInfo& Info() const { return m_ItemInfo; }

protected:
    void OnStartDarg() override;
    // It is carried, in a scene that is played.
    bool IsOnItsWay() const;
    // Shows the picture while the finger is over the list, and hides it elsewhere; true when it is
    // hidden.
    bool HideIconOutside();

    inline static Ref<CakeItemButton> Selected_Button;
    CakeItemInfo m_ItemInfo;
    // This drag changed the cake.
    bool m_ResultChanged = false;
    Ref<Image> m_Icon;
    Ref<CakeControl> m_CakeControl;

private:
    void ShowMark(bool show);
    void HideGuide();

    bool InSelected = false;
    bool m_GuideEnable = false;
    Ref<SceneObject> m_Selected;
};

}  // namespace game
