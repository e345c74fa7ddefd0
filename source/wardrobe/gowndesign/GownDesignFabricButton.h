#pragma once

#include "engine/ui/Image.h"
#include "game/lists/FNScrollDragButton.h"

namespace game {

// A fabric in one of its colours.
class GownDesignFabricButton : public FNScrollDragButton {
public:
    void Describe(Fields& fields) override;

    static Ref<GownDesignFabricButton> Create(int texture, int color, Transform& parent);
    void InitInfo(int texture, int color);
    void SetSelected();
    void SetUnSelected();
    int Texture() const { return texIndexId; }
    int ColorId() const { return colorId; }

    Handler<GownDesignFabricButton&> onFabricClick;

protected:
    // The chosen one does nothing.
    void OnButtonClick() override;

private:
    Ref<SceneObject> m_Selected;
    Ref<Image> m_Icon;
    int texIndexId = 0;  // 1 to 3
    int colorId = 0;     // 1 to 4
    bool InSelected = false;
};

}  // namespace game
