#pragma once

#include <filesystem>

#include "album/SaveImageCommand.h"
#include "game/ui/DoubleTap.h"
#include "wedding/ceremony/WeddingScreenBaseControl.h"

namespace engine {
class Texture;
}

namespace game {

// A camera button over the party: it takes a picture, which the player looks at, and can keep,
// while everything stands still.
class WeddingShotScreenControl : public WeddingScreenBaseControl {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;

    static constexpr const char* Template = "Canvas_Shot";

    std::string shotName;
    // A picture is being looked at.
    bool IsShoting() const { return isShoting; }
    // By the cross or the back key.
    void Close();

protected:
    void RemoveListeners() override;
    void InitControl() override;
    void OnButtonClick(FNButton& button) override;

private:
    void Shot();
    void Download();
    void Finish();
    // The photo is no longer needed.
    void Clean();
    static std::shared_ptr<Texture> TakePicture();

    Ref<SceneObject> m_ShotButton, m_CenterObj;
    Ref<Image> m_Picture;
    Ref<SaveImageSignal> m_SavePhotoSingal;
    bool isShoting = false;
    std::filesystem::path mTempScreenShot;
    bool m_isStored = false;  // else there was no room for it
    std::string mBytes;       // until they are kept
    DoubleTap m_taps;
};

}  // namespace game
