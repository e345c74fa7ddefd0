#pragma once

#include "wedding/cake/CakeItemButton.h"

namespace game {

// A tube of cream: its tip paints wherever it is drawn over the cake.
class CakeFrostingButton : public CakeItemButton {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;
    void OnCreate() override;

protected:
    void OnStartDarg() override;
    void OnFNDragMove(const PointerEvent& event) override;
    void OnFNDragEnd(const PointerEvent& event) override;

private:
    void Draw();

    Ref<CakeColorSingal> m_ColorSignal;
    Ref<CakeColorEndSingal> m_ColorEndSignal;
    // Where the picture sits while it is carried, and the tube's tip.
    Ref<Transform> m_HandTran, m_DrawTran;
    glm::vec3 m_IconPos{0};
    bool InDraw = false;
};

}  // namespace game
