#pragma once

#include "wedding/cake/CakeItemButton.h"

namespace game {

// Ties itself around every tier that it is carried over.
class CakeRibbonButton : public CakeItemButton {
protected:
    void OnStartDarg() override;
    void OnFNDragMove(const PointerEvent& event) override;
    void OnFNDragEnd(const PointerEvent& event) override;
};

}  // namespace game
