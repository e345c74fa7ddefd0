#pragma once

#include "kernel/services/NullServices.h"
#include "online/ISocialService.h"

namespace game {

// No game services: it logs what it was asked for, and nobody is ever signed in.
class NullSocialProvider : public NullService, public ISocialService {
public:
    Event<bool>& onAuthenticateEvent() override { return m_authenticated; }
    Event<>& onSignOutEvent() override { return m_signedOut; }
    void SignOut() override;
    void Init() override;
    void Authenticate() override;
    void ReportProgress(const std::string& achievementID, double progress) override;
    void ResetAllAchievements() override;
    void SetPlayerScore(const std::string& leaderboardId, std::int64_t score) override;
    void ShowLeaderboard() override;
    void ShowAchievements() override;
    bool IsAuthenticated() const override { return false; }
    std::string SocialId() const override { return {}; }

private:
    Event<bool> m_authenticated;
    Event<> m_signedOut;
};

}  // namespace game
