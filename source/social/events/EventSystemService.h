#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "core/tasks/ICoroutineFactory.h"
#include "data/database/PlayerInfoService.h"
#include "engine/ioc/Promise.h"
#include "online/NetworkCheck.h"
#include "online/client/ConnectionHandler.h"
#include "online/images/RemoteImageService.h"
#include "online/sync/ModelSyncService.h"
#include "social/events/EventConfigModel.h"
#include "social/events/EventStateModel.h"

namespace game {

// With the id of a live event that is over.
class EventEndedSignal : public Signal<std::string> {};

// What a screen of live events should show.
enum class EventDispatch {
    noInternet = 0,
    showCurrent = 1,    // the event in which the player takes part
    showAvailable = 2,  // one that she can join
    noEvents = 3,
    requestFailed = 4,
};

struct LeaderboardPlayerData {
    std::int64_t playerId = 0;
    int score = 0;
    int rank = 0;
    std::string playerName;

    void Describe(Fields& fields);
    std::string ToString() const;
};

// Whose scores of an event somebody wants to see.
enum class EventScoresRequestType { TopScores = 0, Me = 1 };

// A part of an event's leaderboard.
struct EventLeaderboardData {
    int rank = -1;  // the player's own; -1 when she isn't on it
    // None when it couldn't be had.
    std::optional<std::vector<LeaderboardPlayerData>> leaderboardData;
};

// The live events by the server's clock: which one is open, whether the player takes part, how she
// stands. One event is open at a time, the one that began first.
class EventSystemService : public Object {
public:
    void Inject(Injector& injector) override;
    void OnInjected() override { Init(); }
    void Init();

    // The open event, or none. The first look after an event's end tells everybody about that.
    std::vector<EventConfigData> GetAvailableEvents();
    // The player's part in it, or none. The list is filled anew with every call.
    const std::vector<EventStateData>& GetCurrentEvents();
    bool HaveAvailableEvents() { return !GetAvailableEvents().empty(); }
    bool HaveCurrentEvents() { return !GetCurrentEvents().empty(); }
    EventDispatch CheckEventState();
    // Those in which the player took part, until they are concluded.
    std::vector<EventStateData> GetEndedEvents() const;

    // The client's answers settle these.
    Promise<EventStateData> RegisterToEvent(const std::string& eventID);
    // For games that know themselves which event is meant. Nothing settles it here.
    Promise<EventStateData> RegisterToEvent() { return {}; }
    // When the server can't tell, the list is missing.
    Promise<EventLeaderboardData> GetTopLeaderboard(const std::string& eventID);
    Promise<EventLeaderboardData> GetRankAndNeighbours(const std::string& eventID);

    // Keeps the player's best score; the next sync tells the server.
    void UpdateEventScore(const std::string& eventID, int score);
    // One of the event's levels, by chance; empty for an event without levels.
    std::string GetRandomLevelForEvent(const std::string& eventID) const;

    // Below 0 after the end.
    Date::duration TimeUntilEventEnds(const std::string& eventId) const;
    // The first text is filled with whole days, the other, for the last day, with hours, minutes
    // and seconds: "{0}:{1:02}:{2:02}". Empty after the end.
    std::string TimeUntilEventEndsFormatted(const std::string& eventId,
                                            const std::string& dailyTimeFormat,
                                            const std::string& intraDayTimeFormat) const;

    // Fetches the pictures of the open event, so that they are there when it is shown.
    void LoadAvailableEventBannersToCache();
    // Reads the events that haven't ended, the earliest first.
    void PopulateNextEvents();
    Date Now() const { return serverTime->GetLocalTime(); }

private:
    static constexpr const char* TableName = "event_state";

    using AnswerReader = std::function<void(RequestResult result, const std::string& response)>;

    // Sends a request about an event. An error in the reader fails the promise.
    template <class T>
    void Ask(RequestType type, const std::string& eventID, const char* handler,
             const Promise<T>& promise, AnswerReader read);
    EventStateData StoreRegistration(const std::string& response);
    void OnConfigSync(const std::vector<std::string>& affectedTables);

    Ref<ServerTime> serverTime;
    Ref<EventConfigModel> eventConfigModel;
    Ref<EventStateModel> eventStateModel;
    Ref<ConnectionHandler> connectionHandler;
    Ref<TaggedLogger> logger;
    Ref<NetworkCheck> networkCheck;
    Ref<ModelSyncService> modelSyncService;
    Ref<IGameDB> gameDB;
    Ref<SyncSharedStateSignal> syncSharedStateSignal;
    Ref<SyncConfigsSignal> syncConfigsSignal;
    Ref<PlayerInfoService> playerInfoService;
    Ref<RemoteImageService> remoteImageService;
    Ref<EventEndedSignal> eventEndedSignal;
    Ref<ICoroutineFactory> _coroutineFactory;
    std::map<std::string, Promise<EventStateData>> m_registrations;  // the last one of each event
    std::vector<EventConfigData> _nextEvents;
    std::vector<EventStateData> _currentEvents;
};

}  // namespace game
