#pragma once

#include <optional>
#include <string>
#include <vector>

#include "data/models/SharedStateModel.h"

namespace game {

// A friend's score in a level.
struct ScoreData {
    std::string playerId;
    int score = 0;

    void Describe(Fields& fields);
    std::string ToString() const;
};

// The friends' scores in one level, as the game server knows them.
struct RelationshipScoreStateData : ISharedData {
    static constexpr const char* TABLE_NAME = "relationship_score_state";

    std::string id;  // of the level's configuration
    std::vector<ScoreData> scores;

    void Describe(Fields& fields) override;
    std::string GetTableName() const override { return TABLE_NAME; }
    std::string GetId() const override { return id; }
    std::string ToLogString() const override;
};

class RelationshipScoreStateModel : public SharedStateModel<RelationshipScoreStateData> {
public:
    static std::string GetTableName() { return RelationshipScoreStateData::TABLE_NAME; }
    // None for a level whose scores were never fetched.
    std::optional<std::vector<ScoreData>> GetScores(const std::string& levelConfigId) const;
};

}  // namespace game
