/*
 * Photographs the player's work and stores it as PNG files in the data folder. A scene's method
 * picks a camera and a framing, takes the picture as a plain screenshot or, for icons and
 * portraits, as a transparent one, and passes it to Write. What can't be written waits in Unsaved
 * under its path, so code that deletes or renames a picture has to deal with both the file and the
 * waiting entry. Cameras made for a picture are destroyed once it is taken; the main camera is
 * left alone.
 */
#include "album/CharacterSnapshotControl.h"

#include <fmt/format.h>

#include <filesystem>

#include "album/WeddingBookPopup.h"
#include "characters/FNCharacterBody.h"
#include "engine/device/Application.h"
#include "engine/device/Console.h"
#include "engine/render/Texture.h"
#include "engine/resource/Files.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Unsaved.h"
#include "game/utilities/FNLoad.h"

namespace game {
namespace {

namespace fs = std::filesystem;

constexpr const char* SnapshotCamera = "CharacterSnapshotTemplate";
// Width to height of an upright page, about 0.72: a strip of a screen 768 high is about 555 wide.
constexpr float Upright = 130.0f / 180.0f;
// Bit 10 alone, so a camera with this mask draws layer 10 and nothing else.
constexpr std::uint32_t DressLayer = 1u << 10;
// Bits 0 to 30 are set and bit 31 is clear.
constexpr std::uint32_t AllButLastLayer = 0x7FFFFFFF;
constexpr Rect Portrait{0, 0, 300, 300};

std::string Path(const std::string& name) {
    return (Application::Facts().dataFolder / name).string();
}

// Encodes the picture once and tries to store it. If that fails, the same attempt is kept under
// the path for a later retry; if it succeeds, an older attempt for that path is dropped, as it
// would overwrite the newer picture.
void Write(const std::string& path, const std::shared_ptr<Texture>& picture,
           const CharacterSnapshotControl::Listing& list = nullptr) {
    if (!picture) return Console::Error("There is no picture for " + path);
    // Holds the bytes and the listing by value, because a retry can come long after this call and
    // its texture are gone.
    const auto save = [bytes = picture->EncodePng(), list](const std::string& place) {
        // The order matters: the listing runs only after the file is written, so nothing is listed
        // without its picture. If the listing fails, the whole attempt counts as failed.
        return Files::Write(place, bytes) && (!list || list());
    };
    if (save(path))
        Unsaved::Remove(path);
    else
        Unsaved::Add(path, save);
    Resources::ReleaseUnused();
}

void MarkNewPage() {
    WeddingBookPopup::HadSceneFinished = true;
}

// A strip of the whole screen, whose middle lies left of the screen's by that many of 768 lines.
void ShotStrip(GameSceneID scene, float shift) {
    const float width = static_cast<float>(Application::ScreenWidth());
    const float height = static_cast<float>(Application::ScreenHeight());
    const float strip = height * Upright;
    // The shift grows with the screen. At 1366 by 768 a shift of 85 gives 683 - 85 - 277.3, so the
    // strip starts at about 320.7; on a screen twice as high the shift is 170 pixels.
    const float left = width / 2 - shift * height / 768 - strip / 2;
    Write(CharacterSnapshotControl::WeddingBookSnapPath(scene),
          FNLoad::GetScreenShotWithRectaa({left, 0, strip, height}, nullptr));
    MarkNewPage();
}

// Takes the same picture on black and on white, which tells how transparent each pixel is.
std::shared_ptr<Texture> ShotTransparent(Camera& camera,
                                         const std::function<std::shared_ptr<Texture>()>& take) {
    // The scene must not change between the two shots, since they are compared pixel by pixel.
    camera.SetBackground(Color::Black);
    const auto onBlack = take();
    camera.SetBackground(Color::White);
    const auto picture = take();
    if (onBlack && picture) {
        // The picture on white is edited in place and becomes the result. Both shots come from the
        // same function and so have the same size, which the shared index relies on.
        std::vector<Color32>& pixels = picture->EditPixels();
        const std::vector<Color32>& black = onBlack->GetPixels();
        for (std::size_t i = 0; i < pixels.size(); ++i)
            if (black[i] != Color32())
                pixels[i] = Color32(
                    CharacterSnapshotControl::GetColor(black[i].ToColor(), pixels[i].ToColor()));
    }
    // Destroys the camera's whole object, so the caller must pass one made for this picture, never
    // the main camera, and can't use it afterwards.
    camera.GetTransform().GetRoot().GetObject().Destroy();
    return picture;
}

Ref<Camera> MakeCamera() {
    return FNLoad::LoadResource<Camera>(SnapshotCamera, glm::vec3(0));
}

}  // namespace

// The second argument is ignored, here and in the three methods below: a picture is read from the
// same path to which it is written.
std::string CharacterSnapshotControl::WeddingBookSnapPath(GameSceneID scene, SnapShotPathModel) {
    return Path(fmt::format("WeddingBook_{}.png", GameSceneIDExtensions::GetSceneName(scene)));
}

std::string CharacterSnapshotControl::WeddingBookCovershotTempPath(int index, SnapShotPathModel) {
    return Path(fmt::format("WeddingBook_CoverShoot_{:03}.png", index));
}

std::string CharacterSnapshotControl::SnapShotPath(SnapshotPath kind, SnapShotPathModel) {
    if (kind == SnapshotPath::None) return "";
    return Path(fmt::format("SnapShot_{}.png", EnumName(kind)));
}

std::string CharacterSnapshotControl::PlayerDesignIconPath(int index, SnapShotPathModel) {
    return Path(fmt::format("playerdesign_{}.png", index));
}

// The waiting entry goes too, or a later retry would bring the deleted picture back.
void CharacterSnapshotControl::DeletePicture(const std::string& path) {
    Unsaved::Remove(path);
    Files::Delete(path);
}

void CharacterSnapshotControl::RetryPlayerDesignIcons() {
    // Ends before the index, so it is the beginning that all paths from PlayerDesignIconPath
    // share.
    Unsaved::Retry(Path("playerdesign_"));
}

void CharacterSnapshotControl::ShotBrideDressScene() {
    ShotByRatio(ShotCamera({0.4f, 1.28f, -0.035f}, {12, -180, 0}),
                WeddingBookSnapPath(GameSceneID::Dress_Bride), 1);
}

void CharacterSnapshotControl::ShotGroomDressScene() {
    ShotByRatio(ShotCamera({0.45f, 1.35f, 0.2f}, {12, -180, 0}),
                WeddingBookSnapPath(GameSceneID::Dress_Groom), 1);
}

void CharacterSnapshotControl::ShotCakeScene() {
    ShotByRatio(ShotCamera({0, 0.68f, 1.35f}, {14.5f, -180, 0}),
                WeddingBookSnapPath(GameSceneID::Cakedesign), Upright);
    MarkNewPage();
}

void CharacterSnapshotControl::ShotHairSalonScene() {
    ShotByRatio(Camera::Main(), WeddingBookSnapPath(GameSceneID::HairSalon), Upright);
    MarkNewPage();
}

void CharacterSnapshotControl::ShotSpaScene() {
    ShotStrip(GameSceneID::Spa, 85);
}

void CharacterSnapshotControl::ShotMakeupScene() {
    ShotStrip(GameSceneID::MakeUp, 170);
}

void CharacterSnapshotControl::ShotGownDesignDress(const std::string& iconPath,
                                                   const Listing& list) {
    // Else earlier ones would be listed as newer than this one.
    RetryPlayerDesignIcons();
    // So high that the head, which lies on the same layer as the gown, is not cut off.
    Shot(iconPath, 512, DressLayer, {0.2f, 1.44f, 0.25f}, {14.2f, 180, 0}, list);
    // The icon's camera is already destroyed and saw only the gown's layer, so the page needs a
    // new one.
    ShotByRatio(ShotCamera({0.1f, 1.49f, 0.21f}, {14.2f, -180, 0}),
                WeddingBookSnapPath(GameSceneID::GownDesign), Upright);
    MarkNewPage();
}

void CharacterSnapshotControl::ShotCoverShotScene(int index) {
    const std::string candidate = WeddingBookCovershotTempPath(index);
    // While this one waits for room, an earlier shoot's would become the cover.
    DeletePicture(candidate);
    ShotByRatio(ShotCamera({-0.1f, 1.5f, 2.8f}, {12, -180, 0}), candidate, Upright);
}

void CharacterSnapshotControl::SaveCoverShootScene(int index) {
    const std::string candidate = WeddingBookCovershotTempPath(index);
    const std::string page = WeddingBookSnapPath(GameSceneID::CoverShoot);
    // The chosen candidate is in one of two places. If it still waits to be written, its entry
    // gets the page's path and is tried again at once; otherwise its file is renamed.
    if (Unsaved::Rename(candidate, page)) {
        Unsaved::Retry();
    } else {
        std::error_code problem;
        // Without a candidate the present page stays, and no new page is announced.
        if (!fs::exists(candidate, problem)) return;
        // In one step, so that there is always a page.
        fs::rename(candidate, page, problem);
        if (problem) return Console::Error("The cover can't be kept: " + problem.message());
        // Left waiting, it would replace the page just chosen at the next retry.
        Unsaved::Remove(page);  // an earlier choice
    }
    MarkNewPage();
}

void CharacterSnapshotControl::ShotHead(FNCharacterBody& body, const std::string& path) {
    if (body.SnapshotHead) Shot(body, *body.SnapshotHead, path, false);
}

Ref<Camera> CharacterSnapshotControl::ShotCamera(const glm::vec3& position,
                                                 const glm::vec3& angles) {
    const Ref<Camera> camera = MakeCamera();
    if (!camera) return nullptr;
    // The camera hangs below this object and keeps its own offset, so the position given is not
    // exactly where the camera stands.
    Transform& top = camera->GetTransform().GetRoot();
    top.SetPosition(position);
    top.SetAngles(angles);
    camera->SetLayers(AllButLastLayer);
    return camera;
}

void CharacterSnapshotControl::ShotByRatio(Ref<Camera> camera, const std::string& path,
                                           float ratio) {
    if (!camera) return;
    // On a screen 768 high the picture is 384 high, and 384 wide with a ratio of 1 or about 277
    // wide with the upright one.
    const float height = static_cast<float>(Application::ScreenHeight()) / 2;
    const auto picture =
        FNLoad::GetScreenShotWithRect({0, 0, height * ratio, height}, camera, false);
    // The main camera belongs to the scene and has to outlive the picture.
    if (camera != Camera::Main()) camera->GetTransform().GetRoot().GetObject().Destroy();
    Write(path, picture);
}

void CharacterSnapshotControl::Shot(FNCharacterBody& body, const Transform& anchor,
                                    const std::string& path, bool hideBody) {
    const Ref<Camera> camera = MakeCamera();
    if (!camera) return;
    // The anchors say where the camera itself stands, not the object that it hangs behind.
    camera->GetTransform().SetPosition(anchor.GetPosition());
    camera->GetTransform().SetRotation(anchor.GetRotation());
    if (hideBody && body.Body) body.Body->SetActive(false);
    Write(path, ShotTransparent(*camera, [&] {
              return FNLoad::GetScreenShotWithRect(Portrait, camera, true);
          }));
    // Only now, as both shots for the transparency need the body hidden.
    if (body.Body) body.Body->SetActive(true);
}

void CharacterSnapshotControl::Shot(const std::string& path, int width, std::uint32_t mask,
                                    const glm::vec3& position, const glm::vec3& angles,
                                    const Listing& list) {
    const Ref<Camera> camera = ShotCamera(position, angles);
    if (!camera) return;
    // Replaces the mask that ShotCamera has set.
    camera->SetLayers(mask);
    const auto picture = ShotTransparent(
        *camera, [&] { return FNLoad::GetScreenShotWithWidth(width, camera, true); });
    Write(path, picture, list);
}

Color CharacterSnapshotControl::GetColor(const Color& onBlack, const Color& onWhite) {
    // Red alone decides. A half transparent pure red shows 0.5 on black and 1 on white: alpha is
    // 0.5 + 1 - 1 = 0.5, and dividing 0.5 by it gives back the full red of 1.
    const float alpha = GetAlpha(onBlack.r, onWhite.r);
    // Bare ground shows 0 on black and 1 on white, so alpha is 0 and the division below must not
    // happen.
    if (alpha <= 0) return {0, 0, 0, 0};
    return {onBlack.r / alpha, onBlack.g / alpha, onBlack.b / alpha, alpha};
}

}  // namespace game
