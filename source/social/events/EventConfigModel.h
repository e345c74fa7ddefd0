#pragma once

#include <string>
#include <vector>

#include "data/economy/GameElementData.h"
#include "data/models/AssetData.h"
#include "data/models/ConfigModel.h"
#include "data/models/GenericPropertyData.h"
#include "engine/routine/Clock.h"

namespace game {

// A prize of a live event.
struct EventPrizeData {
    GameElementData prize{GameElementType::Item, "", 0};
    int value = 0;  // the rank or the progress at which it is won

    void Describe(Fields& fields);
    std::string ToString() const;
};

// A live event: a competition for some time.
struct EventConfigData : IConfigData {
    std::string id;
    std::string name;
    std::string description;
    std::string objectiveId;
    Date startTime;
    Date endTime;
    std::vector<std::string> levels;  // in which it is played
    std::vector<std::string> affinityItems;
    std::vector<EventPrizeData> rankPrizes;
    std::vector<EventPrizeData> progressionPrizes;
    std::vector<AssetData> assets;  // the banner, then the picture of the prize
    std::vector<GenericPropertyData> properties;
    std::vector<GameElementData> restrictions;

    void Describe(Fields& fields) override;
    std::string GetTableName() const override { return "event_config"; }
    std::string GetId() const override { return id; }
    std::string ToLogString() const override;
};

// The live events that the server has defined. An event that isn't there reads as an empty one.
class EventConfigModel : public ConfigModel<EventConfigData> {
public:
    bool EventExists(const std::string& id) const { return FindConfig(id) != nullptr; }

    const std::string& GetName(const std::string& id) const { return Find(id).name; }
    const std::string& GetDescription(const std::string& id) const { return Find(id).description; }
    const std::vector<std::string>& GetLevels(const std::string& id) const {
        return Find(id).levels;
    }
    const std::vector<std::string>& GetAffinityItems(const std::string& id) const {
        return Find(id).affinityItems;
    }
    const std::vector<AssetData>& GetAssets(const std::string& id) const { return Find(id).assets; }
    const std::vector<GenericPropertyData>& GetProperties(const std::string& id) const {
        return Find(id).properties;
    }
    const std::vector<GameElementData>& GetRestrictions(const std::string& id) const {
        return Find(id).restrictions;
    }
    Date GetEventEndDate(const std::string& id) const { return Find(id).endTime; }

    // The first prize first: from the highest progress down, and from rank 1 on.
    std::vector<EventPrizeData> GetProgressionPrizes(const std::string& eventId) const;
    std::vector<EventPrizeData> GetRankPrizes(const std::string& eventId) const;

private:
    const EventConfigData& Find(const std::string& id) const;
};

}  // namespace game
