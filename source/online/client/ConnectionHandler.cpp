/*
 * Turns a kind of request into an address and body, sends it to the game server and sorts what
 * comes back into a result for the caller's callback. SendRequest wraps Build, which fills in a
 * row of the endpoint table; Send calls it for each attempt and repeats failures that may pass.
 * Try makes one attempt, and its answer is judged by EvaluateRequestStatus and Classify. Analytics
 * reports go straight to Try and are not repeated. Init must come before any sending, as it reads
 * the address and the headers that all requests share.
 */
#include "online/client/ConnectionHandler.h"

#include <algorithm>
#include <cctype>
#include <sstream>
#include <stdexcept>

#include "core/document/DataElement.h"
#include "core/document/NumberText.h"
#include "core/logging/Masked.h"
#include "core/utilities/StringExtensions.h"
#include "core/utilities/TextOf.h"
#include "data/database/MVPlayerPrefs.h"
#include "engine/device/Console.h"
#include "engine/device/Http.h"
#include "engine/ioc/Injector.h"
#include "kernel/settings/ConfigurationService.h"
#include "kernel/utilities/StringLoggingExtensions.h"
#include "online/NetworkCheck.h"

namespace game {
namespace {

constexpr double ConnectTimeout = 10, RequestTimeout = 30;
// Stands for a server until the configuration names one.
constexpr const char* _defaultUrl = "https://gameserver.invalid/";
constexpr const char* FirstTimeConnect = "FirstTimeConnect";

// None leaves the body unset, which makes the request a GET. Blank and Data set one, and
// Connection sets one only for a first connect.
enum class Body { None, Blank, Data, Connection };
// How the log shows the body; without a text it reads as a GET.
enum class Logged { Nothing, EmptyText, Data, DataBegin, Connection };

// One row for each kind of request. What is sent and what is logged are chosen apart, so a new row
// with a body needs both fields, or its log line will read as a GET.
struct Endpoint {
    RequestType type;
    const char* logName;
    const char* path;  // with the names of values in braces
    // What its readers look for in the answer, with a blank between two; nothing to read without.
    const char* answer;
    Body body = Body::None;
    Logged logged = Logged::Nothing;
};

// Build takes the row by its type, so the order of rows is free. Each opening brace needs its
// closing one, and the name between them must be known to valueOf or SyncInfo.
constexpr Endpoint Endpoints[] = {
    {RequestType::Login, "LoginRequest", "players/login?playerId={id}&platform=Android",
     "playerId token", Body::Blank},
    {RequestType::GetData, "GetDataRequest",
     "players/{id}?lastStateUpdate={lastStateUpdate}&lastConfigUpdate={lastConfigUpdate}"
     "&lastSharedUpdate={lastSharedStateUpdate}&maxProgress={maxProgress}",
     "lastStateUpdate lastConfigUpdate lastSharedStateUpdate createdDate maxProgress gameData "
     "sharedData listStateData playerData runFullSync"},
    {RequestType::SyncData, "SaveRequest",
     "players/{id}?lastStateUpdate={lastStateUpdate}&lastSharedUpdate={lastSharedStateUpdate}"
     "&maxProgress={maxProgress}",
     "lastStateUpdate lastSharedStateUpdate createdDate maxProgress serverTime listStateData",
     Body::Data, Logged::Data},
    {RequestType::ConnectToSocialNetwork, "ConnectToNetworkRequest",
     "players/{id}/socialstate?type={network}&id={userId}&socialToken={userToken}"
     "&playerName={userName}&playerEmail={email}&playerImage={photoUrl}",
     "playerId socialState", Body::Connection, Logged::Connection},
    {RequestType::GetVersion, "GetVersionRequest", "version", ""},
    {RequestType::GetAvatar, "GetAvatarRequest", "players/{data}/avatar", ""},
    {RequestType::UploadConfig, "UploadConfigDataRequest", "admin/gamedata/{table}", "", Body::Data,
     Logged::DataBegin},
    {RequestType::GetRelationshipsScores, "GetRelationshipsScoresRequest",
     "players/{id}/realtionshipsScore/{data}", ""},
    {RequestType::PushNotificationData, "GetTokenRequest",
     "players/{id}/pushToken?registerToken={data}", ""},
    {RequestType::GetServerTime, "GetServerTime", "serverTime", "serverTime"},
    {RequestType::RefreshRelationships, "RefreshRelationshipsRequest",
     "players/{id}/refreshRelationships", "", Body::Blank, Logged::EmptyText},
    {RequestType::EventSystemRegistration, "RegisterEventRequest",
     "events/{data}/players/{id}?playerName={playerName}", "id", Body::Blank, Logged::EmptyText},
    {RequestType::GetTopLeaderboardRequest, "TopEventLeaderboardRequest",
     "events/{data}/bucket/{bucket}/leaderboard/top", "topLeaderboard"},
    {RequestType::GetRankAndNeighboursRequest, "RankAndNeighboursRequest",
     "events/{data}/bucket/{bucket}/leaderboard/neighbors?score={score}",
     "neighborsLeaderboard rank"},
    {RequestType::GetCountry, "GetCountryRequest", "country", "country"},
};

struct Report {
    VeskAnalyticsEventType type;
    const char* logName;
    const char* path;
};

// Custom reports have no row, because their caller brings the end point.
constexpr Report Reports[] = {
    {VeskAnalyticsEventType::LevelReport, "AnalyticsLevelReport", "analytics/levelReport"},
    {VeskAnalyticsEventType::ReviveReport, "AnalyticsReviveReport", "analytics/reviveReport"},
    {VeskAnalyticsEventType::CinemaReport, "AnalyticsCinemaReport", "analytics/cinemaReport"},
};

// The statuses that have a meaning, each of them a result of the same number. Every other one is an
// internal server error.
constexpr int Statuses[] = {200, 301, 400, 401, 404, 500};

const std::string& Tag() {
    static const std::string tag = StringLoggingExtensions::Bold(
        StringLoggingExtensions::Colored("ConnectionHandler", Colors::green));
    return tag;
}

void Log(const std::string& message) {
    TaggedLogger().Log(Tag(), message);
}

// Safe in an address, while the server's own times stay as they are.
std::string Escape(const std::string& text) {
    // Escaping turns a colon into %3A, and the loop turns it back: "10:30" becomes "10%3A30" and
    // then "10:30" again. The step forward passes the colon just put in.
    std::string escaped = Http::Escape(text);
    for (std::size_t at = 0; (at = escaped.find("%3A", at)) != escaped.npos; ++at)
        escaped.replace(at, 3, ":");
    return escaped;
}

bool IsLoopback(std::string_view url) {
    const std::string_view host = url.substr(url.find("://") + 3);
    return host.starts_with("localhost") || host.starts_with("127.") || host.starts_with("[::1]");
}

// Whatever stands between the game and its server may answer in its place.
bool IsExpected(const ServerRequest& request, const std::string& answer) {
    // One listed member is enough, since an answer may leave others out. The quotes make it a
    // whole name: "id" is not found inside "playerId". An empty list skips the loop and accepts
    // any answer.
    std::istringstream members(request.answer);
    std::string member;
    while (members >> member)
        if (answer.find('"' + member + '"') != answer.npos) return true;
    return request.answer.empty();
}

// The fallback serves only for a missing key; a key with an empty text stays empty.
std::string ReadSetting(const char* key, const char* missing) {
    const DataElement setting = ConfigurationService::ReadConnection()[key];
    return setting.IsNull() ? missing : setting.ToString();
}

}  // namespace

void ConnectionHandler::Inject(Injector& injector) {
    injector(gameDB);
    injector(socialStateModel);
    injector(eventStateModel);
}

void ConnectionHandler::Init(Ref<IGameDB> database) {
    _gameDB = std::move(database);
    // Paths are appended without a slash between, so a configured address must end in one, as the
    // default does. An empty address means no server, and nothing is sent.
    _url = ReadSetting("server", _defaultUrl);
    // Read once here: a change in the configuration takes effect with the next Init.
    _headers = {{"clientVersion", ReadSetting("clientVersion", "1.0")},
                {"clientConfigVersion", ReadSetting("clientConfigVersion", "1.0")},
                {"Content-Type", "application/json"}};
    if (_url.starts_with("http://") && !IsLoopback(_url))
        TaggedLogger().LogWarning(Tag(),
                                  "The game server's address should begin with https: what "
                                  "is sent there can be read on its way.");
}

std::string ConnectionHandler::FirstCharToUpper(std::string text) {
    if (text.empty()) throw std::invalid_argument("ARGH!");
    // toupper takes no negative values except EOF, and a plain char above 127 may be negative,
    // hence the cast to unsigned char first.
    text[0] = static_cast<char>(std::toupper(static_cast<unsigned char>(text[0])));
    return text;
}

// Without a player set, the id comes from the stored preferences, and is "0" when none is stored.
std::string ConnectionHandler::PlayerId() const {
    return _player ? _player->id : MVPlayerPrefs::GetValue("playerId", "0");
}

// With a player set, the stored values of the database don't apply to it: the token is the
// player's own, progress is "0" and the stamps are FirstStamp. Only lastConfigUpdate still comes
// from the database. Without player and database the text is empty.
std::string ConnectionHandler::SyncInfo(const std::string& key) const {
    if (_player && key == "token") return _player->token;
    if (_player && key == "maxProgress") return "0";
    if (_player && key != "lastConfigUpdate") return IGameDB::FirstStamp;
    return _gameDB ? _gameDB->LoadSyncInfo(key) : std::string();
}

// ---- requests

std::optional<ServerRequest> ConnectionHandler::Build(RequestType type, const std::string& data,
                                                      const SocialConnectData& connection,
                                                      const std::string& uploadTable) const {
    // Gives nothing for a kind without a row, or for an upload that names no table. Send then
    // stops without asking the server.
    const auto* endpoint = std::find_if(std::begin(Endpoints), std::end(Endpoints),
                                        [&](const Endpoint& one) { return one.type == type; });
    if (endpoint == std::end(Endpoints)) return std::nullopt;
    if (type == RequestType::UploadConfig && uploadTable.empty()) return std::nullopt;

    // Names not listed here fall through to SyncInfo, which is how {lastStateUpdate} and
    // {maxProgress} get their values. A misspelt name ends there too, without a message from here.
    const auto valueOf = [&](std::string_view name) -> std::string {
        if (name == "id") return PlayerId();
        if (name == "data") return data;
        if (name == "table") return uploadTable;
        if (name == "network") return EnumText(connection.network);
        if (name == "userId") return connection.userId;
        if (name == "userToken") return connection.userToken;
        if (name == "userName") return connection.userName;
        if (name == "email") return connection.email;
        if (name == "photoUrl") return connection.photoUrl;
        if (name == "playerName") return socialStateModel ? socialStateModel->GetPlayerName() : "";
        if (name == "bucket")
            return std::to_string(eventStateModel ? eventStateModel->GetPlayerBucket(data) : 0);
        if (name == "score")
            return std::to_string(eventStateModel ? eventStateModel->GetEventScore(data) : 0);
        return SyncInfo(std::string(name));
    };
    ServerRequest request;
    request.logName = endpoint->logName;
    request.answer = endpoint->answer;
    // Copies the plain text up to a brace, then the escaped value. For "players/{id}/avatar" the
    // brace is at 8, so "players/" is copied; in the rest the closing brace is at 3, the name is
    // the 2 characters "id", and 4 are dropped, leaving "/avatar".
    for (std::string_view rest = endpoint->path; !rest.empty();) {
        // With no brace left, find gives npos, and the minimum makes the whole remainder plain
        // text.
        const std::size_t open = std::min(rest.find('{'), rest.size());
        request.path += rest.substr(0, open);
        rest.remove_prefix(open);
        if (rest.empty()) break;
        const std::size_t close = rest.find('}');
        request.path += Escape(valueOf(rest.substr(1, close - 1)));
        rest.remove_prefix(close + 1);
    }

    // A save gets a single attempt: Send passes its result on even when the failure is one that
    // may pass.
    request.isSentOnce = type == RequestType::SyncData;

    // Setting a body, even a blank one, is what makes Try send a POST. A social connection that
    // isn't the first therefore goes out as a GET.
    if (endpoint->body == Body::Blank) request.body = _emptyBody;
    if (endpoint->body == Body::Data) request.body = data;
    if (endpoint->body == Body::Connection && connection.firstTimeConnect)
        request.body = FirstTimeConnect;
    if (endpoint->logged == Logged::EmptyText) request.loggedBody = "";
    if (endpoint->logged == Logged::Data) request.loggedBody = data;
    // Config tables can be long, so the log gets at most the first 100 bytes; a shorter text is
    // taken whole.
    if (endpoint->logged == Logged::DataBegin) request.loggedBody = data.substr(0, 100);
    // Copies an unset body as unset, so the log says GET exactly when the request is one.
    if (endpoint->logged == Logged::Connection) request.loggedBody = request.body;
    return request;
}

// Keeps the arguments in the builder by value, since the routine runs on after this call has
// returned. The builder also holds this object, which must live until the routine ends.
Routine ConnectionHandler::SendRequest(RequestType type, Callback callback, std::string data,
                                       SocialConnectData socialConnectData,
                                       std::string uploadTableName) {
    const auto build =
        [this, type, data = std::move(data), connection = std::move(socialConnectData),
         table = std::move(uploadTableName)] { return Build(type, data, connection, table); };
    return Send(build, std::move(callback), EnumText(type));
}

Routine ConnectionHandler::SendAnalyticsReport(VeskAnalyticsEventType eventType, std::string data,
                                               std::string customEndPoint) {
    // Unlike SendRequest there is no callback: the outcome is dropped, and a failed report is
    // lost.
    ServerRequest request{customEndPoint, data, "", data};
    if (eventType == VeskAnalyticsEventType::CustomReport) {
        // Without an end point there is no path to send to, so the routine ends before any
        // request.
        if (customEndPoint.empty()) {
            TaggedLogger().LogError(Tag(),
                                    "Custom end point missing for a custom analytics report");
            co_return;
        }
        request.logName = fmt::format("{}(endPoint:{})", "AnalyticsCustomReport", customEndPoint);
    }
    for (const Report& report : Reports)
        if (report.type == eventType) {
            request.logName = report.logName;
            request.path = report.path;
        }
    if (_url.empty()) co_return;
    // Try writes through this pointer, so the routine has to wait for it before the answer leaves
    // scope.
    Answer answer;
    Routine sending = Try(std::move(request), &answer);
    co_yield sending;
}

// ---- sending

Routine ConnectionHandler::Send(Builder build, Callback callback, std::string name) {
    // If the builder gives no request at all, the callback still runs and gets this initial
    // answer.
    Answer answer;
    // Counts from 1, so MaxRequestRetries is the number of all attempts and not of repeats: a
    // limit of 3 means at most three sendings with two waits between them.
    for (int attempt = 1;; ++attempt) {
        // Built anew for each attempt, so that a token or stamp that changed during the wait is
        // the one sent.
        const std::optional<ServerRequest> request = build();
        if (!request) break;
        if (_url.empty()) {
            answer = {RequestResult::CantReachServer, "The game knows no server."};
            break;
        }
        Routine trying = Try(*request, &answer);
        co_yield trying;
        // A final result, good or bad, ends the loop here, and so does a request that is sent
        // once.
        if (!MayPass(answer.result) || request->isSentOnce) break;
        if (attempt == MaxRequestRetries) {
            Log("Failed to perform request 3 times. Canceling request.");
            break;
        }
        co_yield RealSeconds(RequestFailWaitTime);
        if (!name.empty())
            Log(fmt::format("Request [{}] failed with result [{}] retrying #{}", name,
                            EnumText(answer.result), attempt));
    }
    // Whoever waits for this routine must not be ended by what the callback does.
    Guarded("handling an answer of the game server", [&] { callback(answer.result, answer.text); });
}

Routine ConnectionHandler::Try(ServerRequest request, Answer* answer) {
    HttpRequest sent;
    sent.url = _url + request.path;
    // What counts is whether a body is set, not whether it has text; an empty one is still a POST.
    sent.method = request.body ? "POST" : "GET";
    sent.body = request.body.value_or("");
    sent.timeout = RequestTimeout;
    sent.connectTimeout = ConnectTimeout;
    // A redirect comes back as an answer instead of leading to another address with the token, and
    // 301 is one of the statuses that Classify knows.
    sent.followsRedirects = false;
    // The order matters: the body must be in place because its length goes into a header, and the
    // token must follow because SetHeaders replaces all headers.
    SetHeaders(sent);
    LogRequest(request, sent);
    // A secret: it joins the others only after they were logged.
    sent.headers["token"] = SyncInfo("token");
    const std::shared_ptr<HttpCall> call = Http::Send(std::move(sent));
    co_yield call;
    Routine evaluating = EvaluateRequestStatus(call, answer);
    co_yield evaluating;
    // Only an Ok is checked against the expected members; an error result already says enough and
    // keeps its text.
    if (answer->result == RequestResult::Ok && !IsExpected(request, answer->text)) {
        Log("The answer has nothing of what was asked for: it isn't the game server's.");
        answer->result = RequestResult::InternalServerError;
    }
}

void ConnectionHandler::SetHeaders(HttpRequest& request) const {
    request.headers = _headers;
    // The size of the string is in bytes, which is what Content-Length counts, also for text
    // beyond ASCII.
    request.headers["Content-Length"] = std::to_string(request.body.size());
}

// POST or GET is read from loggedBody, not from the method sent. The whole message goes through
// Masked before it is logged.
void ConnectionHandler::LogRequest(const ServerRequest& request, const HttpRequest& sent) {
    std::string headers;
    for (const auto& [name, value] : sent.headers)
        headers += fmt::format("\"{}\"=\"{}\" ", name, value);
    Log(Masked(fmt::format("SERVER REQUEST: {}{}info: \nUrl={}\nHeaders: {}\nBody: {}",
                           request.logName, request.loggedBody ? " (POST) " : " (GET) ", sent.url,
                           headers, request.loggedBody.value_or("none"))));
}

Routine ConnectionHandler::EvaluateRequestStatus(std::shared_ptr<HttpCall> call, Answer* answer) {
    // An error that came with a body is still an answer from somewhere, so it is classified. Only
    // an error without any body leads to the check of the internet.
    if (call->Error().empty() || !call->Body().empty()) {
        *answer = Classify(*call);
        co_return;
    }
    // Nothing came: is it the server or the internet?
    bool isOnline = false;
    // The check writes into a local of this routine, which has its value only after the yield
    // below.
    Routine checking = CheckInternetConnection(&isOnline);
    co_yield checking;
    Log(isOnline ? "Request result - can't reach server" : "Request result - no internet");
    *answer = {isOnline ? RequestResult::CantReachServer : RequestResult::NoInternet,
               call->Error()};
}

// Sends a ping of its own, so the result is fresh, while the flag in NetworkCheck can be seconds
// old. Any text counts as online, whatever the status.
Routine ConnectionHandler::CheckInternetConnection(bool* isOnline) {
    HttpRequest ping;
    ping.url = NetworkCheck::NetworkCheckUrl();
    ping.timeout = ConnectTimeout;
    const std::shared_ptr<HttpCall> call = Http::Send(std::move(ping));
    co_yield call;
    *isOnline = !call->Body().empty();
    Log("Check internet connection result = " + TextOf(*isOnline));
}

// The first sign that applies decides: a transport error, an error object in the text, missing
// headers, the server's own status header, and last the HTTP status.
ConnectionHandler::Answer ConnectionHandler::Classify(const HttpCall& call) {
    if (!call.Error().empty()) return {RequestResult::InternalServerError, call.Error()};
    const std::string& text = call.Body();
    // Looked for before any status, so a reply with status 500 and such an object gives
    // OkWithErrorInside. The match is exact: a blank after a brace or colon would hide it.
    if (text.find(R"({"error":{)") != text.npos) return {RequestResult::OkWithErrorInside, text};
    if (call.ResponseHeaders().empty()) {
        Log("Response has no headers, no error field, no server error item in message (can't "
            "identify status) - handling as CantReachServer");
        return {RequestResult::CantReachServer, text};
    }
    // The server's own word counts more than the status.
    const auto own = call.ResponseHeaders().find("mvstatus");
    const auto number = own == call.ResponseHeaders().end() ? std::nullopt : ParseInt(own->second);
    // A header that is missing or holds no number leaves the decision to the HTTP status. With
    // "404" in the header and 200 as status, the result is 404.
    if (number) {
        // The number isn't compared with Statuses, so results outside that list can reach the
        // callback. Continue becomes Ok, and so Try checks its members as well.
        const auto result = static_cast<RequestResult>(*number);
        return {result == RequestResult::Continue ? RequestResult::Ok : result, text};
    }
    const int status = call.Status();
    // Works because listed statuses and results share their numbers: 401 stays 401, while 503
    // isn't listed and becomes InternalServerError below.
    if (std::ranges::count(Statuses, status)) return {static_cast<RequestResult>(status), text};
    Log(fmt::format("Got response status: \"HTTP/1.1 {}\" (handling as internal server error)",
                    status));
    return {RequestResult::InternalServerError, text};
}

}  // namespace game
