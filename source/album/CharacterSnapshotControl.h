#pragma once

#include <functional>
#include <string>

#include "engine/render/Camera.h"
#include "engine/render/Color32.h"
#include "game/ids/GameSceneID.h"

namespace game {

class FNCharacterBody;

enum class SnapshotPath { None = 0, WeddingBookIcon = 1, Character = 2 };
enum class SnapShotPathModel { Read = 0, Write = 1 };

// Takes the pictures of what the player made, and knows where they lie: one page of the album for
// each scene, the candidates for the cover, the bride's portrait, the icons of saved gowns. Each
// picture is taken and written within the call.
class CharacterSnapshotControl {
public:
    static std::string WeddingBookSnapPath(GameSceneID scene,
                                           SnapShotPathModel model = SnapShotPathModel::Read);
    static std::string WeddingBookCovershotTempPath(
        int index, SnapShotPathModel model = SnapShotPathModel::Read);
    static std::string SnapShotPath(SnapshotPath kind,
                                    SnapShotPathModel model = SnapShotPathModel::Read);
    static std::string PlayerDesignIconPath(int index,
                                            SnapShotPathModel model = SnapShotPathModel::Read);
    // Also one that still waits for room.
    static void DeletePicture(const std::string& path);
    // Gowns that wait for room come before anything else that does.
    static void RetryPlayerDesignIcons();

    // The scenes' own pages, taken when they end.
    static void ShotBrideDressScene();
    static void ShotGroomDressScene();
    static void ShotCakeScene();
    static void ShotHairSalonScene();
    static void ShotSpaScene();
    static void ShotMakeupScene();
    // Runs when a picture has been written, maybe later, and says whether what it belongs to is
    // stored, too. If not, both are tried again.
    using Listing = std::function<bool()>;
    // The gown on the bride, once cut out as its icon, and once as the page.
    static void ShotGownDesignDress(const std::string& iconPath, const Listing& list);
    static void ShotCoverShotScene(int index);
    // Makes that candidate the page of the cover shoot.
    static void SaveCoverShootScene(int index);
    static void ShotHead(FNCharacterBody& body, const std::string& path);

    // A new camera that sees every layer but the last; its object's top is what was placed.
    static Ref<Camera> ShotCamera(const glm::vec3& position, const glm::vec3& angles);
    // Half as high as the screen. A camera that was made for this picture ends with it.
    static void ShotByRatio(Ref<Camera> camera, const std::string& path, float ratio);
    // With a transparent ground.
    static void Shot(FNCharacterBody& body, const Transform& anchor, const std::string& path,
                     bool hideBody);
    static void Shot(const std::string& path, int width, std::uint32_t mask,
                     const glm::vec3& position, const glm::vec3& angles,
                     const Listing& list = nullptr);

    // What a pixel is by itself, from how it looks on black and on white.
    static Color GetColor(const Color& onBlack, const Color& onWhite);
    static float GetAlpha(float onBlack, float onWhite) { return onBlack + 1 - onWhite; }
};

}  // namespace game
