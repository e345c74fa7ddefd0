#pragma once

#include "presentation/views/GameView.h"

namespace game {

// Shows how to cut the cake: a finger runs along an arrow, which then beats.
class ArrowGuide : public GameView {
public:
    void Describe(Fields& fields) override;

    // Also once more, for who has missed it.
    void PlayStart();
    // For good.
    void PlayEnd();

protected:
    void AddListeners() override;

private:
    void Show(bool show);
    void CallOn();

    static constexpr float mAnimTime = 1.5f;
    static constexpr int mRepeatCount = 3;

    Ref<SceneObject> m_Finger, m_EndPos, m_Arrow;
};

}  // namespace game
