#pragma once

#include "beauty/spa/SpaDragButton.h"

namespace game {

// The strip for the nose. Let go anywhere, it flies to the nose; dragged once more, to its tray.
class SpaNosestripButton : public SpaDragButton {
public:
    // Whether it was pressed on, or pulled off.
    Handler<SpaNosestripButton&, bool> OnDragEnd;
    // On its way to the tray.
    Handler<> OnPulledOff;

    // It can be pulled off, into this slot.
    void StartRemoving(Ref<Transform> slot);

protected:
    void OnFNDragStart(const PointerEvent& event) override;
    void OnFNDragMove(const PointerEvent& event) override;
    void OnFNDragEnd(const PointerEvent& event) override;
    bool IsBusy() const override { return m_isFrozen || SpaDragButton::IsBusy(); }

private:
    Routine PasteOn();
    Routine Remove();
    Routine MoveTo(glm::vec3 position);
    Routine WaitForRemve();

    static constexpr glm::vec3 EndPos{-19, 291, 0};
    static constexpr float speed = 1;

    bool InUsing = false;     // on the nose
    bool m_isFrozen = false;  // on its way, or waiting for the tray
    RoutineHandle m_blink;
};

}  // namespace game
