#pragma once

#include "engine/object/Object.h"
#include "social/network/ISocialNetworkService.h"

namespace game {

// No social network: it logs what it was asked for, and nobody is ever logged in.
class NullSocialNetworkProvider : public Object, public ISocialNetworkService {
public:
    bool IsInitialized() const override { return false; }
    bool IsLoggedIn() const override { return false; }
    std::string UserId() const override { return {}; }
    std::string AppId() const override { return {}; }
    std::string UserToken() const override { return {}; }
    std::string UserName() const override { return {}; }
    std::string Email() const override { return {}; }
    std::string PhotoUrl() const override { return {}; }
    void Init() override;
    void Login() override;
    void Logout() override;
    void GetFriendList() override;
    void Publish() override;
    void RequestPhoto(const std::string&, int, int) override;
    void FacebookNotificationRequest(const std::string&, const std::string&, const std::string&,
                                     const std::vector<std::string>&) override;
    void GetPermissions() override;
    void InviteFriends() override;
};

}  // namespace game
