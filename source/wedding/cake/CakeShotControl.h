#pragma once

#include <memory>
#include <string>

#include "engine/ui/Image.h"
#include "game/popups/FNPopupView.h"

namespace game {

// Shows a photo of the finished cake, and leads on to the next scene.
class CakeShotControl : public FNPopupView {
public:
    void Describe(Fields& fields) override;
    void OnFirstFrame() override;

protected:
    void PlayEnd() override;

private:
    void Shot();

    Ref<Image> m_Picture;
    std::string shotName = "cake_shot";
    std::string mTempScreenShot;
};

}  // namespace game
