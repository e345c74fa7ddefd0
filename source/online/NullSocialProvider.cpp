/*
 * Logs each request to the game services as a debug line and does nothing more, so a game without
 * such services can make the same calls.
 */
#include "online/NullSocialProvider.h"

#include <fmt/format.h>

#include "core/document/NumberText.h"
#include "core/logging/CoreLogger.h"

namespace game {
namespace {

void Debug(const std::string& line) {
    CoreLogger::LogDebug("NullSocialProvider", line);
}

}  // namespace

void NullSocialProvider::SignOut() {
    Debug("sign out");
}

void NullSocialProvider::Init() {
    Debug("init called");
}

// Raises no event, neither for success nor for failure: a listener on onAuthenticateEvent goes on
// waiting, and game code must not hang on its answer.
void NullSocialProvider::Authenticate() {
    Debug("authenticate user called");
}

void NullSocialProvider::ReportProgress(const std::string& achievementID, double progress) {
    Debug(fmt::format("reporting achievement {}: {}", achievementID, NumberText(progress)));
}

void NullSocialProvider::ResetAllAchievements() {
    Debug("resetting achievements");
}

// The score is only written to the log, so it can't be read back later.
void NullSocialProvider::SetPlayerScore(const std::string& leaderboardId, std::int64_t score) {
    Debug(fmt::format("reporting for leaderboard {}: {}", leaderboardId, score));
}

void NullSocialProvider::ShowLeaderboard() {
    Debug("Leaderboard showing");
}

void NullSocialProvider::ShowAchievements() {
    Debug("Achievements showing");
}

}  // namespace game
