/*
 * Answers each request with one debug entry and nothing else: no signal goes out and facts stays
 * unchanged. After Login, for instance, IsLoggedIn still returns what facts held before.
 */
#include "social/network/NullSocialNetworkProvider.h"

#include "core/logging/CoreLogger.h"

namespace game {
namespace {

void Debug(std::string_view operation) {
    CoreLogger::LogDebug("NullSocialNetworkProvider", operation);
}

}  // namespace

void NullSocialNetworkProvider::Init() {
    Debug("Init");
}

void NullSocialNetworkProvider::Login() {
    Debug("Login");
}

void NullSocialNetworkProvider::Logout() {
    Debug("Logout");
}

void NullSocialNetworkProvider::GetFriendList() {
    Debug("GetFriendList");
}

void NullSocialNetworkProvider::Publish() {
    Debug("Publish");
}

void NullSocialNetworkProvider::RequestPhoto(const std::string&, int, int) {
    Debug("RequestPhoto");
}

void NullSocialNetworkProvider::FacebookNotificationRequest(const std::string&, const std::string&,
                                                            const std::string&,
                                                            const std::vector<std::string>&) {
    // This request stands in the log as RecommendToFriends, not under the method's name.
    Debug("RecommendToFriends");
}

void NullSocialNetworkProvider::GetPermissions() {
    Debug("GetPermissions");
}

void NullSocialNetworkProvider::InviteFriends() {
    Debug("InviteFriends");
}

}  // namespace game
