#pragma once

#include "game/scenes/FNGameView.h"

namespace game {

// Swallows every touch on the whole screen while its mask is shown.
class ScreenMaskControl : public FNGameView {
public:
    void Describe(Fields& fields) override {
        FNGameView::Describe(fields);
        fields("m_ScreenMask", m_ScreenMask);
    }
    void SetTouchEnable(bool enable) {
        if (m_ScreenMask) m_ScreenMask->SetActive(!enable);
    }
    bool IsMaskPresent() const { return m_ScreenMask && m_ScreenMask->IsActiveSelf(); }

private:
    Ref<SceneObject> m_ScreenMask;
};

}  // namespace game
