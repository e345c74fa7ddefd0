/*
 * Plays the hair salon from washing to combing and checks what is seen, what is saved and what a
 * visit left early leaves behind. Brings waits for a tool, Rub moves it over the head with the
 * finger still down, and Work adds the lift. The order is shampoo, shower, dryer, fine comb, bugs,
 * dye and comb, and a tool that doesn't come up in its turn fails the test.
 */
#include <gtest/gtest.h>

#include <cmath>
#include <filesystem>

#include "album/CharacterSnapshotControl.h"
#include "album/WeddingScoreData.h"
#include "beauty/hairsalon/HairSalonData.h"
#include "beauty/hairsalon/HairSalonHair.h"
#include "characters/FNCharacterManager.h"
#include "driver/Driver.h"
#include "engine/device/Application.h"
#include "engine/object/World.h"
#include "engine/resource/Resources.h"
#include "game/scenes/GameMainController.h"
#include "support/Player.h"

using namespace engine;
using namespace game;

namespace {

// A child at the hairdresser's.
class HairSalon : public testing::Test {
protected:
    void SitDown() {
        ASSERT_TRUE(driver.Arrives("CoverPage"));
        ASSERT_TRUE(driver.Enters(GameSceneID::HairSalon));
    }
    // The panel has come up with the tool.
    bool Brings(const std::string& tool) {
        // The tool can exist before it may be touched, so the cover over its panel must be gone
        // too. After five seconds the answer is false.
        return driver.Until([&] { return World::Find(tool) && !World::Find("PanelPlace/Cover"); },
                            5);
    }
    // Over all of the head, as long as that takes. The finger stays on the screen.
    void Rub(const std::string& tool, float seconds, int finger = 0) {
        ASSERT_TRUE(Brings(tool)) << tool;
        Player::PutDown(tool, finger);
        Player::MoveTo(Head() + glm::vec2(0, -100), finger);
        // Each round stands for a thirtieth of a second, so 3 seconds make about 90 moves. A quick
        // swing sideways and a slow one up and down sweep an area of 280 by 320 pixels around the
        // head.
        for (float time = 0; time < seconds; time += 1 / 30.0f)
            Player::MoveTo(
                Head() + glm::vec2(140 * std::sin(time * 9), 160 * std::sin(time * 2.1f)), finger);
    }
    void Work(const std::string& tool, float seconds = 3, int finger = 0) {
        Rub(tool, seconds, finger);
        Player::Lift(finger);
        // It travels back to its place.
        Player::Wait(0.5f);
    }
    void CatchBugs() {
        ASSERT_TRUE(driver.Until([] { return !!World::Find("HairSalonFindBug"); }, 5));
        Player::Wait(0.6f);
        // Goes round the four bugs until the lens is gone: i = 5 taps Bug2. Those already caught
        // are skipped, and after 80 tries, or 20 rounds, it gives up instead of hanging.
        for (int i = 0; i < 80 && World::Find("Lens"); ++i) {
            const std::string bug = "Bug" + std::to_string(i % 4 + 1);
            if (World::Find(bug)) Player::Tap(bug);
        }
    }
    void WashAndDry() {
        for (const char* tool : {"Shampoo", "Shower", "Dryer"}) Work(tool, 6);
    }

    static FNCharacterManager& Manager() { return *World::FindComponent<FNCharacterManager>(); }
    static const FNCharacterDress& Dress() { return *Manager().MainCharacter->Dress(); }
    static FNDressItemData Hair() { return Dress().GetDressItem(DressCategory::Hair); }
    // As it is seen.
    static Color Shown() { return HairSalonHair::FindMaterial(Dress())->GetColor("_Discolor"); }

    // In the middle of the screen, whatever its size.
    static glm::vec2 Head() {
        // Scales the middle with the shape of the screen: 1024 by 768 gives 384 * 1024 / 768 =
        // 512, half the width.
        return {384.0f * Application::ScreenWidth() / Application::ScreenHeight(), 538};
    }
    Driver driver;
};

}  // namespace

TEST_F(HairSalon, GivesTheBrideHairThatStays) {
    SitDown();
    WashAndDry();
    Work("FineComb", 1.5f);
    CatchBugs();
    Work("Dye3", 3);
    // The way on must stay closed after the dye, since the comb is still to come.
    EXPECT_EQ(World::Find("Canvas_UI/Next"), nullptr);
    Work("Comb4", 1.5f);
    Player::Wait(1.5f);
    const Color red = HairSalonData::getDefaultColorByIndex(3);
    EXPECT_EQ(Hair().itemIndex, 4);
    EXPECT_EQ(Shown(), red);

    Player::Tap("Canvas_UI/Next");
    ASSERT_TRUE(driver.Arrives("MakeUp"));
    EXPECT_EQ(WeddingScoreData::Instance().GetProgress(GameSceneID::HairSalon), 1);
    // The picture for the wedding book belongs to a finished visit. One that is left early must
    // not have it.
    EXPECT_TRUE(std::filesystem::exists(
        CharacterSnapshotControl::WeddingBookSnapPath(GameSceneID::HairSalon)));
    EXPECT_EQ(Console::Count(LineKind::Exception), 0) << driver.Console().Text();

    driver.Restart();
    ASSERT_TRUE(driver.Arrives("CoverPage"));
    ASSERT_TRUE(driver.Enters(GameSceneID::MakeUp));
    EXPECT_EQ(Hair().itemIndex, 4);
    // The colour has been saved and loaded by now, so a small difference is allowed, where it had
    // to be exact before the restart.
    EXPECT_NEAR(Shown().r, red.r, 0.001f);
    EXPECT_NEAR(Shown().g, red.g, 0.001f);
    EXPECT_EQ(Shown().a, 1);

    // Who only looks in leaves as she came. Nothing of it is remembered, neither a gown just
    // designed, which is kept elsewhere, nor the hair that another device has changed meanwhile.
    const FNDressItemData dress(DressType::Bridge, DressCategory::Dress, 3, 5);
    // The dress is saved, but the gown top below is only put on. After the visit and a restart the
    // saved dress has to be there.
    Manager().SaveItem(GameCharacterID::Bridge, dress);
    Manager().MainCharacter->Dress()->AddDress(
        FNDressItemData(DressType::GownDesign, DressCategory::Top, 1, 1));
    ASSERT_TRUE(driver.Enters(GameSceneID::HairSalon));
    EXPECT_EQ(Hair().itemIndex, 1);
    FNDressItemData brought(DressType::Bridge, DressCategory::Hair, 2, 1);
    brought.hairColor = red;
    // Saved while she sits in the salon with hair 1. Leaving has to bring this newer hair, not the
    // one she came in with.
    Manager().SaveItem(GameCharacterID::Bridge, brought);
    Player::Tap("Back");
    ASSERT_TRUE(driver.Arrives("Map"));
    EXPECT_EQ(Hair(), brought);
    EXPECT_NEAR(Shown().r, red.r, 0.001f);
    // The salon's messy texture must not stay on the hair she goes home with.
    EXPECT_NE(HairSalonHair::FindMaterial(Dress())->GetTexture(),
              Resources::Load<Texture>("messyhair/messyhair_001"));

    driver.Restart();
    ASSERT_TRUE(driver.Arrives("CoverPage"));
    ASSERT_TRUE(driver.Enters(GameSceneID::MakeUp));
    EXPECT_EQ(Hair(), brought);
    EXPECT_EQ(Dress().GetDressItem(DressCategory::Dress), dress);
}

TEST_F(HairSalon, LetsTheChildComeBackToWhatIsNotDone) {
    SitDown();
    // Who does nothing is shown once more what the tool is for.
    for (int i = 0; i < 2; ++i) {
        EXPECT_TRUE(driver.Until([] { return !!World::Find("Finger"); }, 9));
        EXPECT_TRUE(driver.Until([] { return !World::Find("Finger"); }, 5));
    }
    WashAndDry();
    Work("FineComb", 1.5f);
    Player::Wait(0.7f);
    Player::Tap("Bug1");
    // Closing with bugs still there doesn't count as done: the fine comb has to be used again.
    Player::Tap("HairSalonFindBug/Close");
    Player::Wait(1);
    EXPECT_FALSE(World::Find("HairSalonFindBug"));
    Work("FineComb", 1.5f);
    Player::Wait(0.7f);
    EXPECT_TRUE(World::Find("Bug1")) << "All four are there again.";
    CatchBugs();

    ASSERT_TRUE(Brings("Dye2"));
    Player::Tap("Toggles/Comb");
    ASSERT_TRUE(Brings("Comb2"));
    // A second tap on the open side must not close it or switch back to the dye.
    Player::Tap("Toggles/Comb");
    Player::Wait(1.5f);
    EXPECT_TRUE(World::Find("Comb2"));
    Player::Tap("Toggles/Dye");
    ASSERT_TRUE(Brings("Dye2"));

    // A colour comes bit by bit, in as many strokes as one likes.
    const float before = Shown().g;
    // A short stroke gives part of the colour: the green lies between its start and its goal, and
    // the dye stays out. The longer stroke completes it and brings the combs.
    Work("Dye5", 0.4f);
    const float after = Shown().g;
    EXPECT_GT(after, before);
    EXPECT_LT(after, HairSalonData::getDefaultColorByIndex(5).g);
    EXPECT_TRUE(World::Find("Dye5"));
    Work("Dye5", 2.5f);
    ASSERT_TRUE(Brings("Comb1"));

    Player::Tap("Back");
    ASSERT_TRUE(driver.Arrives("Map"));
    // Washing, rinsing, drying, the fine comb with its bugs and the dye make five of six steps;
    // the last comb is missing.
    EXPECT_FLOAT_EQ(WeddingScoreData::Instance().GetProgress(GameSceneID::HairSalon), 5 / 6.0f);
    EXPECT_FALSE(std::filesystem::exists(
        CharacterSnapshotControl::WeddingBookSnapPath(GameSceneID::HairSalon)));
    EXPECT_EQ(Console::Count(LineKind::Exception), 0) << driver.Console().Text();
}

TEST_F(HairSalon, GoesOnWhileAnotherFingerRests) {
    // Only errors added during this test count, so the number is taken first and compared at the
    // end.
    const int errors = Console::Count(LineKind::Error);
    SitDown();
    // Rub leaves finger 0 on the screen, and finger 1 does the next two jobs.
    Rub("Shampoo", 6);
    Work("Shower", 6, 1);
    Work("Dryer", 6, 1);
    ASSERT_TRUE(Brings("FineComb"));
    // The shampoo is let go long after its step. That late lift must not take the salon back to
    // it.
    Player::Lift();
    Player::Wait(1.5f);
    ASSERT_TRUE(World::Find("FineComb")) << "The hair is washed already.";
    Work("FineComb", 1.5f);
    CatchBugs();

    Rub("Dye3", 3);
    // Finger 0 still holds the dye while finger 1 switches to the combs and finishes. The colour
    // seen and the colour stored must both be the full red.
    Player::PutDown("Toggles/Comb", 1);
    Player::Lift(1);
    Work("Comb4", 1.5f, 1);
    Player::Lift();
    const Color red = HairSalonData::getDefaultColorByIndex(3);
    EXPECT_EQ(Shown(), red);
    EXPECT_EQ(Hair().hairColor, red);
    EXPECT_EQ(Console::Count(LineKind::Error), errors) << driver.Console().Text();
}
