/*
 * Plays the friends' garden against a game server that runs within the test. The fixture sets up
 * the server first and then starts the game with settings that lead to it. The tests act through
 * taps or directly on the game's services, and look at the texts and buttons on the screen or at
 * the requests that the server has counted. Most of them first wait for the Join button, the sign
 * that the garden has come up.
 */
#include <gtest/gtest.h>

#include <set>

#include "app/showroom/FriendsGarden.h"
#include "driver/Driver.h"
#include "engine/ioc/Context.h"
#include "engine/object/DateText.h"
#include "engine/object/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"
#include "support/Eventually.h"
#include "support/Folders.h"
#include "support/GameServer.h"
#include "support/Player.h"

using namespace game;

// The friends' garden with a game server behind it.
class Friends : public testing::Test {
protected:
    Friends() {
        // While the first event of the game runs, whatever the date is.
        server.SetTime("2027-01-10T12:00:00Z");
        server.SetPictures(projectFolder + "/build/content/GameServer");
        // Sends the game's check of the network to this server as well, so the test needs no
        // other.
        server.SetConfig("general_parameter_config", {{"id", "NetworkCheckUrl"},
                                                      {"type", "string"},
                                                      {"value", server.Address() + "version"}});
        // The address ends in a slash, which the entry for the storage goes without.
        const std::string address = server.Address();
        // Comes last, because the Driver's constructor starts the game and the server's time and
        // config must be set by then.
        driver.emplace("Friends",
                       GameServer::Json{{"server", address},
                                        {"syncType", "Continuous"},
                                        {"storageServer", address.substr(0, address.size() - 1)},
                                        {"storageBucketId", "pictures"}}
                           .dump());
    }
    static bool Appears(const char* object) {
        return Eventually([&] { return World::Find(object) != nullptr; });
    }
    static std::string Text(const char* object) {
        return Driver::Find(object).GetComponentInChildren<engine::Text>()->GetText();
    }
    static bool IsReady(const char* button) {
        return Driver::Find(button).GetComponent<Button>()->IsInteractable();
    }
    // Faster than the game answers.
    static void TapTwice(const char* object) {
        // The place is found once, before the first tap. The second tap hits the same spot even
        // when the button has gone or been locked meanwhile.
        const Player::Place place(object);
        Player::Tap(place);
        Player::Tap(place);
    }

    template <class T>
    static Ref<T> Get() {
        // Asks the root context at each call, so nothing from before a restart is held.
        return Context::Root()->Injections().GetInstance<T>();
    }

    // Declared before the driver and so destroyed after it: the game ends while its server is
    // still there.
    GameServer server;
    std::optional<Driver> driver;
};

TEST_F(Friends, PlayAtOneEvent) {
    ASSERT_TRUE(Appears("Join"));
    driver->Step(90);
    // She takes part by a name.
    Driver::Find("Name").GetComponent<InputField>()->SetText(" ");
    Player::Tap("Join");
    driver->Step(60);
    // Two seconds after the tap there is still no Play, so a blank name has not been accepted.
    ASSERT_EQ(World::Find("Play"), nullptr);
    Driver::Find("Name").GetComponent<InputField>()->SetText("Zoë");
    TapTwice("Join");
    ASSERT_TRUE(Appears("Play"));
    // Two quick taps, but one request: joining must not be sent again while the answer is awaited.
    EXPECT_EQ(server.CountRequests("POST events/"), 1);

    const int energy = std::stoi(Text("Energy/Amount"));
    Player::Tap("Play");
    Player::Tap("Play");
    EXPECT_EQ(Text("Score"), "20");
    // Two plays bring 20 points and cost two units of energy.
    EXPECT_EQ(std::stoi(Text("Energy/Amount")), energy - 2);
    TapTwice("Gift");
    EXPECT_FALSE(IsReady("Gift"));
    TapTwice("Send");
    EXPECT_FALSE(IsReady("Send"));
    // More than comes back by itself.
    const int rest = std::stoi(Text("Energy/Amount"));
    Get<CollectGameElementsSignal>()->Dispatch(
        {GameElementData::CreateCurrency(CurrenciesType::energy, 4)});
    // No frame lies between the signal and this line, so the text must follow the signal at once.
    EXPECT_EQ(Text("Energy/Amount"), std::to_string(rest + 4));
    driver->Step(40);
    EXPECT_EQ(Text("Energy/Time"), "Full");

    driver->Restart();
    ASSERT_TRUE(Appears("Score"));
    driver->Step(90);
    // The server runs on through the restart; the score and the used buttons must come back as
    // they were.
    EXPECT_EQ(Text("Score"), "20");
    EXPECT_FALSE(IsReady("Gift"));
    EXPECT_FALSE(IsReady("Send"));
}

// Nobody can join an event that is over, also when the next one begins with its end.
TEST_F(Friends, SeeTheNextEvent) {
    ASSERT_TRUE(Appears("Join"));
    const std::vector<EventConfigData> all = Get<EventConfigModel>()->GetAllConfigs();
    const std::string first = Get<EventSystemService>()->GetAvailableEvents().at(0).id;
    const Date end = Get<EventConfigModel>()->GetEventEndDate(first);
    // Looks for the event that starts at the very moment the first one ends. Without such a pair
    // in the config the test stops here.
    const auto next = std::ranges::find(all, end, &EventConfigData::startTime);
    ASSERT_NE(next, all.end());
    const std::string now = DateText(end + std::chrono::minutes(1));
    server.SetTime(now);
    // The server's clock and the game's are moved together to one minute after the end, so they
    // agree that the first event is over.
    Get<ServerTime>()->Set(now);
    driver->Step(60);
    Driver::Find("Name").GetComponent<InputField>()->SetText("Zoë");
    Player::Tap("Join");
    ASSERT_TRUE(Appears("Play"));
    EXPECT_EQ(server.CountRequests("POST events/"), 1);
    // The count above covers all events and this one only the next. Both being 1 means that the
    // single request went to the next event.
    EXPECT_EQ(server.CountRequests("POST events/" + next->id), 1);
}

TEST_F(Friends, SeeWhatWasDoneOnAnotherDevice) {
    ASSERT_TRUE(Appears("Join"));
    driver->Step(90);
    Driver::Find("Name").GetComponent<InputField>()->SetText("Zoë");
    Player::Tap("Join");
    ASSERT_TRUE(Appears("Play"));
    EXPECT_TRUE(IsReady("Gift"));
    // Its clock is ahead.
    const auto clock = Get<ServerTime>();
    // The gift is collected with the clock a minute ahead, then the clock is set back. Its time of
    // collection now lies in the future, as if a faster device had written it.
    clock->SetSkipTimeForDebug(std::chrono::minutes(1));
    Get<RewardService>()->CollectReward("gifts");
    clock->SetSkipTimeForDebug({});
    Get<EventSystemService>()->UpdateEventScore(
        Get<EventSystemService>()->GetCurrentEvents().at(0).id, 70);
    driver->Step(30);
    EXPECT_FALSE(IsReady("Gift"));
    EXPECT_EQ(Text("Score"), "70");
    // Now the clock is past that time by about a minute. The gift must still be locked, and its
    // timer must show something.
    clock->SetSkipTimeForDebug(std::chrono::minutes(2));
    driver->Step(30);
    EXPECT_FALSE(IsReady("Gift"));
    EXPECT_NE(Text("Gift/Timer"), " ");
}

TEST_F(Friends, StandOnThePath) {
    ASSERT_TRUE(Appears("Join"));
    const Ref<FriendsPath> path = World::FindComponent<FriendsPath>();
    const auto cat = std::make_shared<Texture>(2, 2), dog = std::make_shared<Texture>(2, 2);
    // A set, so people who stand on exactly the same spot count as one place.
    const auto places = [&] {
        std::set<std::pair<float, float>> all;
        for (const Transform* person : path->GetTransform().GetChildren())
            all.emplace(person->GetPosition().x, person->GetPosition().y);
        return all;
    };
    path->DisplayImageForLevel(1, cat, "7");
    path->DisplayImageForLevel(1, cat, "8");
    path->DisplayImageForLevel(2, dog, "7");
    // Three calls but two ids: the second call for "7" moves her on instead of adding somebody.
    EXPECT_EQ(path->GetTransform().ChildCount(), 2u) << "Each is known by her id.";
    const auto before = places();
    path->DisplayImageForLevel(1, dog, "7");
    EXPECT_EQ(places(), before) << "Nobody goes back.";
    // The last step is that of everybody who has come farther, too.
    for (int level = 8; level < 20; ++level)
        path->DisplayImageForLevel(level, cat, std::to_string(100 + level));
    // Levels 8 to 19 add twelve people to the two from before. Fourteen different places mean that
    // nobody covers another, not even where several share the last step.
    EXPECT_EQ(places().size(), 14u);
}

TEST_F(Friends, ComeBackWithTheLine) {
    ASSERT_TRUE(Appears("Join"));
    // It breaks while a picture is on its way.
    server.Stop();
    Get<SocialStateModel>()->SetProfileImage(
        {"", AssetType::Image, server.Address() + "pictures/people/ana.png"});
    Get<ISyncService>()->ReportMaxProgress(1);
    World::FindComponent<SocialMapView>()->ShowImagesOnMap();
    // The path has to vanish before the server returns, or the test would not show that the game
    // had noticed the break.
    ASSERT_TRUE(Eventually([] { return !World::Find("Path"); }));
    server.Start();
    // The garden comes back by itself, without a restart or a tap.
    EXPECT_TRUE(Appears("Portrait"));
}
