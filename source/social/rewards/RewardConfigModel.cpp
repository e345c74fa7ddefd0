/*
 * Maps the rows of the reward table to structs and answers questions about one reward by its id.
 * Describe binds the columns by name, and the getters go through FindConfig. Answers are returned
 * by value, so a caller's change to them doesn't reach the table.
 */
#include "social/rewards/RewardConfigModel.h"

#include "core/utilities/ICollectionExtensions.h"
#include "data/economy/ConfigRows.h"

namespace game {

void RewardConfigData::Describe(Fields& fields) {
    fields("id", id);
    // The two enums travel as numbers, so the values of their members belong to the table's
    // format: a delayType of 2 is Minutes. Renumbering them would change the meaning of existing
    // rows.
    fields("rewardType", AsNumber(rewardType));
    fields("delayType", AsNumber(delayType));
    fields("delays", delays);
    fields("socialFactor", socialFactor);
    fields("rvFactor", rvFactor);
    fields("doubleFactor", doubleFactor);
    fields("permanentSocialFactor", permanentSocialFactor);
    fields("restrictions", restrictions);
}

std::string RewardConfigData::ToLogString() const {
    using Lists = ICollectionExtensions;
    return fmt::format(
        "[RewardConfigData: id={}, rewardType={}, delayType={}, delays={}, socialFactor={}, "
        "rvFactor={}, doubleFactor={}, permanentSocialFactor={}, restrictions={}]",
        id, EnumText(rewardType), EnumText(delayType), Lists::ArrayString(delays), socialFactor,
        rvFactor, TextOf(doubleFactor), TextOf(permanentSocialFactor),
        Lists::ArrayString(restrictions));
}

// The optional lets a caller tell a missing reward from one with default values, which a plain
// enum from the getters below can't do.
std::optional<RewardConfigData> RewardConfigModel::GetById(const std::string& id) const {
    return CopyOf(FindConfig(id));
}

RewardType RewardConfigModel::GetRewardType(const std::string& id) const {
    return MemberOf(FindConfig(id), &RewardConfigData::rewardType);
}

std::vector<GameElementData> RewardConfigModel::GetRestrictions(const std::string& id) const {
    return MemberOf(FindConfig(id), &RewardConfigData::restrictions);
}

std::vector<int> RewardConfigModel::GetDelays(const std::string& id) const {
    return MemberOf(FindConfig(id), &RewardConfigData::delays);
}

DelayType RewardConfigModel::GetDelayType(const std::string& id) const {
    return MemberOf(FindConfig(id), &RewardConfigData::delayType);
}

}  // namespace game
