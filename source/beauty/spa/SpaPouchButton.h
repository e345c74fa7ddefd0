#pragma once

#include "beauty/spa/SpaDragButton.h"

namespace game {

// Rubs the shadows below the eyes away.
class SpaPouchButton : public SpaDragButton {
public:
    void OnFirstFrame() override;

protected:
    void OnButtonPress(bool press) override;
    void BeginUse() override;
    void Use() override;
    void EndUse() override;

private:
    void TakeOffRest();

    bool m_Finished = false;  // before this drag
    bool PlayedEffect = false;
};

}  // namespace game
