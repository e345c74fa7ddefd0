/*
 * Takes a photo of the cake as soon as the popup has its first frame, shows it, and writes it to a
 * file. The main camera is borrowed for this: Shot moves, turns and zooms it, takes the picture
 * and puts it back. Download later reads that file and sends its bytes out by signal, once per
 * photo.
 */
#include "wedding/cake/CakeShotControl.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include "engine/device/Application.h"
#include "engine/ioc/Injector.h"
#include "engine/resource/Files.h"
#include "game/analytics/FNBehavior.h"
#include "game/scenes/GameMainController.h"
#include "game/ui/FNButton.h"
#include "game/utilities/FNLoad.h"
#include "game/utilities/FNPosition.h"
#include "game/utilities/FNTool.h"
#include "wedding/cake/CakeControl.h"
#include "wedding/cake/CakeData.h"
#include "wedding/cake/CakeUIControl.h"

namespace game {
namespace {

constexpr const char* shotName = "cake_shot";
constexpr glm::vec2 PhotoSize{740, 530};
// The height of the photo by that of the cake on its plate.
constexpr float PhotoRoom = 1.08f;

}  // namespace

void CakeShotControl::Describe(Fields& fields) {
    FNPopupView::Describe(fields);
    fields("m_Picture", m_Picture);
}

void CakeShotControl::Inject(Injector& injector) {
    FNPopupView::Inject(injector);
    injector(m_SavePhotoSingal);
}

void CakeShotControl::OnFirstFrame() {
    FNPopupView::OnFirstFrame();
    Shot();
}

void CakeShotControl::Shot() {
    const Ref<Camera> camera = Camera::Main();
    if (!camera) return;
    Transform& place = camera->GetTransform();
    // Kept because LookAt and the zoom below overwrite them.
    const glm::vec3 angles = place.GetLocalAngles();
    const float fieldOfView = camera->GetFieldOfView();
    FNTransformExtensions::SetLocal_X(place, 0);
    // Looks closer at the cake than the player did, so that it fills the photo.
    if (const Ref<CakeControl> cake = CakeData::CakeUI ? CakeData::CakeUI->Cake() : nullptr) {
        const Bounds bounds = cake->GetBounds();
        const glm::vec3 size = bounds.Size();
        place.LookAt(bounds.Center());
        // Seen from above, its depth stands over its height.
        const glm::vec3 up = place.Up();
        // The photo must hold the cake both ways, so its width is turned into the height that it
        // needs in these proportions. A cake 2 wide and 1.5 high, seen level, needs the larger of
        // 1.5 and 2 * 530 / 740 = 1.43.
        const float seen = size.y * std::abs(up.y) + size.z * std::abs(up.z),
                    high = std::max(seen, size.x * PhotoSize.y / PhotoSize.x),
                    away = glm::distance(place.GetPosition(), bounds.Center());
        // Half the height over the distance is the tangent of half the angle. With 1.5 high at a
        // distance of 5 that is 1.08 * 1.5 / 2 / 5 = 0.162, so the field of view becomes about
        // 18.4 degrees.
        camera->SetFieldOfView(glm::degrees(2 * std::atan(PhotoRoom * high / 2 / away)));
    }
    const int height = Application::ScreenHeight();
    // Full screen height in the photo's proportions: 1080 high gives 1507 wide.
    const float width = std::floor(static_cast<float>(height) * PhotoSize.x / PhotoSize.y);
    const std::shared_ptr<Texture> photo =
        FNLoad::GetScreenShotWithRect({0, 0, width, static_cast<float>(height)}, nullptr, false);
    // Comes before the check of the photo, so the player's view returns even when none was made.
    // The sideways place is a constant, not a saved value.
    FNTransformExtensions::SetLocal_X(place, CakeControl::CameraX);
    place.SetLocalAngles(angles);
    camera->SetFieldOfView(fieldOfView);
    if (!photo) return;
    if (m_Picture) {
        m_Picture->SetSprite(FNTool::TextureToSprite(photo));
        m_Picture->SetColor(Color::White);
    }
    mTempScreenShot = FNLoad::SaveTexture(fmt::format("wedding_{}.png", shotName), *photo);
    m_isTaken = true;
}

void CakeShotControl::OnButtonClick(FNButton& button) {
    if (button.ButtonID() == GameButtonID::Download) return Download();
    FNPopupView::OnButtonClick(button);
}

void CakeShotControl::Download() {
    // Also stops a download when Shot ended early and there is no file to read.
    if (!std::exchange(m_isTaken, false)) return;  // once is enough
    // The popup closes whatever the answer to the signal is.
    m_SavePhotoSingal->DispatchCopy(shotName, Files::Read(mTempScreenShot),
                                    {this, [this](bool) { ClosePopup(); }});
}

void CakeShotControl::PlayEnd() {
    FNBehavior::SetSceneState(SceneEnterEventType::From_Done_Click, GameSceneID::Spa);
    GameMainController::EnterScene(GameSceneID::Spa);
}

}  // namespace game
