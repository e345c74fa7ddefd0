/*
 * Decides which live event is open, and carries the player's registration, scores and
 * leaderboards. Configured events wait in _nextEvents by start time, and only the front one can be
 * open; its end is noticed when somebody asks. Server requests share Ask, which passes the answer
 * to a reader and turns an exception into a failed promise. A registration is merged into the
 * database and announced by a signal before the event is read back from the state model.
 */
#include "social/events/EventSystemService.h"

#include <algorithm>

#include "core/logging/Masked.h"
#include "core/utilities/ICollectionExtensions.h"
#include "core/utilities/Random.h"
#include "core/utilities/StringExtensions.h"
#include "data/economy/ConfigRows.h"
#include "engine/resource/Unsaved.h"
#include "game/texts/GameLocalization.h"
#include "kernel/boot/GameApplication.h"
#include "kernel/utilities/StringLoggingExtensions.h"
#include "social/AnswerText.h"

namespace game {
namespace {

const std::string& Tag() {
    static const std::string tag =
        StringLoggingExtensions::Colored("EventSystemService", Colors::blue);
    return tag;
}

// The times of events are moments; the server's clock shows those of the device's zone.
Date Local(Date moment) {
    // With a zone two hours ahead, an event that ends at 18:00 is compared as 20:00.
    return moment + Clock::ZoneOffset();
}

}  // namespace

void LeaderboardPlayerData::Describe(Fields& fields) {
    fields("playerId", playerId);
    fields("score", score);
    fields("rank", rank);
    fields("playerName", playerName);
}

std::string LeaderboardPlayerData::ToString() const {
    return fmt::format("[LeaderboardPlayerData: playerId={}, score={}, rank={}, playerName={}]",
                       playerId, score, rank, playerName);
}

void EventSystemService::Inject(Injector& injector) {
    injector(serverTime);
    injector(eventConfigModel);
    injector(eventStateModel);
    injector(connectionHandler);
    injector(logger);
    injector(networkCheck);
    injector(modelSyncService);
    injector(gameDB);
    injector(syncSharedStateSignal);
    injector(syncConfigsSignal);
    injector(playerInfoService);
    injector(remoteImageService);
    injector(eventEndedSignal);
}

void EventSystemService::Init() {
    _coroutineFactory = GameApplication::Instance()->CoroutineFactory();
    // The banners are looked up through GetAvailableEvents, which reads the list filled here, so
    // this order matters.
    PopulateNextEvents();
    LoadAvailableEventBannersToCache();
    // The model, which was made before, has read the table by then.
    syncConfigsSignal->AddListener(this, &EventSystemService::OnConfigSync);
}

// Syncs of other tables are ignored. PopulateNextEvents drops ended events without a signal, so
// the old list is asked first, while it still holds the event that has ended.
void EventSystemService::OnConfigSync(const std::vector<std::string>& affectedTables) {
    if (!std::ranges::count(affectedTables, EventConfigData().GetTableName())) return;
    GetAvailableEvents();  // an end that nobody has noticed yet
    PopulateNextEvents();
    LoadAvailableEventBannersToCache();
}

// ---- which events there are

void EventSystemService::PopulateNextEvents() {
    // The earliest start goes to the front, which is the one place where GetAvailableEvents looks.
    // Events that are already over would block it and are removed.
    _nextEvents = SortedBy(eventConfigModel->GetAllConfigs(), &EventConfigData::startTime);
    std::erase_if(_nextEvents,
                  [now = Now()](const auto& event) { return Local(event.endTime) <= now; });
}

// Gives one event or none. If A runs from day 1 to 5 and B from day 3 to 8, day 4 gives A alone;
// on day 6 the end of A is signalled and B is given.
std::vector<EventConfigData> EventSystemService::GetAvailableEvents() {
    if (!_nextEvents.empty() && Local(_nextEvents.front().endTime) < Now()) {
        // The id is copied because the rebuild destroys the front element. Rebuilding before the
        // signal keeps a listener that asks again from announcing the same end twice.
        const std::string ended = _nextEvents.front().id;
        PopulateNextEvents();
        logger->Log(Tag(), "Event ended : " + ended);
        eventEndedSignal->Dispatch(ended);
    }
    // The list is sorted by start, so if the front event hasn't begun, none behind it has.
    if (_nextEvents.empty() || Local(_nextEvents.front().startTime) >= Now()) return {};
    return {_nextEvents.front()};
}

// Joins the open event with the player's unconcluded rows. The returned reference is to a member
// that the next call clears and fills again.
const std::vector<EventStateData>& EventSystemService::GetCurrentEvents() {
    _currentEvents.clear();
    for (const EventConfigData& open : GetAvailableEvents())
        std::ranges::copy_if(eventStateModel->GetUnConcludedEvents(),
                             std::back_inserter(_currentEvents),
                             [&](const EventStateData& event) { return event.id == open.id; });
    return _currentEvents;
}

EventDispatch EventSystemService::CheckEventState() {
    if (!networkCheck->HasInternetConnection()) return EventDispatch::noInternet;
    // An event that she has joined is also an available one, so this question has to come first.
    if (HaveCurrentEvents()) return EventDispatch::showCurrent;
    return HaveAvailableEvents() ? EventDispatch::showAvailable : EventDispatch::noEvents;
}

std::vector<EventStateData> EventSystemService::GetEndedEvents() const {
    std::vector<EventStateData> events = eventStateModel->GetUnConcludedEvents();
    // Events without a configuration are left out, since their end can't be known. That check goes
    // first, as TimeUntilEventEnds would use the empty event's date. With exactly no time left, an
    // event still counts as running.
    std::erase_if(events, [this](const EventStateData& event) {
        return !eventConfigModel->EventExists(event.id) ||
               TimeUntilEventEnds(event.id) >= Date::duration(0);
    });
    return events;
}

// ---- requests

template <class T>
void EventSystemService::Ask(RequestType type, const std::string& eventID, const char* handler,
                             const Promise<T>& promise, AnswerReader read) {
    // The answer comes after Ask has returned, so the callback keeps its own copies of the
    // promise, the reader and the handler's name.
    const ConnectionHandler::Callback callback(
        this, [=, this](RequestResult result, const std::string& response) {
            logger->Log(Tag(), Masked(fmt::format("{} (result={})\nresponse={}", handler,
                                                  EnumText(result), response)));
            try {
                // The reader settles the promise itself. If it throws, on malformed data for
                // instance, the promise fails here instead of staying open forever.
                read(result, response);
            } catch (const std::exception& error) {
                logger->LogError(Tag(), fmt::format("{}: {}", handler, error.what()));
                promise.Fail(error.what());
            }
        });
    // This captures by reference, so the factory has to be called before Ask returns.
    const RoutineFactory request = [&] {
        return connectionHandler->SendRequest(type, callback, eventID);
    };
    _coroutineFactory->StartCoroutine(request);
}

Promise<EventStateData> EventSystemService::RegisterToEvent(const std::string& eventID) {
    // Two fast taps are one registration.
    const auto last = m_registrations.find(eventID);
    // Only a pending registration is shared. A settled one is replaced, so a player whose attempt
    // failed can try again.
    if (last != m_registrations.end() && !last->second.IsSettled()) return last->second;
    const Promise<EventStateData> promise;
    // The promise is stored before the request starts, so a second call finds it from then on.
    m_registrations.insert_or_assign(eventID, promise);
    Ask(RequestType::EventSystemRegistration, eventID, "HandleRegisterToEventResponse", promise,
        [this, promise](RequestResult result, const std::string& response) {
            // Exceptions from StoreRegistration reach the catch in Ask and fail the promise.
            if (result == RequestResult::Ok) return promise.Resolve(StoreRegistration(response));
            modelSyncService->HandleErrorResponse(result, response);
            promise.Fail(response);
        });
    return promise;
}

// The answer is the row of the event's table, as the server sees it.
EventStateData EventSystemService::StoreRegistration(const std::string& response) {
    const DataElement row = SyncStore::WithTextIds(DataElement::Parse(response));
    const std::string id = row["id"].ToString();
    // The id is the key for the merge and for the lookup below, so an answer without one is
    // refused before anything is stored.
    if (id.empty()) throw DataError("The answer names no event.");
    logger->Log(Tag(), Masked(fmt::format("Saving sharedItem: table={} id={} data={}", TableName,
                                          id, StringExtensions::SSubstring(response, 200))));
    // What there was no room for until now takes part.
    Unsaved::Retry();
    gameDB->MergeFromServer(TableName, id, row.ToString(), MergeRule());
    // The model is asked only after the merge and this signal, as the new row comes to it through
    // the database. If it still doesn't know the event, the registration fails although the row is
    // merged.
    syncSharedStateSignal->Dispatch({TableName});
    if (const EventStateData* event = eventStateModel->GetEvent(id)) return *event;
    logger->LogError(Tag(), "HandleRegisterToEventResponse : Could not load new registered event");
    throw DataError("Could not load event");
}

Promise<EventLeaderboardData> EventSystemService::GetTopLeaderboard(const std::string& eventID) {
    const Promise<EventLeaderboardData> promise;
    Ask(RequestType::GetTopLeaderboardRequest, eventID, "HandleGetTopLeaderboardResponse", promise,
        [this, promise](RequestResult result, const std::string& response) {
            EventLeaderboardData board;
            // A failed request gives an empty board, not a failed promise, so callers can't tell
            // it from a board without players. An answer that can't be parsed still fails through
            // Ask.
            if (result != RequestResult::Ok) return promise.Resolve(board);
            const auto players = AnswerText::ReadList<LeaderboardPlayerData>(
                DataElement::Parse(response)["topLeaderboard"]);
            // The rows hold numeric ids and the player's own is text, so they are compared as
            // text. If she isn't among the top players, the rank keeps its default.
            const auto own =
                std::ranges::find(players, playerInfoService->PlayerId(),
                                  [](auto& one) { return std::to_string(one.playerId); });
            if (own != players.end()) board.rank = own->rank;
            board.leaderboardData = players;
            promise.Resolve(board);
        });
    return promise;
}

Promise<EventLeaderboardData> EventSystemService::GetRankAndNeighbours(const std::string& eventID) {
    const Promise<EventLeaderboardData> promise;
    Ask(RequestType::GetRankAndNeighboursRequest, eventID, "HandleGetRankAndNeighboursResponse",
        promise, [this, promise](RequestResult result, const std::string& response) {
            // Unlike the top leaderboard, an error here goes to the sync service and fails the
            // promise.
            if (result != RequestResult::Ok) {
                modelSyncService->HandleErrorResponse(result, response);
                return promise.Fail(response);
            }
            const DataElement answer = DataElement::Parse(response);
            // The rank is taken from the answer itself and not searched for among the neighbours.
            promise.Resolve({answer["rank"].ToInt(), AnswerText::ReadList<LeaderboardPlayerData>(
                                                         answer["neighborsLeaderboard"])});
        });
    return promise;
}

// ---- playing

void EventSystemService::UpdateEventScore(const std::string& eventID, int score) {
    const EventStateData* event = eventStateModel->GetEvent(eventID);
    // Scores only go up: with 300 stored, 250 and 300 are ignored and 420 is saved. An event
    // without the player is skipped silently.
    if (!event || event->score >= score) return;
    // The row is copied because saving can invalidate the pointer from GetEvent.
    EventStateData raised = *event;
    raised.score = score;
    eventStateModel->SaveEvent(raised);
    logger->Log(Tag(), fmt::format("Updated Event:{} score:{}", raised.id, score));
}

std::string EventSystemService::GetRandomLevelForEvent(const std::string& eventID) const {
    const std::vector<std::string>& levels = eventConfigModel->GetLevels(eventID);
    // An unknown event has no levels either, so both cases give an empty text and the list is
    // never indexed while empty.
    if (levels.empty()) return {};
    return levels[static_cast<std::size_t>(Random::Range(0, static_cast<int>(levels.size())))];
}

// ---- time

Date::duration EventSystemService::TimeUntilEventEnds(const std::string& eventId) const {
    // Negative once the event is over, which GetEndedEvents and the formatted text rely on.
    return Local(eventConfigModel->GetEventEndDate(eventId)) - Now();
}

std::string EventSystemService::TimeUntilEventEndsFormatted(
    const std::string& eventId, const std::string& dailyTimeFormat,
    const std::string& intraDayTimeFormat) const {
    const auto left = TimeUntilEventEnds(eventId);
    if (left < Date::duration(0)) return {};
    const auto seconds = std::chrono::duration_cast<std::chrono::seconds>(left).count();
    const auto hours = seconds / 3600;
    // The day format starts at 25 full hours: 50 hours give "2", while 24 hours and 10 minutes
    // still give 24, 10 and 0. Below that, 3725 seconds become 1, 2 and 5.
    if (hours > 24) return GameLocalization::Format(dailyTimeFormat, std::to_string(hours / 24));
    return GameLocalization::Format(intraDayTimeFormat, hours, seconds / 60 % 60, seconds % 60);
}

// Covers the open event alone, so banners of later events aren't fetched yet. Asking for it can
// also send the signal for an event that has ended.
void EventSystemService::LoadAvailableEventBannersToCache() {
    logger->Log(Tag(), "Loading available event banners to cache...");
    for (const EventConfigData& event : GetAvailableEvents())
        for (const AssetData& asset : event.assets)
            if (asset.assetType == AssetType::ServerImage)
                remoteImageService->LoadRemoteImage(asset);
}

}  // namespace game
