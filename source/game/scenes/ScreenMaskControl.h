#pragma once

#include "presentation/views/GameView.h"

namespace game {

// Swallows every touch on the whole screen while its mask is shown.
class ScreenMaskControl : public GameView {
public:
    void Describe(Fields& fields) override {
        GameView::Describe(fields);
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
