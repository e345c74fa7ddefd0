/*
 * Runs the game against a local server object and checks two things: that outfits follow a player
 * to another device, and that a failed version request keeps the game closed until the player
 * decides. GameWithServer owns the server and one replaceable device, and Outfits adds dressing
 * and reading what was worn or sent. What passes between two devices goes through the server,
 * which stays while StartDevice replaces the driver.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "characters/FNCharacterManager.h"
#include "data/database/PlayerInfoService.h"
#include "driver/Driver.h"
#include "engine/input/Input.h"
#include "engine/ioc/Context.h"
#include "engine/object/Levels.h"
#include "engine/object/World.h"
#include "engine/resource/Files.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/scenes/GameMainController.h"
#include "social/accounts/SocialSync.h"
#include "support/Eventually.h"
#include "support/GameServer.h"
#include "support/Player.h"
#include "wardrobe/dressup/DressItemButton.h"

using namespace engine;
using namespace game;

namespace {

using Json = GameServer::Json;
using enum DressCategory;

// The whole game on a device that knows a game server.
class GameWithServer : public testing::Test {
protected:
    // A new device; its kernel's template may be another one.
    void StartDevice(const std::string& kernel = "") {
        device.reset();
        device.emplace();
        const auto content = device->Files() / "content/LocalFramework";
        Files::Write(
            content / "Config/connection.json",
            fmt::format(R"({{"server": "{}", "syncType": "Continuous"}})", server.Address()));
        if (!kernel.empty()) Files::Write(content / "Morvane_Application.template.json", kernel);
        // The driver has to exist before its file folder is known, so the game has already been
        // set up without these files. The restart makes it begin with them.
        device->Restart();
    }
    static void Wait(double seconds) {
        // The condition never holds, so this polls for the whole time instead of stopping early.
        Eventually([] { return false; }, seconds);
    }
    // A start waits for the server's answers.
    bool Opens() {
        return Eventually(
            [] { return Levels::CurrentName() == "CoverPage" && Driver::CanTouch(); });
    }
    template <class T>
    static Ref<T> Get() {
        return Context::Root()->Injections().GetInstance<T>();
    }
    static std::int64_t PlayerId() { return Get<PlayerInfoService>()->NumericalPlayerId(); }

    // Declared before the device, so it is destroyed after it and its address is there for every
    // device a test starts.
    GameServer server;
    std::optional<Driver> device;
};

class Outfits : public GameWithServer {
protected:
    // Puts on the second piece of a list and leaves.
    void PutOn(GameSceneID scene, DressCategory category) {
        // The caller may already stand in the scene it asks for, and then it isn't entered a
        // second time.
        const bool isThere = Levels::CurrentName() == GameSceneIDExtensions::GetSceneName(scene);
        ASSERT_TRUE(isThere || device->Enters(scene));
        Player::Wait(1);
        Player::Tap("DressPanel/Categories/Grid/" + std::string(EnumName(category)));
        Player::Wait(1);
        const auto cells =
            Driver::Find("DressPanel/Items/Grid").GetComponentsInChildren<DressItemButton>();
        // Counted from 0, so this is the second piece; a shorter list throws here instead of
        // tapping something else.
        Player::Tap(cells.at(1)->GetObject());
        ASSERT_TRUE(device->Enters(GameSceneID::Map));
    }
    static std::string Worn(GameCharacterID id) {
        std::string worn;
        for (const auto& item : World::FindComponent<FNCharacterManager>()->GetDressData(id))
            worn += item.ToString() + " ";
        // Every item ends with a space, the last one too. A comparison by prefix therefore matches
        // whole items, and a last number 1 can't pass for the start of 12.
        return worn;
    }
    std::string Sent(std::int64_t player) const {
        // The outfit lies two levels deep: SaveStr is itself a JSON text and is parsed again.
        // Where a level is absent the default stands in, so this can be polled before anything has
        // been sent.
        const Json record = server.Document(player, "GameRecordState");
        const std::string bag = record.is_object() ? record.value("SaveStr", "{}") : "{}";
        return Json::parse(bag).value("dress_save", "");
    }
};

}  // namespace

// The other device has outfits of its own in its memory, its bride and groom stand there in them,
// and every new piece saves all that is worn.
TEST_F(Outfits, GoWithThePlayer) {
    StartDevice();
    ASSERT_TRUE(Opens());
    // The id is the key to the server's record, so it has to be there before anything is looked up
    // with it.
    ASSERT_TRUE(Eventually([] { return PlayerId() != 0; }));
    const std::int64_t player = PlayerId();
    PutOn(GameSceneID::Dress_Bride, Veil);
    PutOn(GameSceneID::Dress_Groom, Suit);
    const std::string bride = Worn(GameCharacterID::Bridge),
                      groom = Worn(GameCharacterID::Bridgroom);
    // StartDevice drops the first device, so the server must hold the groom's outfit by then.
    // Otherwise there would be nothing for the second device to receive.
    ASSERT_TRUE(Eventually([&] { return Sent(player).find("Bridgroom") != std::string::npos; }));

    StartDevice();
    ASSERT_TRUE(Opens());
    ASSERT_TRUE(device->Enters(GameSceneID::Dress_Groom));
    // If both devices dressed him alike, the comparison at the end would prove nothing.
    ASSERT_NE(Worn(GameCharacterID::Bridgroom), groom);
    // Worn for a scene, and never saved.
    const FNDressItemData own(DressType::Bridge, Jewelry, 1, 1);
    const auto dress = World::FindComponent<FNCharacterManager>()->MainCharacter->Dress();
    dress->AddDress(own);
    ASSERT_EQ(dress->GetDressItem(Jewelry), own);
    Get<SocialSync>()->SwitchUser(std::to_string(player));
    ASSERT_TRUE(Eventually([&] { return PlayerId() == player; }));
    // Neither the tie nor the gloves were chosen on the first device. They come on top of the
    // received pieces, so the old outfits must still be the beginning of the new ones.
    PutOn(GameSceneID::Dress_Groom, Tie);
    PutOn(GameSceneID::Dress_Bride, Gloves);
    EXPECT_THAT(Worn(GameCharacterID::Bridge), testing::StartsWith(bride));
    EXPECT_THAT(Worn(GameCharacterID::Bridge), testing::Not(testing::HasSubstr("Jewelry")));
    EXPECT_THAT(Worn(GameCharacterID::Bridgroom), testing::StartsWith(groom));
}

// Where the kernel carries the module, nothing opens before the server or the player has said so.
TEST_F(GameWithServer, AsksBeforeItOpens) {
    // Finds a button by the caption a player would read. The first match is tapped and ends the
    // search, and getting past the loop fails the test.
    const auto tap = [](const std::string& caption) {
        for (const auto& button : World::FindComponents<Button>())
            if (const auto text = button->GetComponentInChildren<Text>();
                text && text->GetText() == caption)
                return Player::Tap(button->GetObject());
        FAIL() << "There is no button \"" << caption << "\".";
    };
    const auto asks = [] { return Player::Reads("Server is under maintenance."); };
    // Only the version request gets the error; every other answer passes through unchanged.
    server.SetRewrite([](const std::string& request, std::string answer) {
        return request == "GET version" ? R"({"error":{"code":5}})" : answer;
    });
    StartDevice(
        R"({"template": "Framework/Morvane_Application",
            "components": [{"type": "GameApplication", "initTimeout": 0}, {"type": "GameConnector"}]})");
    ASSERT_TRUE(Eventually(asks));
    // The back key is no answer, and neither is waiting.
    Input::Press(Key::Escape);
    Wait(60);
    EXPECT_TRUE(asks());
    EXPECT_EQ(Levels::CurrentName(), "Boot");
    tap("Retry");
    // One request came from the start and one from the tap. The second fails as well, so the
    // question has to come back.
    ASSERT_TRUE(Eventually([&] { return server.CountRequests("GET version") == 2; }));
    Wait(1);
    ASSERT_TRUE(asks());
    tap("Continue without handshake");
    EXPECT_TRUE(Opens());
    EXPECT_FALSE(asks());

    // The server answers for itself again, and the same device starts without a question. The
    // count of 3 is the start, the retry and this restart, so going on without a handshake sent no
    // request of its own.
    server.SetRewrite(nullptr);
    device->Restart();
    EXPECT_TRUE(Opens());
    EXPECT_EQ(server.CountRequests("GET version"), 3);
}
