#pragma once

#include <optional>
#include <string>

#include "core/Namespace.h"
#include "engine/object/Enums.h"
#include "engine/object/Fields.h"

// What is asked of the game server, and how it ends.
namespace game {

enum class RequestType {
    Login = 1,
    GetData = 2,
    SyncData = 3,
    ConnectToSocialNetwork = 5,
    GetVersion = 6,
    GetAvatar = 7,
    UploadConfig = 8,
    GetRelationshipsScores = 9,
    PushNotificationData = 10,
    GetServerTime = 11,
    RefreshRelationships = 12,
    EventSystemRegistration = 13,
    GetTopLeaderboardRequest = 14,
    GetRankAndNeighboursRequest = 15,
    GetCountry = 16,
};

enum class RequestResult {
    NoInternet = 0,
    // The answer holds a ServerErrorData.
    OkWithErrorInside = 1,
    CantReachServer = 2,
    ClientUpdateRequired = 17,
    Continue = 100,
    Ok = 200,
    MovedPermanently = 301,
    BadRequest = 400,
    UnAuthorized = 401,
    NotFound = 404,
    // Also whatever else went wrong there.
    InternalServerError = 500,
};

// Whether the same request may go well in a moment.
constexpr bool MayPass(RequestResult result) {
    return result == RequestResult::NoInternet || result == RequestResult::CantReachServer ||
           result == RequestResult::InternalServerError;
}

// The object "error" of an answer.
struct ServerErrorData {
    static constexpr const char* keyError = "error";
    static constexpr int ClientMustUpdate = 17;

    // Of an answer's text; empty when there is none.
    static ServerErrorData Of(const std::string& answer);

    void Describe(Fields& fields);
    std::string ToString() const;

    std::string message;
    std::string type;
    int code = 0;
    std::string title;
    std::string when;
};

// As whom the server knows the sender.
struct PlayerAccess {
    std::string id;
    std::string token;
};

// A request as it is sent, and how the log shows it.
struct ServerRequest {
    std::string path;                 // after the server's base address
    std::optional<std::string> body;  // none for a GET
    std::string logName;
    std::optional<std::string> loggedBody;
    bool isSentOnce = false;  // whoever sends it must make it anew after a failure
    std::string answer;       // names of members; the server's own has at least one of them
};

}  // namespace game

template <>
inline constexpr auto engine::EnumRanges<game::RequestResult> = std::array{
    engine::EnumRange{0, 17},    engine::EnumRange{100, 100}, engine::EnumRange{200, 200},
    engine::EnumRange{301, 301}, engine::EnumRange{400, 404}, engine::EnumRange{500, 500}};
