#pragma once

#include "game/ui/FNButton.h"

namespace game {

// Turns all sounds off and on.
class SoundButtonView : public FNToggleButton {
public:
    void OnFirstFrame() override;

protected:
    void OnButtonClick() override;
};

}  // namespace game
