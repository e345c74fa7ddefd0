/*
 * Checks the pictures of bride and groom that the album shows, by reading their pixels back from
 * the files. Entering a dress scene and leaving it writes the picture; TakenPart then finds the
 * area the person fills, and the album page is compared with that. The second test takes two
 * pictures of the same moment, with and without the glitter, and expects no difference.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>
#include <map>

#include "album/CharacterSnapshotControl.h"
#include "driver/Driver.h"
#include "engine/device/Window.h"
#include "engine/object/World.h"
#include "engine/render/Texture.h"
#include "engine/ui/Image.h"
#include "game/effects/FenuSkinnedMeshEffect.h"
#include "game/scenes/GameMainController.h"
#include "support/Player.h"

using namespace engine;
using namespace game;

namespace {

void OpenAlbum() {
    GameMainController::Instance()->ShowPopup("WeddingBookPopup");
    Player::Wait(0.7f);
}

// Which part of the picture is taken by something else than its plain ground, as shares of its
// size.
struct Part {
    // The limits start the wrong way round, so the first pixel found sets all four. If none is
    // found they stay so, top minus bottom is -1, and the check for the height fails.
    float left = 1, right = 0, bottom = 1, top = 0;
};

Part TakenPart(const Texture& picture) {
    const std::vector<Color32>& pixels = picture.GetPixels();
    const auto width = static_cast<std::size_t>(picture.GetWidth());
    // The last pixel, the upper right corner, stands for the ground, so nobody may reach into that
    // corner. Rows are counted from the bottom, which is why the smallest y belongs to the feet.
    const Color32 ground = pixels.back();
    const auto differs = [&](const Color32& pixel) {
        // The differences of the three channels are added up: 20 in each makes 60 and still counts
        // as ground, 21 in each makes 63 and counts as taken. This lets slight shading pass.
        return std::abs(pixel.r - ground.r) + std::abs(pixel.g - ground.g) +
                   std::abs(pixel.b - ground.b) >
               60;
    };
    Part part;
    for (std::size_t i = 0; i < pixels.size(); ++i) {
        if (!differs(pixels[i])) continue;
        const float x = static_cast<float>(i % width) / static_cast<float>(width);
        const float y = static_cast<float>(i / width) / static_cast<float>(picture.GetHeight());
        part = {std::min(part.left, x), std::max(part.right, x), std::min(part.bottom, y),
                std::max(part.top, y)};
    }
    return part;
}

}  // namespace

TEST(AlbumPictures, ShowTheWholeCoupleAndDropIn) {
    // Declared before the driver and so destroyed after it; the game never runs without its
    // window.
    const Window window({"Album"});
    Driver driver;
    ASSERT_TRUE(driver.Arrives("CoverPage"));
    ASSERT_TRUE(driver.Enters(GameSceneID::Map));
    OpenAlbum();
    std::map<std::string, float> middles;
    for (const GameSceneID scene : {GameSceneID::Dress_Bride, GameSceneID::Dress_Groom}) {
        SCOPED_TRACE(EnumName(scene));
        ASSERT_TRUE(driver.Enters(scene));
        Player::Wait(1);
        // Leaving the dress scene takes the picture, so the file may be read only after this.
        ASSERT_TRUE(driver.Enters(GameSceneID::Map));
        const auto picture =
            Texture::ReadFile(CharacterSnapshotControl::WeddingBookSnapPath(scene));
        ASSERT_TRUE(picture);
        const Part person = TakenPart(*picture);
        EXPECT_GT(person.bottom, 0.01f) << "The feet are cut off.";
        EXPECT_LT(person.top, 0.99f) << "The head is cut off.";
        EXPECT_GT(person.top - person.bottom, 0.75f) << "Nobody can be recognised.";
        middles[scene == GameSceneID::Dress_Bride ? "Bride" : "Groom"] =
            (person.left + person.right) / 2;
    }

    OpenAlbum();
    Player::Wait(2);
    for (const std::string page : {"Bride", "Groom"}) {
        const auto place = [&](const std::string& part) {
            return Driver::Find("WeddingBookPopup/Book/" + page + "/Window/" + part)
                .GetTransform()
                .GetPosition();
        };
        EXPECT_LT(glm::distance(place("Sparkle"), place("Picture")), 0.01f) << page;
        const auto picture =
            Driver::Find("WeddingBookPopup/Book/" + page + "/Window/Picture").GetComponent<Image>();
        // The page has to shift the picture so that the person, not the file, is centred. With a
        // middle of 0.6 and a width of 300 the person stands 30 units to the right, so the local x
        // must be about -30, give or take 4.
        EXPECT_NEAR(picture->GetTransform().GetLocalPosition().x +
                        (middles[page] - 0.5f) * picture->GetRectTransform().GetRect().width,
                    0, 4)
            << page << " stands beside the middle of the frame.";
    }
}

// A gown glitters for a while after it was put on; its picture is taken when the scene is left.
TEST(AlbumPictures, ShowNoGlitter) {
    const Window window({"Album"});
    Driver driver;
    ASSERT_TRUE(driver.Arrives("CoverPage"));
    ASSERT_TRUE(driver.Enters(GameSceneID::Dress_Bride));
    Player::Wait(1);
    Player::Tap(Driver::Find("DressPanel/Items/Grid").GetTransform().GetChild(1).GetObject());
    Player::Wait(1.5f);
    const auto glitter = World::FindComponent<FenuSkinnedMeshEffect>();
    // Without any glitter the two pictures would be equal anyway and the comparison would prove
    // nothing.
    ASSERT_TRUE(glitter);
    const auto shoot = [] {
        CharacterSnapshotControl::ShotBrideDressScene();
        return Texture::ReadFile(
            CharacterSnapshotControl::WeddingBookSnapPath(GameSceneID::Dress_Bride));
    };
    const auto before = shoot();
    // No step runs between the two shots, so the pose and everything else stand still and the
    // pixels can be compared exactly.
    glitter->GetObject().SetActive(false);
    EXPECT_EQ(before->GetPixels(), shoot()->GetPixels());
}
