#pragma once

#include "game/ui/FNButton.h"

namespace game {

// Turns all sounds off and on.
class SoundButtonView : public FNToggleButton {
public:
    void OnFirstFrame() override;
    // The settings, which open over it, can change the sound too.
    void OnFrame() override;

protected:
    void OnButtonClick() override;
};

}  // namespace game
