/*
 * Sends requests to friends who have no open one from the player, and lists the senders of those
 * that were seen. The rows belong to the request model; this class only filters them and keeps no
 * state of its own. Sending to all friends goes through SendRequest too, so the same rule holds
 * for both.
 */
#include "social/requests/RequestsManager.h"

#include <algorithm>

#include "core/utilities/ICollectionExtensions.h"

namespace game {

void RequestsManager::Inject(Injector& injector) {
    injector(requestStateModel);
    injector(playerInfoService);
    injector(relationshipStateModel);
}

bool RequestsManager::IsPending(const Rows& rows, const std::string& friendId,
                                RequestType type) const {
    // Sent and Received count as open, while Claimed and Expired clear the way for a new request.
    // Age plays no part here: an old row blocks until its status is changed.
    return std::ranges::any_of(
        rows, [&, player = playerInfoService->PlayerId()](const RequestStateData& row) {
            return row.sender == player && row.receiver == friendId && row.type == type &&
                   (row.status == RequestStatus::Sent || row.status == RequestStatus::Received);
        });
}

int RequestsManager::SendRequest(const std::vector<std::string>& friendIds, RequestType type) {
    // All ids are checked against this one copy before any row is made, so an id that is listed
    // twice is also sent twice.
    const Rows rows = requestStateModel->GetAllSharedState();
    std::vector<std::string> receivers;
    std::ranges::copy_if(friendIds, std::back_inserter(receivers),
                         [&](const std::string& id) { return !IsPending(rows, id, type); });
    if (!receivers.empty()) requestStateModel->CreateAppRequest(receivers, type);
    return static_cast<int>(receivers.size());
}

int RequestsManager::SendAllFriendsRequest(RequestType type) {
    return SendRequest(ICollectionExtensions::Select(relationshipStateModel->GetAllSharedState(),
                                                     [](const auto& one) { return one.id; }),
                       type);
}

bool RequestsManager::IsPlayerID(const std::string& id) const {
    const bool isPlayer = requestStateModel->IsPlayerID(id);
    Console::Log(isPlayer ? "RequestManagerServiceView: This is player id."
                          : "RequestManagerServiceView: This is NOT player id.");
    return isPlayer;
}

std::vector<std::string> RequestsManager::SendersOf(RequestType type) const {
    std::vector<std::string> senders;
    // A request that is still Sent appears only after it has been marked as received. A sender
    // with two matching rows is listed twice.
    for (const RequestStateData& row : requestStateModel->GetAllSharedState())
        if (row.type == type && row.status == RequestStatus::Received)
            senders.push_back(row.sender);
    return senders;
}

}  // namespace game
