/*
 * Adds manual checks for connecting, the leaderboard and the achievements. Each calls one method
 * of the social service and at once reports what the tester should see.
 */
#include "online/services/SocialTestSuite.h"

#include "engine/device/Application.h"
#include "engine/ioc/Injector.h"

namespace game {

void SocialTestSuite::Inject(Injector& injector) {
    TestSuite::Inject(injector);
    injector(socialService);
    injector(networkCheck);
}

void SocialTestSuite::Init() {
    // Read once while the checks are added, so a connection that comes or goes later doesn't
    // change them.
    const bool isOnline = networkCheck->HasInternetConnection();
    const auto add = [&](const std::string& description, void (ISocialService::*operation)(),
                         const char* expected) {
        // Copies the method pointer and the text, because the check runs after this call of add
        // has ended.
        const TestAction test = [this, operation,
                                 expected](const Handler<const TestCaseResult&>& report) {
            ((*socialService).*operation)();
            // Inconclusive, as the code can't see whether the native screen appeared.
            report(TestCaseResult::Create(TestCaseResultCode::Inconclusive, expected));
        };
        AddTest(test, description, "", isOnline, "No network connection");
    };
    const bool isAndroid = Application::Facts().platform == Platform::Android;
    add(std::string("Connect to ") + (isAndroid ? "GooglePlay" : "Game Center"),
        &ISocialService::Init, "Expecting user to see native UI notifying of connection");
    add("Show Leaderboard", &ISocialService::ShowLeaderboard,
        "Expecting user to see native UI popup");
    add("Show Achievements", &ISocialService::ShowAchievements,
        "Expecting user to see native UI popup");
}

}  // namespace game
