/*
 * Passes calls to a Java object and brings its answers back to C++ callbacks. Listen stores a
 * callback in Waiting under a new number and gives Java a ResultListener that holds the number.
 * When Java calls it, the result goes to the main thread, where the callback is looked up and run.
 * Without the Java object, Ask does nothing and gives a default value, and no callback runs.
 */
#include "publishing/social/GamesClient.h"

#include <map>
#include <memory>

#include "engine/device/MainThread.h"
#include "engine/java/JavaProxy.h"

namespace game {
namespace {

constexpr const char* ClientClass = "com.sugarpaste.games.GamesClient";
constexpr const char* ListenerClass = "com.sugarpaste.games.ResultListener";

struct Waiter {
    Handler<int> callback;
    bool isOnce;
};

// Callbacks belong to the main thread: what goes to Java is only their number.
std::map<int, Waiter>& Waiting() {
    static std::map<int, Waiter> waiting;
    return waiting;
}

// Java calls onResult with a truth or a number.
class ResultListener : public JavaProxy {
public:
    explicit ResultListener(int number) : JavaProxy(ListenerClass), m_number(number) {}

    JavaValue Call(const std::string&, const JavaValues& arguments) override {
        // A truth becomes 1 or 0 and a number stays as it is; no argument, or one of another type,
        // leaves 0.
        int result = 0;
        if (!arguments.empty()) {
            if (const auto* truth = std::get_if<bool>(&arguments[0])) result = *truth;
            if (const auto* number = std::get_if<std::int32_t>(&arguments[0])) result = *number;
        }
        MainThread::Do([number = m_number, result] {
            const auto found = Waiting().find(number);
            // A one-time waiter is gone after its first answer, so a repeated one ends here.
            if (found == Waiting().end()) return;
            // Copied because erase destroys the waiter, which is erased before the call so that
            // the callback may register new ones freely.
            const Handler<int> callback = found->second.callback;
            if (found->second.isOnce) Waiting().erase(found);
            callback(result);
        });
        return {};
    }

private:
    int m_number;
};

std::shared_ptr<JavaProxy> Listen(Handler<int> callback, bool isOnce = true) {
    static int lastNumber = 0;
    // Numbers start at 1 and grow with each listener. Counter and map have no lock, so this must
    // run on the main thread, as the lookup does.
    Waiting()[++lastNumber] = {std::move(callback), isOnce};
    return std::make_shared<ResultListener>(lastNumber);
}

std::shared_ptr<JavaProxy> Listen(Handler<bool> callback, bool isOnce = true) {
    // Any number but 0 is true: 1 gives true, a missing argument false.
    return Listen(Handler<int>([callback](int result) { callback(result != 0); }), isOnce);
}

std::shared_ptr<JavaProxy> Listen(Handler<GamesScreenStatus> callback) {
    // A plain cast: -3 becomes NotAuthorized, while 0, as from an empty answer, matches no named
    // status.
    return Listen(
        Handler<int>([callback](int result) { callback(static_cast<GamesScreenStatus>(result)); }));
}

}  // namespace

GamesClient::GamesClient(const std::vector<std::string>& scopes)
    : m_client(JavaObject::New(ClientClass)) {
    // Scopes are requested first, so that all of them are in place when activate comes.
    for (const std::string& scope : scopes) Ask("requestScope", scope);
    Ask("activate");
}

void GamesClient::OnSignOut(Handler<bool> callback) {
    // The waiter stays after an answer, since sign-outs can come more than once.
    Ask("setSignOutListener", Listen(std::move(callback), false));
}

void GamesClient::Authenticate(Handler<bool> callback) {
    Ask("authenticate", Listen(std::move(callback)));
}

void GamesClient::SignOut() {
    Ask("signOut");
}

bool GamesClient::IsAuthenticated() const {
    return Ask<bool>("isAuthenticated");
}

std::string GamesClient::UserId() const {
    return Ask<std::string>("getUserId");
}

void GamesClient::ReportProgress(const std::string& achievementId, float progress) {
    constexpr bool TellsThePlayer = true;  // when it is complete
    Ask("reportProgress", achievementId, progress, TellsThePlayer);
}

void GamesClient::ReportScore(const std::string& leaderboardId, std::int64_t score,
                              Handler<bool> callback) {
    Ask("reportScore", leaderboardId, score, Listen(std::move(callback)));
}

void GamesClient::ShowLeaderboard(Handler<GamesScreenStatus> callback) {
    Ask("showLeaderboard", Listen(std::move(callback)));
}

void GamesClient::ShowAchievements(Handler<GamesScreenStatus> callback) {
    Ask("showAchievements", Listen(std::move(callback)));
}

}  // namespace game
