#pragma once

#include <set>
#include <string>

#include "data/models/GeneralParameterConfigModel.h"
#include "online/sync/ModelSyncService.h"
#include "social/accounts/SocialStateModel.h"
#include "social/friends/RelationshipScoreStateModel.h"
#include "social/network/SocialNetworkSignals.h"

namespace game {

// An account is about to be linked.
class SocialSyncStartedSignal : public Signal<> {};
// It is linked, and the player stays the same.
class SocialSyncCompletedSignal : public Signal<> {};
// With the levels whose scores have come.
class RelationshipsScoresUpdateSignal : public Signal<std::set<std::string>> {};

// What others ask of the friends' data at the game server.
class ISocialSync {
public:
    virtual ~ISocialSync() = default;
    // Fetches the friends' scores of a level, if that is some time ago.
    virtual void RefreshRelationsScores(const std::string& levelConfigId) = 0;
    // Lets the server look for friends anew.
    virtual void RefreshRelationships() = 0;
};

// Links the player to her accounts of other networks at the game server. An account that belongs to
// another player of the server makes the whole game go on as that one.
class SocialSync : public Object, public ISocialSync {
public:
    void Inject(Injector& injector) override;
    void OnInjected() override { Init(); }
    void Init();

    void ConnectToNetwork(SocialConnectData data);
    // "0" is a new player.
    void SwitchUser(const std::string& playerId);
    void RefreshRelationsScores(const std::string& levelConfigId) override;
    void RefreshRelationships() override;

private:
    Routine ConnectToNetworkCoro(SocialConnectData data);
    void HandleConnectToNetworkResponse(const SocialConnectData& link, RequestResult result,
                                        const std::string& response);
    bool IsScoreRefreshDue(const std::string& levelConfigId) const;
    void HandleGetRelationshipsScoresResponse(const std::string& levelConfigId,
                                              RequestResult result, const std::string& response);
    void Send(RequestType type, ConnectionHandler::Callback callback, const std::string& data = {});

    Ref<SocialStateModel> socialStateModel;
    Ref<IGameDB> gameDB;
    Ref<ModelSyncService> modelSyncService;
    Ref<RelationshipScoreStateModel> relationshipScoreStateModel;
    Ref<GeneralParameterConfigModel> generalParameterConfigModel;
    Ref<SocialNetworkServerVerificationCompleteSignal> handleSocialServerVerificationSignal;
    Ref<SocialSyncStartedSignal> socialSyncStartedSignal;
    Ref<SocialSyncCompletedSignal> socialSyncCompletedSignal;
    Ref<RelationshipsScoresUpdateSignal> relationshipsScoresUpdateSignal;
    Ref<SyncStatesSignal> syncStatesSignal;
    Ref<SyncSharedStateSignal> syncSharedStateSignal;
    Owned<ConnectionHandler> _connectionHandler;
};

}  // namespace game
