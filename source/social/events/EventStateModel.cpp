/*
 * Keeps the player's event rows and, beside them, a list of copies of those not concluded yet.
 * That list is derived, so it is rebuilt after loading, after a sync and after each SaveEvent.
 * Changes are made on a copy of a row and go through SaveEvent; concluding an event also sends a
 * signal.
 */
#include "social/events/EventStateModel.h"

#include <algorithm>

#include "core/utilities/TextOf.h"

namespace game {
namespace {

constexpr const char* LogTag = "EventStateModel";

}  // namespace

void EventStateData::Describe(Fields& fields) {
    fields("id", id);
    fields("score", score);
    fields("progressionIndex", progressionIndex);
    fields("playerName", playerName);
    fields("bucket", bucket);
    fields("isConcluded", isConcluded);
}

std::string EventStateData::ToLogString() const {
    return fmt::format(
        "[EventSharedData: Id={}, Score={}, ProgressionIndex={}, PlayerName={}, Bucket={}, "
        "IsConcluded={}",
        id, score, progressionIndex, playerName, bucket, TextOf(isConcluded));
}

void EventStateModel::Inject(Injector& injector) {
    SharedStateModel::Inject(injector);
    injector(eventConcludedSignal);
}

bool EventStateModel::ValidateInit() {
    RefreshUnConcludedEvents();
    return true;
}

bool EventStateModel::ValidateAfterSync() {
    SharedStateModel::ValidateAfterSync();
    // The base class goes first, so that the list is built from the rows as they are after the
    // sync.
    RefreshUnConcludedEvents();
    return true;
}

// The result points into the model's own rows. Copy the row before changing or saving it.
const EventStateData* EventStateModel::GetEvent(const std::string& eventId) const {
    const auto found = std::ranges::find(_sharedStateItems, eventId, &EventStateData::id);
    return found == _sharedStateItems.end() ? nullptr : &*found;
}

bool EventStateModel::IsConcluded(const std::string& eventId) const {
    const EventStateData* event = GetEvent(eventId);
    return !event || event->isConcluded;
}

// A score of 0 can also mean that she doesn't take part; GetEvent tells the two apart.
int EventStateModel::GetEventScore(const std::string& eventId) const {
    const EventStateData* event = GetEvent(eventId);
    return event ? event->score : 0;
}

int EventStateModel::GetPlayerBucket(const std::string& eventId) const {
    const EventStateData* event = GetEvent(eventId);
    return event ? event->bucket : 0;
}

// An event can be concluded once. A second call, or an unknown id, is logged as an error and
// neither saves nor signals.
void EventStateModel::SetConcluded(const std::string& eventId) {
    const EventStateData* event = GetEvent(eventId);
    if (!event || event->isConcluded)
        return TaggedLogger().LogError(LogTag,
                                       (event ? "Event is already concluded : "
                                              : "Cannot find an event with the specified id : ") +
                                           eventId);
    EventStateData concluded = *event;
    concluded.isConcluded = true;
    // The save comes before the signal, so listeners already find the event concluded and gone
    // from the open list.
    SaveEvent(concluded);
    // The given id may have been one of this model's, which are all new now.
    eventConcludedSignal->Dispatch(concluded.id);
}

void EventStateModel::SaveEvent(const EventStateData& event) {
    Save(event);
    RefreshUnConcludedEvents();
}

// This empties the very list that GetUnConcludedEvents hands out by reference. A loop over that
// list must not save events; it needs its own copy.
void EventStateModel::RefreshUnConcludedEvents() {
    unConcludedEvents.clear();
    std::ranges::copy_if(_sharedStateItems, std::back_inserter(unConcludedEvents),
                         [](const EventStateData& event) { return !event.isConcluded; });
}

}  // namespace game
