/*
 * Keeps the requests between players as rows and answers questions from them. CreateAppRequest
 * makes a row for each receiver with the status Sent, and later changes of status go through
 * SaveStatus. Rows made before the server's clock is known are remembered by id in m_undated;
 * CompleteSent moves their dates when the clock moves and fills in a missing sender. After each
 * sync, rows that are addressed to the player and still Sent go out with the signal.
 */
#include "social/requests/RequestStateModel.h"

#include <fmt/chrono.h>

#include <algorithm>

#include "core/utilities/ICollectionExtensions.h"
#include "core/utilities/Random.h"
#include "social/StoredDate.h"

namespace game {
namespace {

constexpr const char* NobodyYet = "0";  // a player whom the server doesn't know

// A clock that has never heard from a server stands in the year 1.
bool IsEarly(Date date) {
    return date < ServerTime::ToLocal(IGameDB::FirstStamp);
}

}  // namespace

void RequestStateData::Describe(Fields& fields) {
    fields("id", id);
    fields("sender", sender);
    fields("receiver", receiver);
    fields("requestNetworkId", requestNetworkId);
    // Type and status are described as numbers, so renumbering the enums would change the meaning
    // of rows that exist already.
    fields("type", AsNumber(type));
    fields("status", AsNumber(status));
    fields("data", data);
    fields("createDate", createDate);
}

std::string RequestStateData::ToLogString() const {
    return fmt::format(
        "[RequestStateData: id={}, sender={}, receiver={}, requestNetworkId={}, type={}, "
        "status={}, data={}, createDate={}]",
        id, sender, receiver, requestNetworkId, EnumText(type), EnumText(status),
        ICollectionExtensions::ArrayString(data), createDate);
}

void RequestStateModel::Inject(Injector& injector) {
    SharedStateModel::Inject(injector);
    injector(serverTime);
    injector(requestReceivedSignal);
    injector(socialNetworkService);
    injector(relationshipStateModel);
    injector(generalParameterConfigModel);
    injector(playerInfoService);
}

bool RequestStateModel::ValidateInit() {
    // The set lives in memory only. Rows from an earlier run that still carry an early date have
    // to be put back into it before the clock moves.
    for (const RequestStateData& row : _sharedStateItems)
        if (IsEarly(StoredDate::Read(row.createDate))) m_undated.insert(row.id);
    serverTime->HasMoved().Add(this,
                               [this](Date before, Date after) { CompleteSent(after - before); });
    // The clock may be right already, and then no move may follow. A jump of zero still fills in
    // senders and replaces early dates.
    CompleteSent({});
    return true;
}

// Both may be missing in a request that was made before any server was there: who sent it, and
// when.
void RequestStateModel::CompleteSent(Date::duration jump) {
    const std::string player = playerInfoService->PlayerId();
    const Date now = serverTime->GetLocalTime();
    for (RequestStateData& row : GetAllSharedState()) {
        // Rows that came to the player, and rows of other senders, stay untouched. The sender "0"
        // is taken for the player, who had no id of the server's yet.
        if (row.receiver == player || (row.sender != player && row.sender != NobodyYet)) continue;
        const Date created = StoredDate::Read(row.createDate);
        Date date = created;
        // Moves the date as far as the clock has moved: a row stamped 10:00 becomes 12:00 when the
        // clock goes forward two hours, so its age stays the same.
        if (m_undated.contains(row.id)) date += jump;
        // Nobody has looked at requests when the clock was put right.
        if (IsEarly(date) && !IsEarly(now)) date = now;
        // Nothing to fill in, so the row isn't saved for no reason.
        if (date == created && row.sender == player) continue;
        // A row that only lacks its sender keeps the text of its date as it was.
        if (date != created) row.createDate = ServerTime::ToServerString(date);
        row.sender = player;
        Save(row);
    }
    // Until the server has set the clock, the ids stay, so that further jumps count too. After
    // that the dates are right, and another jump must not move them again.
    if (serverTime->IsSet()) m_undated.clear();
}

// ---- looking

bool RequestStateModel::RequestExists(const std::string& id,
                                      const std::optional<RequestStateData>& row) {
    // This only logs; the callers still have to deal with the missing row.
    if (!row)
        Console::Error("RequestStateModel: RequestStateData for ID: " + id + " is does not exist!");
    return row.has_value();
}

std::optional<RequestStateData> RequestStateModel::GetAppRequestData(const std::string& id) const {
    const auto row = GetSharedStateItem(id);
    RequestExists(id, row);
    return row;
}

std::string RequestStateModel::GetSender(const std::string& id) const {
    // For an unknown id a default row steps in, whose texts are empty. GetReceiver and
    // GetCreateDate work the same way.
    return GetAppRequestData(id).value_or(RequestStateData()).sender;
}

std::string RequestStateModel::GetReceiver(const std::string& id) const {
    return GetAppRequestData(id).value_or(RequestStateData()).receiver;
}

std::string RequestStateModel::GetType(const std::string& id) const {
    const auto row = GetAppRequestData(id);
    return row ? EnumText(row->type) : "";
}

RequestStatus RequestStateModel::GetStatus(const std::string& id) const {
    const auto row = GetAppRequestData(id);
    return row ? row->status : RequestStatus::Expired;
}

RequestStateModel::RequestType RequestStateModel::GetRequestType(const std::string& id) const {
    const auto row = GetAppRequestData(id);
    return row ? row->type : RequestType::failed;
}

std::string RequestStateModel::GetCreateDate(const std::string& id) const {
    return GetAppRequestData(id).value_or(RequestStateData()).createDate;
}

// Since an unknown id passes as well, true doesn't prove that there is such a request.
bool RequestStateModel::CheckRequestStatus(const std::string& id, RequestStatus status) const {
    const auto row = GetAppRequestData(id);
    return !row || row->status == status;
}

bool RequestStateModel::IsPlayerID(const std::string& friendId) const {
    // Who it is about stays out of the log.
    Console::Log("RequestStateModel - Comparing friendID: *** to playerID: ***! ");
    return friendId == playerInfoService->PlayerId();
}

std::vector<RequestStateData> RequestStateModel::NewRequests() const {
    // A copy, so that erasing from it leaves the model's own rows alone.
    std::vector<RequestStateData> rows = _sharedStateItems;
    std::erase_if(rows, [player = playerInfoService->PlayerId()](const RequestStateData& row) {
        return row.receiver != player || row.status != RequestStatus::Sent;
    });
    return rows;
}

bool RequestStateModel::ValidateAfterSync() {
    SharedStateModel::ValidateAfterSync();
    Console::Log("RequestStateModel: Dispatched RequestReceivedSignal");
    const std::vector<RequestStateData> received = NewRequests();
    // Rows stay new until their status changes, so the same request is announced again after the
    // next sync if nobody has marked it.
    if (!received.empty()) requestReceivedSignal->Dispatch(received);
    return true;
}

// ---- changing

bool RequestStateModel::SaveStatus(const std::string& id, RequestStatus status) {
    // Looks the row up without GetAppRequestData, so an unknown id isn't logged here. The change
    // is made on a copy and counts only once it is saved.
    auto row = GetSharedStateItem(id);
    if (!row) return false;
    // Any status can follow any other here; their order is up to the callers.
    row->status = status;
    return Save(*row);
}

bool RequestStateModel::UpdateAppRequestStatus(const std::string& id, RequestStatus status) {
    if (!GetAppRequestData(id)) return false;
    Console::Log("RequestStateModel - AppRequest status update sent to: " + id +
                 ". New status: " + EnumText(status));
    return SaveStatus(id, status);
}

void RequestStateModel::MarkReceivedRequest(const std::string& id) {
    SaveStatus(id, RequestStatus::Received);
}

void RequestStateModel::ClaimReceivedRequest(const std::string& id) {
    SaveStatus(id, RequestStatus::Claimed);
}

bool RequestStateModel::HasRequestExpired(const std::string& id) {
    const auto row = GetSharedStateItem(id);
    if (!row) return false;
    const auto age = serverTime->GetLocalTime() - StoredDate::Read(row->createDate);
    const int limit = generalParameterConfigModel->GetInt("RequestExpirationTime", 0);
    // The limit is in hours and still belongs to the valid time: with 24, a row expires just after
    // a full day. With the default of 0 it expires as soon as the clock has passed its date.
    if (age <= std::chrono::hours(limit)) return false;
    // The earlier status doesn't matter, so a claimed request can become expired too.
    SaveStatus(id, RequestStatus::Expired);
    return true;
}

// ---- sending

std::string RequestStateModel::NewId(RequestType type) const {
    for (int attempt = 0;; ++attempt) {
        const auto now =
            std::chrono::floor<std::chrono::seconds>(Clock::Now() + Clock::ZoneOffset());
        // More numbers once those of a second are used up.
        const int number = Random::Range(100, 999 + attempt / 1000 * 1000);
        // The hour has twelve-hour form, so 03:04:05 and 15:04:05 both give 030405. The lookup
        // below keeps such ids apart.
        const std::string id = fmt::format("{:%Y%m%d_%I%M%S}_{}_{}", now, EnumText(type), number);
        if (!GetSharedStateItem(id)) return id;
    }
}

// An empty list makes no rows, yet the notification is still requested and the result is true.
// RequestsManager therefore calls this only when there is somebody to send to.
bool RequestStateModel::CreateAppRequest(const std::vector<std::string>& receiverIds,
                                         RequestType type) {
    std::vector<std::string> recipients;
    for (const std::string& receiver : receiverIds) {
        RequestStateData row;
        row.id = NewId(type);
        row.sender = playerInfoService->PlayerId();
        row.receiver = receiver;
        row.requestNetworkId = socialNetworkService->UserId();
        row.type = type;
        row.createDate = serverTime->GetAsServerString();
        // CompleteSent needs the id to move this date once the clock is put right.
        if (!serverTime->IsSet()) m_undated.insert(row.id);
        // The social network has ids of its own, so the friend's id on the game server is
        // translated for the notification.
        recipients.push_back(relationshipStateModel->GetFriendFBNetworkId(receiver));
        Console::Log("RequestStateModel - AppReques of type " + EnumText(type) +
                     " is sent from: *** to: ***");
        // Saved within the loop, so that NewId finds this row when it looks for a free id for the
        // next receiver.
        Save(row);
    }
    Console::Log(std::to_string(recipients.size()));
    SendFBNotification(type, recipients);
    return true;
}

void RequestStateModel::SendFBNotification(RequestType type,
                                           const std::vector<std::string>& recipients) {
    struct Words {
        RequestType type;
        const char *titleId, *title, *messageId, *message;
    };
    constexpr Words words[] = {
        {RequestType::invite, InviteTitle, "Invite friends", InviteMessage,
         "Invite friends to play together!"},
        {RequestType::gift, SendGiftTitle, "Send gift", SendGiftMessage, "Send gift to friends!"},
        {RequestType::askFor, AskForHelpTitle, "Ask friends", AskForHelpMessage,
         "Ask your friends for lives!"},
    };
    std::string title, message;
    // The type failed has no entry in the table, so its title and message would stay empty.
    for (const Words& row : words)
        if (row.type == type) {
            // The words in the table are the defaults for parameters that aren't configured.
            title = generalParameterConfigModel->GetString(row.titleId, row.title);
            message = generalParameterConfigModel->GetString(row.messageId, row.message);
        }
    socialNetworkService->FacebookNotificationRequest(message, title, "", recipients);
}

}  // namespace game
