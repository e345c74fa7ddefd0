#pragma once

#include "presentation/views/GameView.h"

namespace game {

// Lets the panel of a modal appear and disappear, without anything else of a popup.
class FenuUIPopupView : public GameView {
public:
    void Describe(Fields& fields) override;
    void Offer(Operations& operations) override;
    void DisappearPopupView();

    bool handleDisappear = true;
    bool ignoreTimeScale = true;
    Ref<SceneObject> uiScaleParent;
    Ref<SceneObject> grayBgObj;

protected:
    void OnRegister() override;
    void OnUnRegister() override;

private:
    void AppearPopupView();
};

}  // namespace game
