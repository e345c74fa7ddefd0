#pragma once

#include <functional>
#include <map>
#include <string>

#include "data/database/IGameDB.h"
#include "engine/object/Handler.h"
#include "engine/routine/Routine.h"
#include "online/client/IPlayerFacts.h"
#include "online/client/ServerRequest.h"
#include "online/client/SocialConnectData.h"

namespace engine {
class HttpCall;
struct HttpRequest;
}  // namespace engine

namespace game {

enum class VeskAnalyticsEventType { LevelReport, ReviveReport, CinemaReport, CustomReport };

// A client of the game server. Requests may overlap; each calls back exactly once, with its own
// result and text. What may pass is tried three times, but for SyncData: its caller does that.
// Without a configured server every request ends at once: it can't be reached.
class ConnectionHandler : public Object {
public:
    static constexpr int MaxRequestRetries = 3;
    static constexpr double RequestFailWaitTime = 0.5;  // seconds

    // With the answer's text, or with the fault's when there was no answer.
    using Callback = Handler<RequestResult, const std::string&>;

    void Inject(Injector& injector) override;
    void OnInjected() override { Init(gameDB); }
    // For a service that makes its own client. Without a database its requests carry no token.
    void Init(Ref<IGameDB> database);
    // Speaks for another player than the game's, of whose data nothing is here yet.
    void ActAs(PlayerAccess player) { _player = std::move(player); }

    // A routine for the caller to start or to wait for. What the data is depends on the type; the
    // last two are for links and uploads.
    Routine SendRequest(RequestType type, Callback callback, std::string data = {},
                        SocialConnectData socialConnectData = {}, std::string uploadTableName = {});
    // Is sent once, and nobody hears how that went.
    Routine SendAnalyticsReport(VeskAnalyticsEventType eventType, std::string data,
                                std::string customEndPoint = {});

    // Raises an error for an empty text.
    static std::string FirstCharToUpper(std::string text);

protected:
    // Of a POST that has nothing to say.
    static constexpr const char* _emptyBody = " ";
    // Makes the request anew for each try; none ends it as done.
    using Builder = std::function<std::optional<ServerRequest>()>;
    // The name tells tries from each other in the log; without one they aren't told.
    Routine Send(Builder build, Callback callback, std::string name = {});

private:
    struct Answer {
        RequestResult result = RequestResult::Ok;
        std::string text;
    };

    std::optional<ServerRequest> Build(RequestType type, const std::string& data,
                                       const SocialConnectData& connection,
                                       const std::string& uploadTable) const;
    std::string PlayerId() const;
    std::string SyncInfo(const std::string& key) const;
    Routine Try(ServerRequest request, Answer* answer);
    void SetHeaders(HttpRequest& request) const;
    static void LogRequest(const ServerRequest& request, const HttpRequest& sent);
    Routine EvaluateRequestStatus(std::shared_ptr<HttpCall> call, Answer* answer);
    static Routine CheckInternetConnection(bool* isOnline);
    static Answer Classify(const HttpCall& call);

    Ref<IGameDB> gameDB;
    Ref<IPlayerName> socialStateModel;
    Ref<IEventStanding> eventStateModel;
    Ref<IGameDB> _gameDB;
    std::optional<PlayerAccess> _player;  // the game's own when there is none
    std::string _url;
    std::map<std::string, std::string> _headers;  // that all requests have in common
};

}  // namespace game
