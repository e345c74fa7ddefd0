#pragma once

#include "engine/routine/Routine.h"
#include "publishing/sdk/IDravoServiceManager.h"
#include "publishing/social/GamesClient.h"
#include "publishing/social/IDravoSocial.h"

namespace game {

// The publishing SDK's way to the platform's game services. A player who has once refused to sign
// in isn't asked again at the start, only when she taps something that needs it.
class DravoSocialService : public Object, public IDravoSocial {
public:
    explicit DravoSocialService(const Ref<IDravoServiceManager>& manager);

    void Init() override;
    void Authenticate() override { Authenticate(true); }
    // The automatic sign-in of the start isn't wished by anybody.
    void Authenticate(bool isAfterLoadingSequence);
    bool ReportProgress(const std::string& achievementID, double progress) override;
    void ResetAllAchievements() override;
    void SetPlayerScore(const std::string& leaderboardId, std::int64_t score) override;
    // Who isn't signed in is asked to, and sees the screen after that.
    void ShowLeaderboard() override;
    void ShowAchievements() override;
    bool IsAuthenticated() override { return m_client.IsAuthenticated(); }
    std::string SocialId() override { return m_client.UserId(); }
    void SignOut() override;
    void dravoStartedEvent() override {}
    // For a platform whose game services have dialogs of their own: there is none here.
    static void showDialog(const std::string&, const std::string&) {}

private:
    static constexpr const char* GooglePlayAuthWasCancelled = "gPlayAuthCancelled";

    static void PreventGoogleAutoSignIn();
    static void ShowUnAuthenticatedError();
    Routine PingAndAuthenticate();
    void OnAuthenticate(bool success);
    void OnReportScore(bool success);
    void OnGoogleSignOut(bool);
    void ReportSignOut();
    void ShowUIDelegateHandle(GamesScreenStatus status);

    GamesClient m_client;
    bool shouldShowLeaderboards = false;
    bool shouldShowAchivements = false;
    bool m_isSignedOut = false;
};

}  // namespace game
