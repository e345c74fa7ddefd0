/*
 * Finds ranks by id, in the order of their indexes or by experience, the last for
 * ProgressStateModel, which remembers the index of the answer.
 */
#include "data/economy/RankConfigModel.h"

#include "core/utilities/ICollectionExtensions.h"
#include "data/economy/ConfigRows.h"

namespace game {

void RankConfigData::Describe(Fields& fields) {
    fields("id", id);
    fields("index", index);
    fields("name", name);
    fields("xp", xp);
    fields("rankUpTextId", rankUpTextId);
    fields("restrictions", restrictions);
    fields("properties", properties);
}

std::string RankConfigData::ToLogString() const {
    return fmt::format(
        "RankConfigData: Id:{}, Name: {}, Xp:{}, RankUpTextId:{}, Index:{},Restrictions:{},"
        "Properties:{}",
        id, name, xp, rankUpTextId, index, ICollectionExtensions::ArrayString(restrictions),
        ICollectionExtensions::ArrayString(properties));
}

std::optional<RankConfigData> RankConfigModel::GetRank(const std::string& id) const {
    return CopyOf(FindConfig(id));
}

std::vector<RankConfigData> RankConfigModel::GetRanks() const {
    return SortedBy(_configs, &RankConfigData::index);
}

// Needs no sorted configs, as each row is weighed against the best so far. With ranks at 0, 100
// and 250, xp 120 gives the one at 100 and xp 250 the one at 250. Below the lowest of them reached
// stays null and the answer is empty.
std::optional<RankConfigData> RankConfigModel::GetRankForXp(int xp) const {
    const RankConfigData* reached = nullptr;
    // Of equal ones the last counts.
    for (const RankConfigData& rank : _configs)
        if (rank.xp <= xp && (!reached || rank.xp >= reached->xp)) reached = &rank;
    return CopyOf(reached);
}

}  // namespace game
