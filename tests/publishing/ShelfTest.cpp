/*
 * Runs the icon download against a real HTTP server on this machine and reads the index of
 * advertised apps from JSON. Icon drives one download to its end and reduces it to a width, so a
 * test can tell pictures of 8 and 16 pixels from each other and from none. The server's thread
 * lives as long as the fixture.
 */
#include <httplib.h>

#include <thread>

#include "engine/render/Texture.h"
#include "publishing/DeviceFixture.h"
#include "publishing/shelf/FenuAdDownloadManager.h"
#include "support/Eventually.h"

namespace game {
namespace {

class Host : public Component {};

class ShelfTest : public DeviceTest {
protected:
    ShelfTest() {
        // Binding happens here and not on the thread, so the port is known before any test builds
        // an address.
        port = server.bind_to_any_port("127.0.0.1");
        // One request for each connection, so no idle connection holds up the stop.
        server.set_keep_alive_max_count(1);
        serving = std::thread([this] { server.listen_after_bind(); });
        while (!server.is_running()) std::this_thread::yield();
    }
    ~ShelfTest() override {
        // The thread sits in listen_after_bind until the server stops, so joining first would wait
        // forever.
        server.stop();
        serving.join();
    }
    std::string Url(const std::string& path) const {
        return "http://127.0.0.1:" + std::to_string(port) + path;
    }
    // The width of what came; 0 for none.
    int Icon(const std::string& url) {
        // -1 means that no answer has come yet, which keeps waiting apart from the 0 of a failed
        // download.
        int width = -1;
        Component& host = SceneObject::Create("Host").AddComponent<Host>();
        host.StartRoutine(FenuAdDownloadManager::DownloadImage(
            url, 1,
            [&](const std::shared_ptr<Texture>& icon) { width = icon ? icon->GetWidth() : 0; }));
        EXPECT_TRUE(Eventually([&] { return width >= 0; }));
        // What is kept is written meanwhile.
        std::this_thread::sleep_for(std::chrono::milliseconds(50));
        return width;
    }

    httplib::Server server;
    int port = 0;
    std::thread serving;
};

// What shows is right or nothing, and a later time repairs it.
TEST_F(ShelfTest, ShowsRightIconsOrNone) {
    const std::string small = Texture(8, 8).EncodePng(), large = Texture(16, 16).EncodePng();
    // The handler holds this text by reference, so assigning to it later changes what the server
    // sends next.
    std::string answer = small.substr(0, small.size() / 2);
    int asked = 0;
    server.Get("/one/icon.png", [&](const httplib::Request&, httplib::Response& response) {
        ++asked;
        response.set_content(answer, "image/png");
    });
    server.Get("/two/icon.png", [&](const httplib::Request&, httplib::Response& response) {
        response.set_content(large, "image/png");
    });
    server.Get("/moved/a.png", [&](const httplib::Request&, httplib::Response& response) {
        response.set_redirect("/two/icon.png");
    });
    server.Get("/slow/b.png", [&](const httplib::Request&, httplib::Response& response) {
        std::this_thread::sleep_for(std::chrono::milliseconds(300));
        response.set_content(large, "image/png");
    });
    EXPECT_EQ(Icon(Url("/one/icon.png")), 0) << "Half a picture.";
    answer = small;
    EXPECT_EQ(Icon(Url("/one/icon.png")), 8);
    // Every download here uses the id 1, so neither id nor file name tells these two icons apart;
    // the address must.
    EXPECT_EQ(Icon(Url("/two/icon.png")), 16) << "Another game's icon of the same name.";
    EXPECT_EQ(Icon(Url("/one/icon.png")), 8);
    // The two requests are the one for the half picture, which was not kept, and the one for the
    // whole. Fetching the other icon in between costs no third.
    EXPECT_EQ(asked, 2) << "It was kept.";
    EXPECT_EQ(Icon(Url("/moved/a.png")), 16);
    EXPECT_EQ(Icon(Url("/slow/b.png")), 16);
    EXPECT_EQ(Icon(Url("/nowhere.png")), 0);
    EXPECT_EQ(Icon("http://127.0.0.1:1/icon.png"), 0) << "Nobody answers.";
    EXPECT_EQ(Icon("http://192.0.2.1/icon.png"), 0) << "Nothing is fetched in the clear.";
    // What stands before the @ is a user name and password; the host is localhost. An address that
    // only begins like this machine's gives no icon, although the server has one at that path.
    EXPECT_EQ(Icon(fmt::format("http://127.0.0.1:1@localhost:{}/two/icon.png", port)), 0);
    EXPECT_EQ(Icon("file:///etc/passwd"), 0);
    EXPECT_EQ(Icon(""), 0);
}

// What was kept serves without a connection, and what is damaged is fetched anew.
TEST_F(ShelfTest, RepairsWhatItKept) {
    const std::string picture = Texture(8, 8).EncodePng();
    server.Get("/icon.png", [&](const httplib::Request&, httplib::Response& response) {
        response.set_content(picture, "image/png");
    });
    EXPECT_EQ(Icon(Url("/icon.png")), 8);
    // The note of the address beside the picture still fits, so only the broken picture itself can
    // cause the new download.
    files.Add("cache/icon_1.png", picture.substr(0, 40));
    EXPECT_EQ(Icon(Url("/icon.png")), 8);
    server.stop();
    // With the server gone this can only come from the disk, which shows that the repaired picture
    // was written back.
    EXPECT_EQ(Icon(Url("/icon.png")), 8);
    std::filesystem::remove(files.path / "cache/icon_1.png.address");
    EXPECT_EQ(Icon(Url("/icon.png")), 0) << "It may be another game's.";
}

TEST_F(ShelfTest, ReadsTheIndex) {
    const auto read = [](const std::string& json) {
        return FenuAdIndexData::PhaseData(DataElement::Parse(json));
    };
    EXPECT_FALSE(read(R"({"version": "0.2"})"));
    EXPECT_FALSE(read("[]"));
    // Numbers are cut to whole ones, 12.9 to 12, and 1e300, which fits no integer, becomes 0. The
    // bare 7 is dropped, leaving two apps of three. An icon_googleplay goes before icon, and even
    // the unusable 3 does not fall back to "a".
    const auto index = read(R"({"version": "0.1", "time": "2020", "main_app_id": 12.9,
        "loop_delay": 0.5, "more_apps": [7, {"id": 1e300, "icon": "plain", "icon_googleplay": "own",
        "name": {"en": "Cakes", "ko": "K"}, "content_image": "none"}, {"icon": "a",
        "icon_googleplay": 3}]})");
    ASSERT_TRUE(index);
    EXPECT_EQ(index->MainAppId, 12);
    EXPECT_EQ(index->LoopDelay, 0.5);
    ASSERT_EQ(index->AppDatas.size(), 2u);
    EXPECT_EQ(index->AppDatas[0].Id, 0);
    EXPECT_EQ(index->AppDatas[0].Icon, "own");
    EXPECT_EQ(index->AppDatas[0].Name, "Cakes");
    EXPECT_EQ(index->AppDatas[0].ContentImage, "");
    EXPECT_EQ(index->AppDatas[1].Icon, "");
}

}  // namespace
}  // namespace game
