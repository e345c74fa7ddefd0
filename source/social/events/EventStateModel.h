#pragma once

#include <string>
#include <vector>

#include "data/models/SharedStateModel.h"
#include "online/client/IPlayerFacts.h"

namespace game {

// The player's part in a live event.
struct EventStateData : ISharedData {
    std::string id;  // the event's
    int score = 0;   // the best one
    int progressionIndex = 0;
    std::string playerName;  // under which she takes part
    int bucket = 0;          // the leaderboard in which the server has put her
    bool isConcluded = false;

    void Describe(Fields& fields) override;
    std::string GetTableName() const override { return "event_state"; }
    std::string GetId() const override { return id; }
    std::string ToLogString() const override;
};

// With the id of an event that is over for the player.
class EventConcludedSignal : public Signal<std::string> {};

// The live events in which the player takes part.
class EventStateModel : public SharedStateModel<EventStateData>, public IEventStanding {
public:
    void Inject(Injector& injector) override;
    bool ValidateInit() override;

    // Null when she doesn't take part. Good until the next save or sync.
    const EventStateData* GetEvent(const std::string& eventId) const;
    // True also for an event in which she doesn't take part.
    bool IsConcluded(const std::string& eventId) const;
    const std::vector<EventStateData>& GetUnConcludedEvents() const { return unConcludedEvents; }
    int GetEventScore(const std::string& eventId) const override;
    int GetPlayerBucket(const std::string& eventId) const override;

    void SetConcluded(const std::string& eventId);
    void SaveEvent(const EventStateData& event);
    void RefreshUnConcludedEvents();

protected:
    bool ValidateAfterSync() override;

private:
    Ref<EventConcludedSignal> eventConcludedSignal;
    std::vector<EventStateData> unConcludedEvents;
};

}  // namespace game
