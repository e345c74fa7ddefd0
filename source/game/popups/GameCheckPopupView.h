#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/popups/FNPopupView.h"

namespace game {

// Shows how many of a scene's items are finished.
class GameCheckPopupView : public FNPopupView {
public:
    void Describe(Fields& fields) override;

protected:
    void Init() override;

private:
    Ref<Text> ProcressText;
    Ref<Image> ProcressImage;
};

}  // namespace game
