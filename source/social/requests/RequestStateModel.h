#pragma once

#include <optional>
#include <set>
#include <string>
#include <vector>

#include "data/database/PlayerInfoService.h"
#include "data/models/GeneralParameterConfigModel.h"
#include "data/models/GenericPropertyData.h"
#include "data/models/SharedStateModel.h"
#include "online/clock/ServerTime.h"
#include "social/friends/RelationshipStateModel.h"
#include "social/network/ISocialNetworkService.h"

namespace game {

enum class RequestStatus {
    Sent = 0,      // not seen yet
    Received = 1,  // seen by the receiver
    Claimed = 2,   // who took what it offers
    Expired = 3,
};

// What one player asks or gives another.
struct RequestStateData : ISharedData {
    enum class RequestType { invite = 0, gift = 1, askFor = 2, failed = 3 };

    std::string id;
    std::string sender;  // these two by their ids on the game server
    std::string receiver;
    std::string requestNetworkId;  // the sender's on the social network
    RequestType type = RequestType::invite;
    RequestStatus status = RequestStatus::Sent;
    std::vector<GenericPropertyData> data;
    std::string createDate;  // by the server's clock

    void Describe(Fields& fields) override;
    std::string GetTableName() const override { return "request_state"; }
    std::string GetId() const override { return id; }
    std::string ToLogString() const override;
};

// With those that the player hasn't seen, after a sync.
class RequestReceivedSignal : public Signal<std::vector<RequestStateData>> {};

// The requests that the player has sent and received. Changes are saved at once, and travel with
// the next sync. An id that no request has is logged; what is asked of it is empty where nothing
// else is said.
class RequestStateModel : public SharedStateModel<RequestStateData> {
public:
    using RequestType = RequestStateData::RequestType;
    // General parameters: what friends read on the social network.
    static constexpr const char* InviteTitle = "InviteTitle";
    static constexpr const char* InviteMessage = "InviteMessage";
    static constexpr const char* SendGiftTitle = "SendGiftTitle";
    static constexpr const char* SendGiftMessage = "SendGiftMessage";
    static constexpr const char* AskForHelpTitle = "AskForHelpTitle";
    static constexpr const char* AskForHelpMessage = "AskForHelpMessage";

    void Inject(Injector& injector) override;
    bool ValidateInit() override;

    std::optional<RequestStateData> GetAppRequestData(const std::string& id) const;
    std::string GetSender(const std::string& id) const;
    std::string GetReceiver(const std::string& id) const;
    std::string GetType(const std::string& id) const;
    // Expired for an unknown id.
    RequestStatus GetStatus(const std::string& id) const;
    // Failed for an unknown id.
    RequestType GetRequestType(const std::string& id) const;
    std::string GetCreateDate(const std::string& id) const;
    // True for an unknown id.
    bool CheckRequestStatus(const std::string& id, RequestStatus status) const;
    static bool RequestExists(const std::string& id, const std::optional<RequestStateData>& row);

    bool UpdateAppRequestStatus(const std::string& id, RequestStatus status);
    void MarkReceivedRequest(const std::string& id);
    void ClaimReceivedRequest(const std::string& id);
    // Whether it is too old by now; then it counts as expired from here on.
    bool HasRequestExpired(const std::string& id);

    bool IsPlayerID(const std::string& friendId) const;
    // Those that the player hasn't seen.
    int NewRequestsCount() const { return static_cast<int>(NewRequests().size()); }
    bool HasNewRequests() const { return NewRequestsCount() > 0; }

    // One for each receiver, who are also told through the social network.
    bool CreateAppRequest(const std::vector<std::string>& receiverIds, RequestType type);

protected:
    bool ValidateAfterSync() override;

private:
    std::vector<RequestStateData> NewRequests() const;
    std::string NewId(RequestType type) const;
    bool SaveStatus(const std::string& id, RequestStatus status);
    void CompleteSent(Date::duration jump);
    void SendFBNotification(RequestType type, const std::vector<std::string>& recipients);

    Ref<ServerTime> serverTime;
    Ref<RequestReceivedSignal> requestReceivedSignal;
    Ref<ISocialNetworkService> socialNetworkService;
    Ref<RelationshipStateModel> relationshipStateModel;
    Ref<GeneralParameterConfigModel> generalParameterConfigModel;
    Ref<PlayerInfoService> playerInfoService;
    // Made by a clock that a server has yet to put right.
    std::set<std::string> m_undated;
};

}  // namespace game
