#pragma once

#include <cstdint>
#include <string>

#include "core/Namespace.h"
#include "engine/object/Event.h"

namespace game {

// The platform's own game services: the player's account there, leaderboards and achievements.
class ISocialService {
public:
    virtual ~ISocialService() = default;
    // With whether the sign-in went well.
    virtual Event<bool>& onAuthenticateEvent() = 0;
    virtual Event<>& onSignOutEvent() = 0;
    virtual void SignOut() = 0;
    // Starts the platform, which signs the player in by itself if it can.
    virtual void Init() = 0;
    virtual void Authenticate() = 0;
    virtual void ReportProgress(const std::string& achievementID, double progress) = 0;
    virtual void ResetAllAchievements() = 0;
    virtual void SetPlayerScore(const std::string& leaderboardId, std::int64_t score) = 0;
    virtual void ShowLeaderboard() = 0;
    virtual void ShowAchievements() = 0;
    virtual bool IsAuthenticated() const = 0;
    virtual std::string SocialId() const = 0;
};

}  // namespace game
