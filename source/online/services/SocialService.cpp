/*
 * Passes calls on to the social part of the publishing SDK and listens for its sign-in and
 * sign-out events. All access goes through two helpers: one for questions, which takes a fallback
 * answer, and one for orders, which returns nothing. Setup connects the events, which then reach
 * this service's own listeners.
 */
#include "online/services/SocialService.h"

#include "publishing/sdk/DravoEventSystem.h"
#include "publishing/sdk/DravoMgr.h"

namespace game {
namespace {

// R is deduced from the fallback, so its type decides the type of the answer. That is why SocialId
// passes std::string() and not a plain "", which would make R a character pointer.
template <class R, class F>
R Ask(R fallback, F&& ask) {
    return AskDravo(&DravoMgr::GetSocial, std::move(fallback), std::forward<F>(ask));
}

// For what has no answer, or none that counts.
template <class F>
void Tell(F&& tell) {
    TellDravo(&DravoMgr::GetSocial, std::forward<F>(tell));
}

}  // namespace

void SocialService::Setup() {
    const Ref<DravoEventSystem> hub = DravoEventSystem::Instance();
    hub->onSocialAuthenticate.Add(this, &SocialService::OnAuthenticated);
    hub->onSocialSignOut.Add(this, &SocialService::OnSignedOut);
}

void SocialService::SignOut() {
    Tell([](IDravoSocial& social) { social.SignOut(); });
}

void SocialService::Init() {
    Tell([](IDravoSocial& social) { social.Init(); });
}

void SocialService::Authenticate() {
    Tell([](IDravoSocial& social) { social.Authenticate(); });
}

void SocialService::ReportProgress(const std::string& achievementID, double progress) {
    // The lambda holds references to the arguments, so it must run before this method returns and
    // can't be kept for later.
    Tell([&](IDravoSocial& social) { social.ReportProgress(achievementID, progress); });
}

void SocialService::ResetAllAchievements() {
    Tell([](IDravoSocial& social) { social.ResetAllAchievements(); });
}

void SocialService::SetPlayerScore(const std::string& leaderboardId, std::int64_t score) {
    Tell([&](IDravoSocial& social) { social.SetPlayerScore(leaderboardId, score); });
}

void SocialService::ShowLeaderboard() {
    Tell([](IDravoSocial& social) { social.ShowLeaderboard(); });
}

void SocialService::ShowAchievements() {
    Tell([](IDravoSocial& social) { social.ShowAchievements(); });
}

bool SocialService::IsAuthenticated() const {
    // Without the SDK the answer is false, the same as for a player who isn't signed in.
    return Ask(false, [](IDravoSocial& social) { return social.IsAuthenticated(); });
}

std::string SocialService::SocialId() const {
    return Ask(std::string(), [](IDravoSocial& social) { return social.SocialId(); });
}

}  // namespace game
