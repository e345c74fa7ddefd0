#include "wedding/ceremony/WeddingShotScreenControl.h"

#include "engine/device/Application.h"
#include "engine/ioc/Injector.h"
#include "engine/render/RenderTexture.h"
#include "engine/resource/Files.h"
#include "engine/routine/Clock.h"
#include "engine/ui/Image.h"
#include "game/scenes/GameMainController.h"
#include "game/utilities/FNAction.h"
#include "game/utilities/FNTool.h"

namespace game {

void WeddingShotScreenControl::Describe(Fields& fields) {
    WeddingScreenBaseControl::Describe(fields);
    fields("m_ShotButton", m_ShotButton);
    fields("m_CenterObj", m_CenterObj);
    fields("m_Picture", m_Picture);
}

void WeddingShotScreenControl::Inject(Injector& injector) {
    WeddingScreenBaseControl::Inject(injector);
    injector(m_SavePhotoSingal);
}

void WeddingShotScreenControl::InitControl() {
    WeddingScreenBaseControl::InitControl();
    m_CenterObj->SetActive(false);
    FNAction::ScalePingPongTo(*m_ShotButton, glm::vec3(1.1f), 0.5f, Ease::Linear);
}

void WeddingShotScreenControl::RemoveListeners() {
    Clock::SetTimeScale(1);
    WeddingScreenBaseControl::RemoveListeners();
}

void WeddingShotScreenControl::OnButtonClick(FNButton& button) {
    if (button.ButtonID() == GameButtonID::Popup_Close) return Close();
    // The photo comes up with a button where the shutter was.
    if (m_taps.IsTooSoon()) return;
    if (button.ButtonID() == GameButtonID::Download) return Download();
    if (button.ButtonID() != GameButtonID::Photo_ScreenShot)
        return WeddingScreenBaseControl::OnButtonClick(button);
    Clock::SetTimeScale(0);
    Shot();
    // A large picture takes its time, and nobody sees it before.
    m_taps.Begin();
}

// What all cameras but the interface's see, as wide as the frame.
std::shared_ptr<Texture> WeddingShotScreenControl::TakePicture() {
    const int height = Application::ScreenHeight();
    const auto picture = std::make_shared<RenderTexture>(height * 740 / 530, height, 4);
    const Ref<Camera> interface = GameMainController::UICamera();
    for (const Ref<Camera>& camera : Camera::Active()) {
        if (camera == interface || camera->GetTarget() || camera->GetOrder() > 0) continue;
        // A picture that is kept is looked at longer than a film.
        const float coarseness = camera->GetCoarseness();
        camera->SetCoarseness(1);
        camera->SetTarget(picture);
        camera->Draw();
        camera->SetTarget(nullptr);
        camera->SetCoarseness(coarseness);
    }
    return picture->Read(false);
}

void WeddingShotScreenControl::Shot() {
    isShoting = true;
    m_ShotButton->SetActive(false);
    m_CenterObj->SetActive(true);
    const std::shared_ptr<Texture> picture = TakePicture();
    if (!picture) return;
    m_Picture->SetSprite(FNTool::TextureToSprite(picture));
    m_Picture->SetColor({1, 1, 1, 1});
    mTempScreenShot = Application::Facts().cacheFolder / fmt::format("wedding_{}.png", shotName);
    mBytes = picture->EncodePng();
    m_isStored = Files::Write(mTempScreenShot, mBytes);
}

void WeddingShotScreenControl::Download() {
    std::error_code problem;
    if (m_isStored && !std::filesystem::exists(mTempScreenShot, problem)) return Finish();
    if (mBytes.empty()) return;
    // By then the player may look at another one.
    const Handler<bool> finish(this, [this](bool) {
        if (mBytes.empty()) Finish();
    });
    m_SavePhotoSingal->DispatchCopy(shotName, std::exchange(mBytes, {}), finish);
}

void WeddingShotScreenControl::Close() {
    Finish();
    // The shutter is elsewhere on the screen than the cross: its next tap is no second one.
    m_taps = {};
}

void WeddingShotScreenControl::Finish() {
    isShoting = false;
    m_ShotButton->SetActive(true);
    m_CenterObj->SetActive(false);
    Clean();
    Clock::SetTimeScale(1);
}

void WeddingShotScreenControl::Clean() {
    m_Picture->SetSprite(nullptr);
    mBytes.clear();
}

}  // namespace game
