#pragma once

#include "social/requests/RequestStateModel.h"

namespace game {

// Sends requests to friends and lists those that came.
class RequestsManager : public Object {
public:
    using RequestType = RequestStateData::RequestType;

    void Inject(Injector& injector) override;

    // Leaves out friends who haven't dealt with an earlier one of that type. Gives how many it has
    // sent.
    int SendRequest(const std::vector<std::string>& friendIds, RequestType type);
    int SendAllFriendsRequest(RequestType type);
    // Whether a friend hasn't dealt with the player's last request of that type.
    bool IsPending(const std::string& friendId, RequestType type) const {
        return IsPending(requestStateModel->GetAllSharedState(), friendId, type);
    }

    bool UpdateRequestStatus(const std::string& id, RequestStatus status) {
        return requestStateModel->UpdateAppRequestStatus(id, status);
    }
    bool CheckStatus(const std::string& id, RequestStatus status) const {
        return requestStateModel->CheckRequestStatus(id, status);
    }
    bool IsPlayerID(const std::string& id) const;

    // Who asks for help, and who has sent gifts: those that were seen and not dealt with.
    std::vector<std::string> RequestsReceivedMessages() const {
        return SendersOf(RequestType::askFor);
    }
    std::vector<std::string> RequestClaimMessages() const { return SendersOf(RequestType::gift); }

private:
    using Rows = std::vector<RequestStateData>;

    bool IsPending(const Rows& rows, const std::string& friendId, RequestType type) const;
    std::vector<std::string> SendersOf(RequestType type) const;

    Ref<RequestStateModel> requestStateModel;
    Ref<PlayerInfoService> playerInfoService;
    Ref<RelationshipStateModel> relationshipStateModel;
};

}  // namespace game
