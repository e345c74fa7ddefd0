#pragma once

#include "game/ui/FNButton.h"

namespace game {

// The way on from one step of the ceremony to the next. It pulses as soon as it can be taken; while
// it is grey it can't.
class WeddingNextScreenButton : public FNButton {
public:
    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnDisable() override;

    bool grey() const { return mIsGrey; }
    void Setgrey(bool isGrey);
    // Seconds until it pulses.
    void SetwaitTime(float waitTime);

    bool playAnim = true;
    bool playEffect = true;

protected:
    void AddListeners() override;
    void OnButtonClick() override;

private:
    void StartPulse();
    void StopPulse();
    Routine Pulse();

    float animTime = 1, m_WaitTime = 0.5f;
    bool m_DefaultGrey = false, mIsGrey = false;
    RoutineHandle m_pulse;
};

}  // namespace game
