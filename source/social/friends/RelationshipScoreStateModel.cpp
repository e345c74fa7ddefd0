/*
 * Describes, prints and looks up the friends' scores, one row for a level. The names given to
 * Describe are the keys of the fields, apart from the C++ members.
 */
#include "social/friends/RelationshipScoreStateModel.h"

#include "core/utilities/ICollectionExtensions.h"

namespace game {

void ScoreData::Describe(Fields& fields) {
    fields("playerId", playerId);
    fields("score", score);
}

std::string ScoreData::ToString() const {
    return fmt::format("[ScoreData: playerId={}, score={}]", playerId, score);
}

void RelationshipScoreStateData::Describe(Fields& fields) {
    fields("id", id);
    fields("scores", scores);
}

std::string RelationshipScoreStateData::ToLogString() const {
    return fmt::format("[RelationshipScoreStateData: id={}, scores={}]", id,
                       ICollectionExtensions::ArrayString(scores));
}

// A row without scores gives an empty list, not none, so callers can tell "nobody has played" from
// "not fetched".
std::optional<std::vector<ScoreData>> RelationshipScoreStateModel::GetScores(
    const std::string& levelConfigId) const {
    const auto row = GetSharedStateItem(levelConfigId);
    return row ? std::optional(row->scores) : std::nullopt;
}

}  // namespace game
