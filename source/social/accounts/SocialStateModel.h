#pragma once

#include <optional>
#include <string>
#include <vector>

#include "data/models/AssetData.h"
#include "data/models/GenericPropertyData.h"
#include "data/models/StateModel.h"
#include "online/client/IPlayerFacts.h"
#include "online/client/SocialConnectData.h"

namespace game {

// Who the player is to the game server and to the networks.
struct SocialStateData : IStateData {
    std::string playerId;
    std::string playerName;
    std::string facebookId;
    std::string facebookName;
    std::string gameCenterId;
    std::string googlePlayId;
    std::string email;
    std::optional<AssetData> profileImage = AssetData{"", AssetType::String, ""};
    std::vector<GenericPropertyData> properties;

    void Describe(Fields& fields) override;
    std::string GetStateName() const override { return "socialState"; }
    std::string ToLogString() const override;

    // Empty for a network without an account.
    std::string GetNetworkUserId(SocialNetwork network) const;
    static SocialNetwork GetNetworkFromString(const std::string& name);
};

// With the address of the player's picture, when a sync has brought one.
class SocialImageReadySignal : public Signal<std::string> {};

// The player's identity. Every change is saved at once; the setters give whether that went well.
class SocialStateModel : public StateModel<SocialStateData>, public IPlayerName {
public:
    void Inject(Injector& injector) override;

    const std::string& GetPlayerId() const { return _data.playerId; }
    bool SetPlayerId(const std::string& id) { return Store(_data.playerId, id); }
    std::string GetPlayerName() const override { return _data.playerName; }
    bool SetPlayerName(const std::string& name) { return Store(_data.playerName, name); }
    const std::string& GetFacebookId() const { return _data.facebookId; }
    bool SetFacebookId(const std::string& id) { return Store(_data.facebookId, id); }
    const std::string& GetFacebookName() const { return _data.facebookName; }
    bool SetFacebookName(const std::string& name) { return Store(_data.facebookName, name); }
    const std::string& GetGameCenterId() const { return _data.gameCenterId; }
    bool SetGameCenterId(const std::string& id) { return Store(_data.gameCenterId, id); }
    const std::string& GetGooglePlayId() const { return _data.googlePlayId; }
    bool SetGooglePlayId(const std::string& id) { return Store(_data.googlePlayId, id); }
    const std::string& GetEmail() const { return _data.email; }
    bool SetEmail(const std::string& email) { return Store(_data.email, email); }

    std::string GetNetworkUserId(SocialNetwork network) const {
        return _data.GetNetworkUserId(network);
    }
    bool SetNetworkUserId(SocialNetwork network, const std::string& id);

    bool HasProfileImage() const {
        return _data.profileImage && !_data.profileImage->value.empty();
    }
    std::optional<AssetData> GetProfileImage() const {
        return HasProfileImage() ? _data.profileImage : std::nullopt;
    }
    // Takes addresses of pictures only.
    bool SetProfileImage(const AssetData& image);

    // The player was sent to a network to log in there. Stays with the device, whoever plays.
    static bool WaitingForSocialLogin();
    static void SetWaitingForSocialLogin(bool isWaiting);

protected:
    void PerformAfterSync() override;

private:
    bool Store(std::string& field, const std::string& value) {
        field = value;
        return Save();
    }

    Ref<SocialImageReadySignal> socialImageReadySignal;
};

}  // namespace game
