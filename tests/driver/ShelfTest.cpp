/*
 * Runs the map's button for other games against a small HTTP server on this machine. The fixture
 * starts the server in a thread, and Enter stores the host in the game's configuration before it
 * goes to the map. From there the game fetches a JSON index and then the icons, while the tests
 * watch the button's texture. Each icon is as wide as the number in its name, so a width tells
 * which game is on show.
 */
#include <gtest/gtest.h>
#include <httplib.h>

#include <thread>

#include "data/database/IGameDB.h"
#include "data/models/GeneralParameterConfigModel.h"
#include "driver/Driver.h"
#include "engine/ioc/Context.h"
#include "engine/java/Java.h"
#include "engine/java/StandInSide.h"
#include "engine/object/World.h"
#include "engine/render/Texture.h"
#include "engine/ui/Image.h"
#include "game/analytics/FNBehavior.h"
#include "game/record/GameRecordStateModel.h"
#include "game/scenes/GameMainController.h"
#include "support/Eventually.h"
#include "support/Player.h"

using namespace engine;
using namespace game;

namespace {

constexpr const char* Button = "MoreApp/Button";

// The maker's other games on the map, from a server of the test's own.
class Shelf : public testing::Test {
protected:
    // The body runs after the members are built, so the routes can use the index and its counter.
    // The routes are in place before the thread begins to listen.
    Shelf() {
        // The system picks a free port. It must be known before a handler or Host() builds an
        // address.
        m_port = m_server.bind_to_any_port("127.0.0.1");
        // With one request per connection, no idle connection holds up the server when it stops.
        m_server.set_keep_alive_max_count(1);
        m_server.Get("/engine_more_apps/solmere_moreapps.json",
                     [this](const httplib::Request&, httplib::Response& response) {
                         // Counted on a server thread and read by the test, hence atomic.
                         ++indexes;
                         // The index is a format string: {0} becomes the port and doubled braces
                         // become single ones. It needs fmt::runtime because a test changes it
                         // while running.
                         response.set_content(fmt::format(fmt::runtime(index), m_port),
                                              "application/json");
                     });
        m_server.Get(
            "/icon(\\d+).png", [](const httplib::Request& request, httplib::Response& response) {
                // "/icon16.png" gives a red picture of 16 by 16. "/missing.png" fits no route, so
                // its request fails.
                const int size = std::stoi(request.matches[1]);
                response.set_content(Texture(size, size, {255, 0, 0}).EncodePng(), "image/png");
            });
        m_thread = std::thread([this] { m_server.listen_after_bind(); });
        while (!m_server.is_running()) std::this_thread::yield();  // before that it can't stop
    }
    ~Shelf() override {
        // Stopping makes listen_after_bind return, and then the join can end. Destroying a thread
        // that is still joinable would terminate the program.
        m_server.stop();
        m_thread.join();
    }
    // The map of somebody who has played, on a device that has other games to show.
    void Enter(const std::string& host) {
        // A failed ASSERT leaves Enter but not the test that called it.
        ASSERT_TRUE(driver.Arrives("CoverPage"));
        FNBehavior::SetFirstFlowFinished(true);
        for (const char* step : {"001", "002", "003"})
            GameMainController::Record()->SetData(fmt::format("first_guide_step_{}_finished", step),
                                                  true);
        InjectionBinder& binder = Context::Root()->Injections();
        binder.GetInstance<IGameDB>()->SaveConfig(
            "general_parameter_config", "CrossPromotionHost",
            fmt::format(R"({{"id": "CrossPromotionHost", "type": "string", "value": "{}"}})",
                        host));
        // Loading follows the saving and comes before the map, so that the new host counts there.
        binder.GetInstance<GeneralParameterConfigModel>()->Load();
        for (const char* call : {"Locations.isLocationReady", "Locations.show"})
            dynamic_cast<StandInSide&>(*Java::Side()).Tell(call, std::int64_t{1});
        ASSERT_TRUE(driver.Enters(GameSceneID::Map));
    }
    std::string Host() const { return fmt::format("http://127.0.0.1:{}", m_port); }
    // The width of the icon that the button shows; 0 for none.
    int Shown() {
        const auto image = Driver::Find("MoreApp/Button/Icon").GetComponent<RawImage>();
        // An icon that is still fading in, up to an alpha of 0.9, counts as none.
        const bool isSeen = image->GetTexture() && image->GetColor().a > 0.9f;
        return isSeen ? image->GetTexture()->GetWidth() : 0;
    }
    // Within so many seconds, of which the server gets a part.
    bool Shows(int width, double seconds = 600) {
        return Eventually([&] { return Shown() == width; }, seconds);
    }

    Driver driver;
    std::string index = R"({{"version": "0.1", "time": "2026-01-01", "loop_delay": 1, "more_apps": [
        {{"id": 1, "icon": "http://127.0.0.1:{0}/icon16.png"}},
        {{"id": 2, "icon": "http://127.0.0.1:{0}/missing.png"}},
        {{"id": 3, "icon": "http://127.0.0.1:{0}/icon32.png"}}]}})";
    std::atomic<int> indexes = 0;

private:
    httplib::Server m_server;
    int m_port = 0;
    std::thread m_thread;
};

}  // namespace

TEST_F(Shelf, ShowsOneGameAfterTheOther) {
    Enter(Host());
    EXPECT_TRUE(Shows(16));
    EXPECT_TRUE(Shows(32)) << "Past the one whose icon is missing.";
    EXPECT_TRUE(Shows(16));
    // A second visit, with a featured game.
    index.replace(index.find("2026-01-01"), 10, R"(2026-01-02", "main_app_id": 3, "x": ")");
    ASSERT_TRUE(driver.Enters(GameSceneID::Map));
    EXPECT_TRUE(Shows(32));
    // Twelve seconds without the small icon: the featured game has ended the round.
    EXPECT_FALSE(Shows(16, 12)) << "Only that one.";
    // One index for each of the two visits.
    EXPECT_EQ(indexes, 2);

    // The button opens the SDK's screen once for two fast taps.
    const auto& calls = dynamic_cast<StandInSide&>(*Java::Side()).Calls();
    Player::Tap(Button);
    Player::Tap(Button);
    driver.Step(3);
    EXPECT_EQ(std::count(calls.begin(), calls.end(), "Locations.show(moreApps)"), 1);
}

// As it ships: nobody is asked, and nothing shows.
TEST_F(Shelf, IsEmptyWithoutAHost) {
    Enter("");
    EXPECT_FALSE(Shows(16, 8));
    // Without a host the server isn't even asked for the index.
    EXPECT_EQ(indexes, 0);
}
