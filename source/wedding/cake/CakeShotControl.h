#pragma once

#include <string>

#include "album/SaveImageCommand.h"
#include "engine/ui/Image.h"
#include "game/popups/FNPopupView.h"

namespace game {

// Shows a photo of the finished cake, which the player may keep, and leads on to the next scene.
class CakeShotControl : public FNPopupView {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;
    void OnFirstFrame() override;

protected:
    void OnButtonClick(FNButton& button) override;
    void PlayEnd() override;

private:
    void Shot();
    void Download();

    Ref<SaveImageSignal> m_SavePhotoSingal;
    Ref<Image> m_Picture;
    std::string mTempScreenShot;
    bool m_isTaken = false;  // and not saved yet
};

}  // namespace game
