/*
 * Keeps the player's identity: the data with its stored names, the choice of the right id for a
 * network, and the model that saves each change. The ids are reached by network through two
 * switches, one for reading and one for writing, which have to cover the same networks. After a
 * sync the model announces the player's picture.
 */
#include "social/accounts/SocialStateModel.h"

#include "core/utilities/ICollectionExtensions.h"
#include "data/database/MVPlayerPrefs.h"

namespace game {
namespace {

// Kept in the device's preferences and not in the state's data, so a switch of player leaves it
// alone.
constexpr const char* WaitingKey = "WaitingForSocialLogin";

}  // namespace

// These names are the stored form. Renaming one would leave the values already saved under the old
// name unread.
void SocialStateData::Describe(Fields& fields) {
    fields("playerId", playerId);
    fields("playerName", playerName);
    fields("facebookId", facebookId);
    fields("facebookName", facebookName);
    fields("gameCenterId", gameCenterId);
    fields("googlePlayId", googlePlayId);
    fields("email", email);
    fields("profileImage", profileImage);
    fields("properties", properties);
}

// Leaves out the email and the profile image.
std::string SocialStateData::ToLogString() const {
    return fmt::format(
        "SocialStateData: PlayerID: {}, PlayerName: {}, FacebookId: {}, FacebookName: {}, "
        "GameCenterId: {}, GooglePlayeId:{}, Properties: {}",
        playerId, playerName, facebookId, facebookName, gameCenterId, googlePlayId,
        ICollectionExtensions::ArrayString(properties));
}

std::string SocialStateData::GetNetworkUserId(SocialNetwork network) const {
    switch (network) {
        case SocialNetwork::Facebook:
            return facebookId;
        case SocialNetwork::GameCenter:
            return gameCenterId;
        case SocialNetwork::PlayServices:
            return googlePlayId;
        default:
            return {};
    }
}

// An unknown name gives NoNetwork, for which GetNetworkUserId returns an empty id and
// SetNetworkUserId returns false.
SocialNetwork SocialStateData::GetNetworkFromString(const std::string& name) {
    return ParseEnum<SocialNetwork>(name).value_or(SocialNetwork::NoNetwork);
}

void SocialStateModel::Inject(Injector& injector) {
    StateModel::Inject(injector);
    injector(socialImageReadySignal);
}

// False means either that the network has no id here, in which case nothing changes, or that
// saving failed.
bool SocialStateModel::SetNetworkUserId(SocialNetwork network, const std::string& id) {
    switch (network) {
        case SocialNetwork::Facebook:
            return SetFacebookId(id);
        case SocialNetwork::GameCenter:
            return SetGameCenterId(id);
        case SocialNetwork::PlayServices:
            return SetGooglePlayId(id);
        default:
            return false;
    }
}

// A wrong type is refused before the data is touched, so the former picture stays.
bool SocialStateModel::SetProfileImage(const AssetData& image) {
    if (image.assetType != AssetType::Image) {
        Console::Error("ProfileImage needs to be of type Image.");
        return false;
    }
    _data.profileImage = image;
    return Save();
}

bool SocialStateModel::WaitingForSocialLogin() {
    return MVPlayerPrefs::GetValue(WaitingKey, false);
}

void SocialStateModel::SetWaitingForSocialLogin(bool isWaiting) {
    MVPlayerPrefs::SetValue(WaitingKey, isWaiting);
}

// HasProfileImage also checks that the optional is filled, which makes reading its value valid.
// Without a picture no signal goes out.
void SocialStateModel::PerformAfterSync() {
    if (HasProfileImage()) socialImageReadySignal->Dispatch(_data.profileImage->value);
}

}  // namespace game
