#include "wedding/cake/CakeShotControl.h"

#include <fmt/format.h>

#include "engine/device/Application.h"
#include "engine/object/Levels.h"
#include "game/analytics/FNBehavior.h"
#include "game/scenes/GameMainController.h"
#include "game/utilities/FNLoad.h"
#include "game/utilities/FNPosition.h"
#include "game/utilities/FNTool.h"
#include "wedding/cake/CakeControl.h"

namespace game {

void CakeShotControl::Describe(Fields& fields) {
    FNPopupView::Describe(fields);
    fields("m_Picture", m_Picture);
}

void CakeShotControl::OnFirstFrame() {
    FNPopupView::OnFirstFrame();
    Shot();
}

void CakeShotControl::Shot() {
    const Ref<Camera> camera = Camera::Main();
    if (!camera) return;
    FNTransformExtensions::SetLocal_X(camera->GetTransform(), 0);
    const int height = Application::ScreenHeight();
    const std::shared_ptr<Texture> photo = FNLoad::GetScreenShotWithRect(
        {0, 0, static_cast<float>(height * 740 / 530), static_cast<float>(height)}, nullptr, false);
    FNTransformExtensions::SetLocal_X(camera->GetTransform(), CakeControl::CameraX);
    if (!photo) return;
    if (m_Picture) {
        m_Picture->SetSprite(FNTool::TextureToSprite(photo));
        m_Picture->SetColor(Color::White);
    }
    mTempScreenShot = FNLoad::SaveTexture(fmt::format("wedding_{}.png", shotName), *photo);
}

void CakeShotControl::PlayEnd() {
    // The map stands in for a scene that isn't there.
    const bool hasSpa = Levels::Exists(GameSceneIDExtensions::GetSceneName(GameSceneID::Spa));
    const GameSceneID next = hasSpa ? GameSceneID::Spa : GameSceneID::Map;
    FNBehavior::SetSceneState(SceneEnterEventType::From_Done_Click, next);
    GameMainController::EnterScene(next);
}

}  // namespace game
