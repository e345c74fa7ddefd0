/*
 * Maps live events and their prizes to stored fields, and answers lookups by event id. Lookups go
 * through Find, which puts an empty event in place of an unknown one, so callers needn't check for
 * null. Prize lists are handed out as sorted copies.
 */
#include "social/events/EventConfigModel.h"

#include <algorithm>

#include "core/utilities/ICollectionExtensions.h"
#include "engine/object/DateText.h"

namespace game {

void EventPrizeData::Describe(Fields& fields) {
    fields("prize", prize);
    fields("value", value);
}

std::string EventPrizeData::ToString() const {
    return fmt::format("[EventPrizeData: ItemId={}, Value={}]", TextOf(prize), value);
}

void EventConfigData::Describe(Fields& fields) {
    fields("id", id);
    fields("name", name);
    fields("description", description);
    fields("objectiveId", objectiveId);
    fields("startTime", startTime);
    fields("endTime", endTime);
    fields("levels", levels);
    fields("affinityItems", affinityItems);
    fields("rankPrizes", rankPrizes);
    fields("progressionPrizes", progressionPrizes);
    fields("assets", assets);
    fields("properties", properties);
    fields("restrictions", restrictions);
}

// Restrictions are read from the configuration but don't appear in this text.
std::string EventConfigData::ToLogString() const {
    const auto list = [](const auto& items) { return ICollectionExtensions::ArrayString(items); };
    return fmt::format(
        "EventConfigData: Id: {}, Name: {}, Description: {}, ObjectiveId: {}, StartTime: {}, "
        "EndTime: {}, \n\t\t\tLevels: {}, AffinityItems: {}, Rank Prizes: {}, Progression Prizes: "
        "{}, Assets: {}, Properties:{}",
        id, name, description, objectiveId, DateText(startTime), DateText(endTime), list(levels),
        list(affinityItems), list(rankPrizes), list(progressionPrizes), list(assets),
        list(properties));
}

const EventConfigData& EventConfigModel::Find(const std::string& id) const {
    // It is static because the getters return references into the result, which must outlive the
    // call. An unknown event therefore has a default end date too, so ask EventExists before
    // relying on times.
    static const EventConfigData none;
    const EventConfigData* event = FindConfig(id);
    return event ? *event : none;
}

std::vector<EventPrizeData> EventConfigModel::GetProgressionPrizes(
    const std::string& eventId) const {
    std::vector<EventPrizeData> prizes = Find(eventId).progressionPrizes;
    // The highest progress comes first: 100, 500, 250 becomes 500, 250, 100. Sorting a copy leaves
    // the configured order alone, and equal values keep that order.
    std::ranges::stable_sort(prizes, std::greater(), &EventPrizeData::value);
    return prizes;
}

std::vector<EventPrizeData> EventConfigModel::GetRankPrizes(const std::string& eventId) const {
    std::vector<EventPrizeData> prizes = Find(eventId).rankPrizes;
    // Ranks run the other way, as 1 is the best: 3, 1, 2 becomes 1, 2, 3.
    std::ranges::stable_sort(prizes, std::less(), &EventPrizeData::value);
    return prizes;
}

}  // namespace game
