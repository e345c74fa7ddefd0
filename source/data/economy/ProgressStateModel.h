#pragma once

#include <optional>
#include <string>
#include <vector>

#include "data/economy/EconomySignals.h"
#include "data/economy/RankConfigModel.h"
#include "data/models/StateModel.h"

namespace game {

// The player's progress, as stored.
struct ProgressStateData : IStateData {
    int maxLevel = 0;  // the highest that was won
    int xp = 0;
    int topScore = 0;
    int rankIndex = 0;
    std::vector<GameElementData> progress;  // counters by name

    void Describe(Fields& fields) override;
    std::string GetStateName() const override { return "progressState"; }
    std::string ToLogString() const override;
};

// The keys of the progress that is no counter.
enum class ProgressType { maxLevel = 0, rank = 1, xp = 2, topScore = 3 };

// How far the player has come. Operations that change something save at once and give the save's
// result where nothing else is said. Counters are found by their key, whatever their type is.
class ProgressStateModel : public StateModel<ProgressStateData> {
public:
    void Inject(Injector& injector) override;

    int GetMaxLevel() const { return _data.maxLevel; }
    int GetRank() const { return _data.rankIndex; }
    int GetXp() const { return _data.xp; }
    int GetTopScore() const { return _data.topScore; }

    // A level was won. False when it is not higher than those won before.
    bool ReportLevel(int level);
    // Whether it is a new top score.
    bool ReportScore(int score, bool notifyOnTopScore);
    // The rank follows, but never goes down.
    bool IncreaseXp(int deltaXp);
    bool ResetMaxLevel();
    bool ResetXp();
    bool ResetTopScore();
    bool ResetRank();

    std::optional<GameElementData> GetProgress(const std::string& key) const;
    int GetProgressValue(const std::string& key) const;
    bool IncreaseProgress(const GameElementData& progress);
    bool IncreaseProgress(const std::string& key, int value);
    // The type is that of a new counter.
    void SetProgress(const std::string& key, int value, GameElementType type);
    void SetProgress(const GameElementData& element);
    // False when there is no such counter.
    bool ResetProgress(const std::string& key, int value);

    // Whether it asks for progress, and for no more than there is.
    bool VerifyRestriction(const GameElementData& restriction) const;

protected:
    void PerformAfterSync() override;

private:
    void UpdateRank();
    // Null without one.
    GameElementData* FindProgress(const std::string& key);

    Ref<RankConfigModel> rankConfigModel;
    Ref<RankUpSignal> rankUpSignal;
    Ref<TopScoreSignal> topScoreSignal;
    Ref<FirstWinInLevelSignal> firstWinInLevelSignal;
    Ref<SocialProgressUpdatedSignal> socialProgressUpdatedSignal;
};

}  // namespace game
