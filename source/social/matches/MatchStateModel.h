#pragma once

#include <optional>
#include <string>
#include <vector>

#include "data/economy/CurrencyStateModel.h"
#include "data/economy/InventoryStateModel.h"
#include "data/economy/LevelStateModel.h"
#include "data/economy/ProgressStateModel.h"
#include "kernel/services/IAnalyticsService.h"
#include "online/sync/ISyncService.h"
#include "social/accounts/SocialStateModel.h"
#include "social/matches/SeededRandom.h"

namespace game {

enum class PlayerType { Local = 0, Remote = 1 };

// The level that is played, and what its random values come from.
struct LevelMatchData {
    std::string levelConfigId;  // empty when the match has no level
    int seed = 0;

    void Describe(Fields& fields);
    std::string ToString() const;
};

// One player of a match, with all that was earned in it.
struct PlayerMatchData {
    SocialStateData playerProfile;  // as it was when the match began
    PlayerType playerType = PlayerType::Local;
    std::vector<GameElementData> currenciesEarned;
    int xpGained = 0;
    int score = 0;
    std::vector<GameElementData> progress;  // counters by name
    std::vector<ItemData> itemsInUse;       // when the match began
    MatchStatus matchStatus = MatchStatus::Lost;
    std::vector<GameElementData> properties;
    int index = 0;

    void Describe(Fields& fields);
    std::string ToString() const;
};

// The match that is being played, or else the last one, as stored.
struct MatchStateData : IStateData {
    std::vector<PlayerMatchData> playersMatchData;
    LevelMatchData levelMatchData;

    void Describe(Fields& fields) override;
    std::string GetStateName() const override { return "matchState"; }
    std::string ToLogString() const override;
};

class MatchStartSignal : public Signal<MatchStateData> {};
class MatchEndSignal : public Signal<> {};
class MatchRestoreSignal : public Signal<MatchStateData> {};
// With the score before the change.
class MatchScoreUpdatedSignal : public Signal<int> {};
class RequestMatchStartSignal : public Signal<> {};
class RequestMultiplayerMatchSignal : public Signal<> {};

// One play of a level. The game starts a match, adds to it what the player earns, and ends it with
// a result; only then is it saved, and counts for the player's progress.
class MatchStateModel : public StateModel<MatchStateData> {
public:
    void Inject(Injector& injector) override;

    // Without a seed, -1, one is drawn.
    virtual void StartMatch() { StartMatchWithSeed(-1); }
    virtual void StartMatchInLevel(int levelConfigId);
    virtual void StartMatchInLevel(const std::string& levelConfigId) {
        StartMatchInLevelWithSeed(-1, levelConfigId);
    }
    virtual void StartMatchWithSeed(int seed) { StartMatchInLevelWithSeed(seed, NoLevel); }
    virtual void StartMatchInLevelWithSeed(int seed, const std::string& levelConfigId);
    virtual void EndMatch(game::MatchStatus matchStatus);

    // Which counter tells whether a result beats the level's best one; without it the score does.
    virtual void SetLeadingProgressType(std::optional<EnumKey> progressType) {
        _leadingProgressType = std::move(progressType);
    }
    // Whether the end of a match sends it to the server at once.
    bool SyncDataOnMatchEnd() const { return _syncDataOnMatchEnd; }
    void SetSyncDataOnMatchEnd(bool value) { _syncDataOnMatchEnd = value; }

    // The local player herself, no copy; until the next match.
    PlayerMatchData& Player();
    game::MatchStatus MatchStatus() { return Player().matchStatus; }

    // With the value 0 for a counter that there isn't.
    GameElementData GetProgress(const EnumKey& key);
    // False when it was to be raised only and stayed.
    bool SetProgress(const EnumKey& key, int value, bool setOnlyIfHigher);
    bool IncreaseProgress(const EnumKey& key, int value);
    bool SetScore(int score);
    bool IncreaseScore(int score);
    // Of the local player, or of the one with that id; 0 for an unknown one.
    int GetScore(const std::string& profileId = {});
    bool IncreaseXp(int deltaXp);
    // Is on the player's balance at once.
    bool IncreaseCurrencyEarned(const EnumKey& key, int value);

    std::string GetLevel() const { return _data.levelMatchData.levelConfigId; }
    LevelMatchData GetLevelData() const { return _data.levelMatchData; }
    std::optional<PlayerMatchData> GetPlayer(const std::string& profileId) const;
    std::vector<PlayerMatchData> GetPlayers() const { return _data.playersMatchData; }
    // Takes a player of this very match, not a copy; false for any other.
    bool SetPlayer(const PlayerMatchData& player);

    // The same seed draws the same values.
    int MatchSeed() const { return _data.levelMatchData.seed; }
    bool SetMatchSeed(int seed);
    // From 0 or min up to 1 or max.
    float GetRandValue();
    int GetRandValue(int min, int max);
    float GetRandValue(float min, float max);

private:
    static constexpr const char* NoLevel = "-1";

    const PlayerMatchData* Find(const std::string& profileId) const;
    void ReportLevel();
    void AddToProgress();
    void StoreLevelResult();
    bool BeatsStoredResult(const LevelStateData& stored);

    Ref<MatchStartSignal> matchStartSignal;
    Ref<MatchEndSignal> matchEndSignal;
    Ref<MatchScoreUpdatedSignal> matchScoreUpdateSignal;
    Ref<ProgressStateModel> progressStateModel;
    Ref<CurrencyStateModel> currencyStateModel;
    Ref<InventoryStateModel> inventoryStateModel;
    Ref<SocialStateModel> socialStateModel;
    Ref<LevelStateModel> levelStateModel;
    Ref<IAnalyticsService> analyticsService;
    Ref<ISyncService> syncService;
    SeededRandom _randGenerator{0};
    std::optional<EnumKey> _leadingProgressType;
    bool _syncDataOnMatchEnd = true;
};

}  // namespace game
