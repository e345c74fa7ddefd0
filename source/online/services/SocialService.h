/*
 * Declares a social service that forwards orders to the SDK and repeats the SDK's sign-in and
 * sign-out events as its own, so listeners depend only on the interface.
 */
#pragma once

#include "online/ISocialService.h"

namespace game {

// The platform's game services through the publishing SDK. Without the SDK nobody is signed in, and
// nothing happens.
class SocialService : public Object, public ISocialService {
public:
    // Runs Setup, which only subscribes to events. Init is a separate step that a caller has to
    // take.
    void OnInjected() override { Setup(); }
    void Setup();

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
    bool IsAuthenticated() const override;
    std::string SocialId() const override;

private:
    // Passes on failed sign-ins as well, so listeners have to check the value.
    void OnAuthenticated(bool result) { m_authenticated.Invoke(result); }
    void OnSignedOut() { m_signedOut.Invoke(); }

    Event<bool> m_authenticated;
    Event<> m_signedOut;
};

}  // namespace game
