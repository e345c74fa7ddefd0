/*
 * Answers questions about the account from a plain struct, while requests do nothing but log. The
 * two halves are not linked: Init, Login and Logout leave facts alone, so whoever needs a
 * logged-in player has to set the fields directly.
 */
#pragma once

#include "engine/object/Object.h"
#include "social/network/ISocialNetworkService.h"

namespace game {

// No social network: it only logs what it was asked for.
class NullSocialNetworkProvider : public Object, public ISocialNetworkService {
public:
    // What it tells about itself; empty until somebody fills it in.
    struct Facts {
        // Independent of each other: isLoggedIn can be true while isInitialized is false or userId
        // is empty.
        bool isInitialized = false, isLoggedIn = false;
        std::string userId, appId, userToken, userName, email, photoUrl;
    };
    // Read anew at each call, so a change shows in the next answer.
    Facts facts;

    bool IsInitialized() const override { return facts.isInitialized; }
    bool IsLoggedIn() const override { return facts.isLoggedIn; }
    std::string UserId() const override { return facts.userId; }
    std::string AppId() const override { return facts.appId; }
    std::string UserToken() const override { return facts.userToken; }
    std::string UserName() const override { return facts.userName; }
    std::string Email() const override { return facts.email; }
    std::string PhotoUrl() const override { return facts.photoUrl; }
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
