#pragma once

#include <optional>
#include <string>
#include <vector>

#include "data/economy/ProgressStateModel.h"
#include "data/models/AssetData.h"
#include "data/models/SharedStateModel.h"
#include "online/client/SocialConnectData.h"

namespace game {

// An account of a friend.
struct SocialNetworkData {
    SocialNetwork type = SocialNetwork::NoNetwork;
    std::string id;

    void Describe(Fields& fields);
    std::string ToString() const;
};

// A friend of the player, as the game server knows her.
struct RelationshipStateData : ISharedData {
    std::string id;                                 // of the friend at the server
    std::vector<SocialNetworkData> socialNetworks;  // requests go to the first one
    std::string name;
    ProgressStateData progress;
    std::optional<AssetData> image;
    int requestCount = 0;  // these two are the server's own
    std::string timeFromLastRequest;

    void Describe(Fields& fields) override;
    std::string GetTableName() const override { return "relationship_state"; }
    std::string GetId() const override { return id; }
    std::string ToLogString() const override;
};

// The friends have changed.
class RelationshipsUpdateSignal : public Signal<> {};

// The player's friends. Of somebody who is none, everything is empty or 0.
class RelationshipStateModel : public SharedStateModel<RelationshipStateData> {
public:
    void Inject(Injector& injector) override;

    int GetFriendCount() const { return static_cast<int>(_sharedStateItems.size()); }
    std::string GetFriendName(const std::string& id) const;
    int GetFriendMaxLevel(const std::string& id) const;
    int GetFriendTopScore(const std::string& id) const;
    // The picture's address.
    std::string GetFriendImage(const std::string& id) const;
    std::string GetFriendFBNetworkId(const std::string& id) const;

    // Whom the player overtakes next; when nobody is ahead, who follows her. None without friends.
    std::optional<RelationshipStateData> GetNextFriendByScore() const;

protected:
    bool ValidateAfterSync() override;

private:
    RelationshipStateData Friend(const std::string& id) const {
        return GetSharedStateItem(id).value_or(RelationshipStateData());
    }

    Ref<ProgressStateModel> progressStateModel;
    Ref<RelationshipsUpdateSignal> relationshipsUpdateSignal;
};

}  // namespace game
