#pragma once

#include "wedding/cake/CakeItemButton.h"

namespace game {

// A pattern, or the eraser: outside of the list it turns into the stamp.
class CakePattenButtom : public CakeItemButton {
public:
    void OnDisable() override;

protected:
    void OnStartDarg() override;
    void OnFNDragMove(const PointerEvent& event) override;
    void OnFNDragEnd(const PointerEvent& event) override;
    void MoveBackFinish() override;
};

}  // namespace game
