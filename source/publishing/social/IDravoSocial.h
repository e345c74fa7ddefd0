/*
 * Lets callers use the game services without depending on the client that reaches them.
 */
#pragma once

#include <cstdint>
#include <string>

#include "publishing/sdk/IDravoService.h"

namespace game {

// The platform's game services: sign-in, leaderboards, achievements.
class IDravoSocial : public IDravoService {
public:
    virtual void Init() = 0;
    virtual void Authenticate() = 0;
    // False when the progress wasn't handed on, as DravoSocialService answers while nobody is
    // signed in.
    virtual bool ReportProgress(const std::string& achievementID, double progress) = 0;
    virtual void ResetAllAchievements() = 0;
    virtual void SetPlayerScore(const std::string& leaderboardId, std::int64_t score) = 0;
    virtual void ShowLeaderboard() = 0;
    virtual void ShowAchievements() = 0;
    virtual bool IsAuthenticated() = 0;
    virtual std::string SocialId() = 0;
    virtual void SignOut() = 0;
};

}  // namespace game
