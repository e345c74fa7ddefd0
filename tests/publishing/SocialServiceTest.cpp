/*
 * Plays the sign-in of the platform's game services and checks when the player is asked again. The
 * fake Java side answers from isSignedIn and accepts, a small server answers the pings, and the
 * results of signing in collect as words in results. A test sets accepts, calls Run or a method of
 * the social service, and takes the words with Wait.
 */
#include <httplib.h>

#include <thread>

#include "data/database/MVPlayerPrefs.h"
#include "engine/java/JavaProxy.h"
#include "publishing/DeviceFixture.h"
#include "support/Eventually.h"

namespace game {
namespace {

using testing::Contains;
using testing::Not;

// The platform's game services, as a device's Java side has them.
class SocialServiceTest : public DeviceTest {
protected:
    SocialServiceTest() {
        m_pings.Get("/Morvane-Test", [](const httplib::Request&, httplib::Response& response) {
            response.set_content("ok", "text/plain");
        });
        m_pings.set_keep_alive_max_count(1);  // so that it can stop at once
        const int port = m_pings.bind_to_any_port("127.0.0.1");
        m_thread = std::thread([this] { m_pings.listen_after_bind(); });
        while (!m_pings.is_running()) std::this_thread::yield();  // before that it can't stop
        m_configuration = fmt::format(R"({{"pingServer": "http://127.0.0.1:{}"}})", port);

        // A function instead of a fixed value, so each query sees the state of that moment.
        device->Tell("GamesClient.isAuthenticated",
                     [this](const JavaValues&) { return JavaValue(isSignedIn); });
        device->Tell("GamesClient.authenticate", [this](const JavaValues& arguments) {
            // The state changes before the callback, so code that asks isAuthenticated from within
            // onResult already gets the new answer.
            isSignedIn = accepts;
            std::get<std::shared_ptr<JavaProxy>>(arguments.at(0))
                ->Call("onResult", {JavaValue(accepts)});
            return JavaValue();
        });
    }
    ~SocialServiceTest() override {
        // The engine's handlers write to results, and members of this class are gone before those
        // of its base. So the engine has to end here, while they and the ping server still exist.
        engine.reset();
        m_pings.stop();
        m_thread.join();
    }

    // A start of the game; gives its results of signing in.
    std::string Run() {
        DravoMgr::Instance()->Setup(m_configuration);
        results.clear();
        // The handler is added before Init, or an early answer would be missed.
        Hub().onSocialAuthenticate.Add([this](bool result) { results += result ? "yes " : "no "; });
        DravoMgr::Instance()->GetSocial()->Init();
        return Wait();
    }
    std::string Wait(double seconds = 600) {
        Eventually([this] { return !results.empty(); }, seconds);
        // Taking the words also empties them, so the next Wait sees only what is new.
        return std::exchange(results, {});
    }

    bool isSignedIn = false, accepts = true;
    std::string results;

private:
    httplib::Server m_pings;
    std::thread m_thread;
    std::string m_configuration;
};

TEST_F(SocialServiceTest, AsksNobodyTwiceWhoHasRefused) {
    accepts = false;
    EXPECT_EQ(Run(), "no ");
    const Ref<IDravoSocial> social = DravoMgr::Instance()->GetSocial();
    social->Init();
    // Nothing may come here, so the wait runs its full length and is kept short.
    EXPECT_EQ(Wait(3), "");
    EXPECT_FALSE(social->ReportProgress("first_gown", 100));
    EXPECT_THAT(device->Calls(), Not(Contains("GamesClient.showLeaderboard")));

    // Tapping something that needs it is another matter.
    accepts = true;
    social->ShowLeaderboard();
    EXPECT_THAT(device->Calls(),
                Contains("EngineDialogFragment.setMessage(Not connected to Google Play)"));
    EXPECT_EQ(Wait(), "yes ");
    EXPECT_THAT(device->Calls(), Contains(testing::StartsWith("GamesClient.showLeaderboard")));
    // Signing in leaves no such mark, and the sign-out below sets it.
    EXPECT_FALSE(MVPlayerPrefs::HasKey("gPlayAuthCancelled"));
    EXPECT_TRUE(social->ReportProgress("first_gown", 100));
    int signOuts = 0;
    Hub().onSocialSignOut.Add([&signOuts] { ++signOuts; });
    social->SignOut();
    EXPECT_EQ(signOuts, 1);
    EXPECT_TRUE(MVPlayerPrefs::HasKey("gPlayAuthCancelled"));
}

}  // namespace
}  // namespace game
