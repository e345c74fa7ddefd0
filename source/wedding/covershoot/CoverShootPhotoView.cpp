/*
 * Takes a screenshot with the chosen design over it, keeps it both as a sprite and as a temporary
 * file, and then flies the image from the middle of the screen into its frame. TakeShoot runs the
 * capture first and waits for the flight. The frame holds one file at a time, and its owner asks
 * for the deletion of the last one.
 */
#include "wedding/covershoot/CoverShootPhotoView.h"

#include <fmt/format.h>

#include <filesystem>

#include "engine/device/Application.h"
#include "engine/ioc/Injector.h"
#include "engine/render/ParticleSystem.h"
#include "engine/resource/Files.h"
#include "engine/routine/Routine.h"
#include "game/audio/FNSound.h"
#include "game/utilities/FNAction.h"
#include "game/utilities/FNLoad.h"
#include "game/utilities/FNTool.h"

namespace game {
namespace {

constexpr int PhotoWidth = 1024;

glm::vec3 ScreenCentre() {
    return FNTool::GetScreenToUIWorldPos(
        glm::vec3(Application::ScreenWidth() / 2, Application::ScreenHeight() / 2, 0));
}

}  // namespace

void CoverShootPhotoView::Describe(Fields& fields) {
    GameView::Describe(fields);
    fields("m_PhotoID", m_PhotoID);
    fields("m_Selected", m_Selected);
    fields("m_Photo", m_Photo);
}

void CoverShootPhotoView::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(m_CoverShowSingal);
}

void CoverShootPhotoView::OnDisable() {
    GameView::OnDisable();
    if (m_Photo) m_Photo->SetSprite(nullptr);
}

Routine CoverShootPhotoView::TakeShoot() {
    CaptureScreenshot();
    Routine flight = DelayMove();
    co_yield flight;
}

void CoverShootPhotoView::CaptureScreenshot() {
    m_CoverShowSingal->Dispatch(true);
    const auto photo = FNLoad::GetScreenShotWithWidth(PhotoWidth, nullptr, false);
    // The overlay is taken away before the result is checked, so a failed capture doesn't leave it
    // over the studio.
    m_CoverShowSingal->Dispatch(false);
    if (!photo) return;
    m_Photo->SetSprite(FNTool::TextureToSprite(photo));
    FNSound::Play(GameAudioType::Party_ScreenShoot);
    // Must come before m_SavePath gets its new value, or the path of the former file would be lost
    // and the file would remain.
    DeletePhotoFile();
    m_SavePath = FNLoad::SaveTexture(fmt::format("shot_{}.png", FNTool::GetTime()), *photo);
}

void CoverShootPhotoView::DeletePhotoFile() {
    std::error_code problem;
    // Before the first photo the path is empty and counts as not existing, so nothing is deleted.
    // The same holds for a second call, as the path is kept after the deletion. With the error
    // code, a failing check doesn't throw.
    if (std::filesystem::exists(m_SavePath, problem)) Files::Delete(m_SavePath);
}

Routine CoverShootPhotoView::DelayMove() {
    SceneObject& photo = m_Photo->GetObject();
    Transform& place = photo.GetTransform();
    // The flight ends at local zero, the photo's place in its frame, so the start has to be given
    // in the parent's space too.
    const glm::vec3 centre = place.GetParent()->ToLocal(ScreenCentre());
    place.SetLocalPosition({centre.x, centre.y, 0});
    place.SetLocalScale(glm::vec3(3));
    photo.SetActive(true);
    FNAction::ScaleTo(photo, glm::vec3(2), 0.3f, Ease::Linear);
    co_yield Seconds(0.3);
    FNAction::ScaleTo(photo, glm::vec3(1.5f), 0.3f, Ease::Linear);
    co_yield Seconds(0.3);
    FNAction::MoveLocal(photo, glm::vec3(0), 0.5f, Ease::Linear);
    FNAction::ScaleTo(photo, glm::vec3(1), 0.5f, Ease::Linear);
    // The full turn is made in two halves of 0.25 seconds, which end together with the 0.5 seconds
    // of the move.
    FNAction::RotateToZ(photo, 180, 0.25f, Ease::Linear);
    co_yield Seconds(0.25);
    FNAction::RotateToZ(photo, 360, 0.25f, Ease::Linear);
    co_yield Seconds(0.25);
    if (const auto sparkle = GetComponentInChildren<ParticleSystem>()) sparkle->Play();
    SetSelectedEnable(true);
}

}  // namespace game
