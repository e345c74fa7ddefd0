#pragma once

#include <string>
#include <vector>

#include "core/Namespace.h"

namespace game {

// A social network: the player's account there, friends, posts and invitations. Results arrive in
// signals.
class ISocialNetworkService {
public:
    virtual ~ISocialNetworkService() = default;
    virtual bool IsInitialized() const = 0;
    virtual bool IsLoggedIn() const = 0;
    virtual std::string UserId() const = 0;
    virtual std::string AppId() const = 0;
    virtual std::string UserToken() const = 0;
    virtual std::string UserName() const = 0;
    virtual std::string Email() const = 0;
    virtual std::string PhotoUrl() const = 0;
    virtual void Init() = 0;
    virtual void Login() = 0;
    virtual void Logout() = 0;
    virtual void GetFriendList() = 0;
    virtual void Publish() = 0;
    virtual void RequestPhoto(const std::string& id, int width, int height) = 0;
    // To the players with these ids on the network.
    virtual void FacebookNotificationRequest(const std::string& message, const std::string& title,
                                             const std::string& data,
                                             const std::vector<std::string>& recepient) = 0;
    virtual void GetPermissions() = 0;
    virtual void InviteFriends() = 0;
};

}  // namespace game
