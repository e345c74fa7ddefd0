/*
 * Plays the game with and without room on the disk and checks what is kept across a restart. PutOn
 * writes one number to the saved outfit, a preference and an event score, and ExpectWorn reads the
 * same three back, so one number stands for a whole state. Open has to run before either of them,
 * and again after a restart.
 */
#include <gtest/gtest.h>

#include <optional>

#include "characters/FNCharacterManager.h"
#include "driver/Driver.h"
#include "engine/ioc/Context.h"
#include "engine/object/World.h"
#include "engine/resource/Preferences.h"
#include "social/events/EventStateModel.h"
#include "support/FullDisk.h"
#include "support/Player.h"

using namespace engine;
using namespace game;

namespace {

constexpr const char* Message = "This device is full";

FNDressItemData Dress(int number) {
    return {DressType::Bridge, DressCategory::Dress, number, 1};
}
Ref<EventStateModel> Events() {
    return Context::Root()->Injections().GetInstance<EventStateModel>();
}
// A dress, and as many points at a live event.
void PutOn(int number) {
    auto& manager = *World::FindComponent<FNCharacterManager>();
    manager.MainCharacter->Dress()->AddDress(Dress(number));
    manager.SaveCharacterDress(*manager.MainCharacter);
    Preferences::SetInt("dress", number);
    EventStateData event;
    event.id = "cakes";
    event.score = number;
    Events()->SaveEvent(event);
    Player::Wait(1);
}
void ExpectWorn(int number) {
    const auto manager = World::FindComponent<FNCharacterManager>();
    EXPECT_EQ(manager->MainCharacter->Dress()->GetDressItem(DressCategory::Dress), Dress(number));
    EXPECT_EQ(Preferences::GetInt("dress"), number);
    EXPECT_EQ(Events()->GetEventScore("cakes"), number);
}
void Open(Driver& driver) {
    ASSERT_TRUE(driver.Arrives("CoverPage"));
    ASSERT_TRUE(driver.Enters(GameSceneID::MakeUp));
}

}  // namespace

TEST(FullDisk, TakesNothingAwayAndSavesWhenThereIsRoom) {
    Driver driver;
    Open(driver);
    PutOn(2);
    {
        // The block bounds the time without room. The restart inside it falls back to 2, because 3
        // and 4 were never stored, while 5 is kept because room returns at the closing brace,
        // before the next restart.
        const FullDisk disk;
        PutOn(3);
        EXPECT_TRUE(Player::Reads(Message));
        Player::Tap("GenericDialog/Window/Buttons/GenericDialogButton");
        Player::Wait(1);
        PutOn(4);
        EXPECT_FALSE(Player::Reads(Message)) << "Once is enough.";
        ExpectWorn(4);

        driver.Restart();
        Open(driver);
        ExpectWorn(2);
        PutOn(5);
        EXPECT_TRUE(Player::Reads(Message));
    }
    // Nothing else changes before the game is left.
    driver.Restart();
    Open(driver);
    ExpectWorn(5);
    EXPECT_FALSE(Player::Reads(Message));
}

TEST(FullDisk, CanBeThereFromTheFirstStart) {
    // An optional lets the disk be full before the driver is built and have room again while that
    // driver lives on.
    auto disk = std::make_optional<FullDisk>();
    Driver driver;
    Open(driver);
    PutOn(3);
    EXPECT_TRUE(Player::Reads(Message));
    disk.reset();
    driver.Restart();
    Open(driver);
    ExpectWorn(3);
}
