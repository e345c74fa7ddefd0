#pragma once

#include "engine/ui/Image.h"
#include "presentation/views/GameView.h"
#include "wedding/covershoot/CoverShootSignals.h"

namespace game {

// One of the frames at the edge of the studio: takes a photo, which flies into it.
class CoverShootPhotoView : public GameView {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;
    void OnDisable() override;

    // Ends when the photo has landed.
    Routine TakeShoot();
    void SetSelectedEnable(bool enable) { m_Selected->SetActive(enable); }

    const Ref<Image>& Photo() const { return m_Photo; }
    // The photo's temporary file; empty before there is one.
    const std::string& SavePath() const { return m_SavePath; }
    void DeletePhotoFile();
    CoverPhotoID PhotoID() const { return m_PhotoID; }

private:
    void CaptureScreenshot();
    Routine DelayMove();

    Ref<CSCoverShowSingal> m_CoverShowSingal;
    CoverPhotoID m_PhotoID = CoverPhotoID::CS_Cover_01;
    Ref<SceneObject> m_Selected;
    Ref<Image> m_Photo;
    std::string m_SavePath;
};

}  // namespace game
