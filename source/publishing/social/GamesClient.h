#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/Namespace.h"
#include "engine/java/JavaObject.h"
#include "engine/object/Enums.h"
#include "engine/object/Handler.h"

namespace game {

// How a screen of the platform's game services ended; negative for what went wrong.
enum class GamesScreenStatus { NotAuthorized = -3, InternalError = -2, Cancelled = -1, Valid = 1 };

// The platform's game services themselves, behind a Java class of the game's own. On a device
// without it nobody is ever signed in. Results come on the main thread.
class GamesClient {
public:
    // With the access rights that a sign-in asks for.
    explicit GamesClient(const std::vector<std::string>& scopes);

    void OnSignOut(Handler<bool> callback);
    void Authenticate(Handler<bool> callback);
    void SignOut();
    bool IsAuthenticated() const;
    std::string UserId() const;
    // In percent.
    void ReportProgress(const std::string& achievementId, float progress);
    void ReportScore(const std::string& leaderboardId, std::int64_t score, Handler<bool> callback);
    void ShowLeaderboard(Handler<GamesScreenStatus> callback);
    void ShowAchievements(Handler<GamesScreenStatus> callback);

private:
    template <class R = void, class... A>
    R Ask(const std::string& method, A&&... arguments) const {
        return m_client ? m_client.Call<R>(method, std::forward<A>(arguments)...) : R();
    }

    JavaObject m_client;
};

}  // namespace game

template <>
inline constexpr auto engine::EnumRanges<game::GamesScreenStatus> =
    std::array{engine::EnumRange{-3, 1}};
