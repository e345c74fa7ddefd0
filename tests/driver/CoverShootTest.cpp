/*
 * Drives the cover shoot from the choice of a design through the photos to the saved cover. The
 * helpers wait after each tap until touch is given back, so the tests read as a list of taps.
 * Files on disk are the evidence: raw shots in the cache, candidates, the cover, and the player's
 * own pictures. Besides the plain course, the tests let the disk be full, the permission come late
 * and the player leave early.
 */
#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>

#include "album/CharacterSnapshotControl.h"
#include "album/WeddingScoreData.h"
#include "driver/Driver.h"
#include "engine/device/Application.h"
#include "engine/device/Console.h"
#include "engine/input/Input.h"
#include "engine/java/Java.h"
#include "engine/java/StandInSide.h"
#include "engine/object/Levels.h"
#include "engine/render/MeshRenderer.h"
#include "engine/resource/Files.h"
#include "engine/resource/Preferences.h"
#include "engine/routine/Clock.h"
#include "game/scenes/GameMainController.h"
#include "support/FullDisk.h"
#include "support/Player.h"

using namespace engine;
using namespace game;

namespace {

namespace fs = std::filesystem;

class CoverShoot : public testing::Test {
protected:
    // Shared by the helpers below, which fail when touch isn't given back in time.
    bool CanTouch() { return driver.Until(Driver::CanTouch); }
    // Into the studio, with the popup that offers the designs.
    void Enter() {
        ASSERT_TRUE(driver.Arrives("CoverPage"));
        ASSERT_TRUE(driver.Enters(GameSceneID::CoverShoot));
        driver.Step(5);
        ASSERT_TRUE(CanTouch());
    }
    void Tap(const std::string& name) {
        Player::Tap(name);
        // A few frames first, so that whatever the tap sets off can lock touch. Asked at once,
        // CanTouch could still answer for the time before.
        driver.Step(3);
        ASSERT_TRUE(CanTouch()) << name;
    }
    void TakePhoto() {
        Tap("Shutter/Button");
        // The frames here run faster than the time that names the files.
        Clock::SetNow(Clock::Now() + std::chrono::seconds(2));
    }
    // Each match adds true, which counts as 1. Other files in the cache folder don't matter.
    static std::size_t Shots() {
        std::size_t count = 0;
        for (const auto& file : fs::directory_iterator(Application::Facts().cacheFolder))
            count += file.path().filename().string().starts_with("shot_");
        return count;
    }
    static float Score() {
        return WeddingScoreData::Instance().GetProgress(GameSceneID::CoverShoot);
    }

    Driver driver;
};

}  // namespace

TEST_F(CoverShoot, MakesTheChosenPhotoTheCover) {
    const std::string cover =
        CharacterSnapshotControl::WeddingBookSnapPath(GameSceneID::CoverShoot);
    Enter();
    Tap("Design2");
    // Three photos complete the shoot, and the result with its choice appears by itself.
    for (int i = 0; i < 3; ++i) TakePhoto();
    driver.Step(5);
    ASSERT_TRUE(CanTouch());
    EXPECT_EQ(Shots(), 3u);

    Tap("cover_result/Low/Photo1");
    // After Ok the chosen photo is the cover and no longer a candidate, while the others stay
    // candidates.
    const auto isCandidate = [](int photo) {
        return fs::exists(CharacterSnapshotControl::WeddingBookCovershotTempPath(photo));
    };
    EXPECT_FALSE(fs::exists(cover));
    Tap("cover_result/Ok");
    EXPECT_TRUE(fs::exists(cover));
    EXPECT_FALSE(isCandidate(1));
    EXPECT_TRUE(isCandidate(2));

    Player::Wait(0.5f);  // The button grows.
    // The photo goes to the player's own pictures, and the way leads home.
    Tap("cover_result/Save");
    EXPECT_EQ(Levels::CurrentName(), "Map");
    EXPECT_EQ(Shots(), 0u);
    const fs::path pictures = std::getenv("XDG_PICTURES_DIR");
    // The recursive walk counts folders too, so 2 stands for the album's folder and the one
    // picture in it.
    EXPECT_EQ(std::distance(fs::recursive_directory_iterator(pictures), {}), 2);
    EXPECT_EQ(Score(), 1);
    EXPECT_EQ(Console::Count(LineKind::Error) + Console::Count(LineKind::Exception), 0)
        << driver.Console().Text();
}

// Also where an earlier shoot has left its pictures.
TEST_F(CoverShoot, KeepsTheCoverThatWaitedForRoom) {
    const std::string cover =
        CharacterSnapshotControl::WeddingBookSnapPath(GameSceneID::CoverShoot);
    const auto candidate = [](int photo) {
        return CharacterSnapshotControl::WeddingBookCovershotTempPath(photo);
    };
    Enter();
    Tap("Design2");
    // A text that is no picture, so that old and new files can be told apart later.
    for (const std::string& earlier : {candidate(1), candidate(2), candidate(3), cover})
        Files::Write(earlier, "earlier");
    {
        // Lives until the closing brace, so the disk has room again before the restart.
        const FullDisk disk;
        // A setting that can't be stored brings up the dialog now. It is tapped away before the
        // first photo, or it would lie over the shutter.
        Preferences::SetInt("veil", 1);
        driver.Step(60);
        Tap("GenericDialog/Window/Buttons/GenericDialogButton");
        Player::Wait(1);
        for (int i = 0; i < 3; ++i) TakePhoto();
        driver.Step(5);
        ASSERT_TRUE(CanTouch());
        Tap("cover_result/Low/Photo1");
        Tap("cover_result/Ok");
        // Ok was tapped, yet the old cover must stay whole while the new one waits.
        EXPECT_EQ(Files::Read(cover), "earlier");
        // She takes another one, and leaves it at that.
        CharacterSnapshotControl::ShotCoverShotScene(1);
    }
    driver.Restart();
    // "earlier" can't be read as a texture, so a success shows that the waiting pictures have
    // replaced the old files.
    EXPECT_TRUE(Texture::ReadFile(cover));
    EXPECT_TRUE(Texture::ReadFile(candidate(1)));
}

// Parents may take their time with a permission.
TEST_F(CoverShoot, SavesThePhotoAlsoWhenSheHasGoneOn) {
    // The cast to a reference throws if another side is in use, which ends the test at once.
    auto& device = dynamic_cast<StandInSide&>(*Java::Side());
    // Not yet allowed, and the request gets no answer. The save is therefore left open until the
    // message further down.
    device.Tell("AndroidPermissionsWrapper.checkSelfPermission", false);
    device.Tell("AndroidPermissionsWrapper.requestPermissions", JavaValue());
    Enter();
    Tap("Design2");
    for (int i = 0; i < 3; ++i) TakePhoto();
    driver.Step(5);
    ASSERT_TRUE(CanTouch());
    Tap("cover_result/Ok");
    Player::Wait(0.5f);
    Tap("cover_result/Save");
    // With the permission at hand, Save leads to the map. Here it still waits, so the scene stays.
    EXPECT_EQ(Levels::CurrentName(), "CoverShoot");
    ASSERT_TRUE(driver.Enters(GameSceneID::Spa));

    // The late answer, as the name of the permission and its result, parted by a semicolon.
    Java::SendMessage("DravoEventSystem", "OnPermissionsRequestResult",
                      "android.permission.WRITE_EXTERNAL_STORAGE;true");
    driver.Step(60);
    const fs::path pictures = std::getenv("XDG_PICTURES_DIR");
    EXPECT_EQ(std::distance(fs::recursive_directory_iterator(pictures), {}), 2);
    // The picture arrives, but the save must not pull her out of the scene she has gone on to.
    EXPECT_EQ(Levels::CurrentName(), "Spa");
}

TEST_F(CoverShoot, CountsThePhotosOfWhoeverLeavesEarly) {
    Enter();
    const Transform& card = Driver::Find("Design1").GetTransform();
    // The card keeps to a quarter of the width plus 82.5: 1334 / 4 + 82.5 = 416, and 1024 / 4 +
    // 82.5 = 338.5. The second size also shows that it moves when the window changes while the
    // popup is open.
    for (const auto& [width, place] : {std::pair(1334, 416.0f), {1024, 338.5f}}) {
        Application::SetWindow(width, 768, 0);
        driver.Step(1);
        EXPECT_FLOAT_EQ(card.GetLocalPosition().x, place);
    }
    // Without a choice, the first design it is.
    const auto wall = Driver::Find("Wall").GetComponent<MeshRenderer>()->GetMaterial();
    // Remembered before the popup closes, to see that a design has been put on the wall.
    const auto bare = wall->GetTexture();
    Input::Press(Key::Escape);
    driver.Step(60);
    ASSERT_TRUE(CanTouch());
    EXPECT_NE(wall->GetTexture(), bare);
    TakePhoto();
    EXPECT_EQ(Shots(), 1u);
    Tap("Canvas_UI/Back");
    EXPECT_EQ(Levels::CurrentName(), "Map");
    EXPECT_EQ(Shots(), 0u);
    // One photo of three; the full shoot scores 1.
    EXPECT_FLOAT_EQ(Score(), 1 / 3.0f);
}
