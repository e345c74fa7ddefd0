/*
 * Runs the downloader of the game's second part against a pretended device and a small web server
 * on the same machine. The server tells only the size of the file; the file itself appears when a
 * test calls Deliver(), as if the device had fetched it. The constructor must finish all answers
 * of server and device before a test asks for the download. Tests then step frames, because the
 * download notices the file, or gives up, only as time passes.
 */
#include <httplib.h>

#include <thread>

#include "engine/object/Levels.h"
#include "engine/routine/Clock.h"
#include "publishing/DeviceFixture.h"
#include "publishing/obb/DravoObbDownloader.h"
#include "support/Eventually.h"

namespace game {
namespace {

using testing::Contains;
using testing::Not;

// The 7 is the version code and the rest the package name; both have to match what the constructor
// lets the device say.
constexpr const char* ObbName = "main.7.com.sugarpaste.weddingday.obb";

// A device that got the game in two parts, of which the second is missing.
class ExpansionFileTest : public DeviceTest {
protected:
    ExpansionFileTest() {
        m_port = m_copies.bind_to_any_port("127.0.0.1");
        // One request per connection, so no idle connection keeps the server's thread busy when it
        // is to stop.
        m_copies.set_keep_alive_max_count(1);
        m_copies.Get(fmt::format("/{}.size.txt", ObbName),
                     [](const httplib::Request&, httplib::Response& response) {
                         // More than 32 bits can hold (4294967295 at most), so a size cut short on
                         // its way to the device shows up in the test.
                         response.set_content("5000000000", "text/plain");
                     });
        m_thread = std::thread([this] { m_copies.listen_after_bind(); });
        while (!m_copies.is_running()) std::this_thread::yield();  // before that it can't stop
        files.Add(
            "shipped/dravo_google.json",
            fmt::format(R"({{"remoteAssets": {{"mode": "OBB", "url": "http://127.0.0.1:{}"}}}})",
                        m_port));
        device->Tell("Environment.getExternalStorageState", "mounted");
        device->Tell("Environment.getExternalStorageDirectory", StandInSide::Thing("Storage"));
        device->Tell("Storage.getPath", (files.path / "storage").string());
        device->Tell("Activity.getPackageName", "com.sugarpaste.weddingday");
        device->Tell("Activity.getPackageManager", StandInSide::Thing("Packages"));
        device->Tell("Activity.getClass", StandInSide::Thing("Class"));
        device->Tell("Class.getName", "com.sugarpaste.engine.Player");
        device->Tell("Package.versionCode", 7);
        device->Tell("Class.forName", StandInSide::Thing("Class"));
        device->Tell("Class.getField", StandInSide::Thing("Field"));
    }
    ~ExpansionFileTest() override {
        // The engine goes first, while the server can still answer it. stop() then ends
        // listen_after_bind(), without which join() would wait for ever; a thread not joined would
        // end the whole program.
        engine.reset();
        m_copies.stop();
        m_thread.join();
    }
    void Deliver() {
        files.Add(fmt::format("storage/Android/obb/com.sugarpaste.weddingday/{}", ObbName), "obb");
    }
    // Passes time until the download has an answer; gives the seconds.
    static double Wait(const Promise<bool>& download) {
        const double begin = Clock::RealTime();
        // The limit turns a download that never settles into a number too large for the callers'
        // checks, instead of a hang. The short sleep in each round gives other threads real time,
        // as stepping frames alone passes only the game's.
        while (!download.IsSettled() && Clock::RealTime() < begin + 1e5) {
            FrameLoop::Step(1);
            std::this_thread::sleep_for(std::chrono::microseconds(100));
        }
        return Clock::RealTime() - begin;
    }
    // Only for a settled promise, whose callback runs at once: the callback writes to a local
    // variable that is gone after the return.
    static std::string Answer(const Promise<bool>& download) {
        std::string answer = "none";
        download.Then([&answer](bool fetched) { answer = fetched ? "fetched" : "no"; });
        return answer;
    }

private:
    httplib::Server m_copies;
    int m_port = 0;
    std::thread m_thread;
};

TEST_F(ExpansionFileTest, FetchesWhatIsMissing) {
    const Promise<bool> download = DravoObbDownloader::Download();
    EXPECT_EQ(download, DravoObbDownloader::Download()) << "One at a time.";
    EXPECT_TRUE(Eventually([&] { return CountCalls("Activity.startActivity(Intent)") > 0; }));
    EXPECT_THAT(device->Calls(), Contains("Field.setLong(null, 5000000000)"));
    EXPECT_THAT(device->Calls(), Contains(testing::EndsWith(std::string(ObbName) + ")")));
    EXPECT_FALSE(download.IsSettled());
    Deliver();
    EXPECT_LE(Wait(download), 3);
    EXPECT_EQ(Answer(download), "fetched");
    EXPECT_EQ(Answer(DravoObbDownloader::Download()), "no") << "It is there.";
    EXPECT_EQ(CountCalls("Activity.startActivity(Intent)"), 1);
}

// The store may never deliver, and the player may refuse: the game goes on.
TEST_F(ExpansionFileTest, DoesNotWaitForEver) {
    device->Tell("Packages.getInstallerPackageName", "com.android.vending");
    const Promise<bool> download = DravoObbDownloader::Download();
    EXPECT_THAT(device->Calls(), Contains("Field.set(null, )")) << "The store has the real one.";
    EXPECT_LE(Wait(download), 1300);
    EXPECT_EQ(Answer(download), "no");
}

TEST_F(ExpansionFileTest, LeadsOnFromTheFirstLevelOnce) {
    files.Add("content/Levels/A.level.json", R"({"objects": [
        {"name": "Loader", "components": [{"type": "DravoDownloadObbOnFirstScene"}]}]})");
    files.Add("content/Levels/B.level.json", "{}");
    files.Add("content/Levels/C.level.json", "{}");
    options.contentFolders = {files.path / "content"};
    Begin();
    std::string opened;
    // Names are strung together, so order and repetition both show: a second move onward would
    // give "ABC".
    Levels::Loaded().Add([&opened](int, const std::string& name) { opened += name; });
    Levels::Load("A");
    Step(100);
    EXPECT_EQ(opened, "A");
    Deliver();
    // 250 seconds of the game's time, far more than one move to the next level needs, so that a
    // second one would have happened too.
    for (int i = 0; i < 500; ++i) {
        FrameLoop::Step(0.5);
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    EXPECT_EQ(opened, "AB");
}

// Most games come in one part: nobody is asked anything.
TEST_F(ExpansionFileTest, IsLookedForOnlyWhereThereIsOne) {
    // Replaces the settings from the constructor. The answer must be there without a single frame.
    files.Add("shipped/dravo_google.json", R"({"remoteAssets": {"mode": "none"}})");
    EXPECT_EQ(Answer(DravoObbDownloader::Download()), "no");
    EXPECT_THAT(device->Calls(), Not(Contains("Environment.getExternalStorageState()")));
}

}  // namespace
}  // namespace game
