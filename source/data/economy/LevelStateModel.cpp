/*
 * Reads the stored results of levels and fills in for what isn't there. A level without a result
 * reads as an empty one with its id set, a missing counter as one with the value 0. Callers get
 * copies, so a change counts only once it goes back through SetLevel.
 */
#include "data/economy/LevelStateModel.h"

#include "core/utilities/ICollectionExtensions.h"

namespace game {

void LevelStateData::Describe(Fields& fields) {
    fields("id", id);
    fields("score", score);
    fields("xpGained", xpGained);
    fields("status", AsNumber(status));
    fields("itemsInUse", itemsInUse);
    fields("progress", progress);
    fields("currenciesEarned", currenciesEarned);
    fields("properties", properties);
}

std::string LevelStateData::ToLogString() const {
    using Lists = ICollectionExtensions;
    return fmt::format(
        "[LevelSharedData: LevelConfigId={}, Score={}, XpGained={}, Status={}, ItemsInUse={}, "
        "Progress={}, CurrenciesEarned={}, Properties={}]",
        id, score, xpGained, EnumText(status), Lists::ArrayString(itemsInUse),
        Lists::ArrayString(progress), Lists::ArrayString(currenciesEarned),
        Lists::ArrayString(properties));
}

LevelStateData LevelStateModel::GetLevel(const std::string& levelConfigId) const {
    if (const auto level = GetSharedStateItem(levelConfigId)) return *level;
    LevelStateData level;
    level.id = levelConfigId;
    return level;
}

GameElementData LevelStateModel::GetLevelProgress(const std::string& levelConfigId,
                                                  const EnumKey& key) const {
    // GetLevel returns a temporary; binding the range to its member keeps the whole of it alive
    // for the loop.
    for (const GameElementData& counter : GetLevel(levelConfigId).progress)
        if (counter.key == key.name) return counter;
    return GameElementData::CreateState(key.name, 0);
}

}  // namespace game
