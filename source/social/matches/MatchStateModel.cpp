/*
 * Keeps the state of one match from start to end. Starting replaces the players and the level,
 * seeds the generator and sends the start signal; during play the setters change the local
 * player's record, which Player() finds. EndMatch then carries the outcome into analytics, the
 * overall progress and the level's stored result, before it saves and perhaps syncs. Sums are made
 * in 64 bits and brought back to int by Saturate.
 */
#include "social/matches/MatchStateModel.h"

#include <cmath>

#include "core/document/NumberText.h"
#include "core/utilities/ICollectionExtensions.h"
#include "core/utilities/Random.h"
#include "data/economy/ConfigRows.h"

namespace game {

void LevelMatchData::Describe(Fields& fields) {
    fields("levelConfigId", levelConfigId);
    fields("seed", seed);
}

std::string LevelMatchData::ToString() const {
    return fmt::format("[LevelMatchData: LevelConfigId={}, Seed={}]", levelConfigId, seed);
}

void PlayerMatchData::Describe(Fields& fields) {
    fields("playerProfile", playerProfile);
    // This and matchStatus are kept as numbers, so the enums' numbering is part of the stored
    // form.
    fields("playerType", AsNumber(playerType));
    fields("currenciesEarned", currenciesEarned);
    fields("xpGained", xpGained);
    fields("score", score);
    fields("progress", progress);
    fields("itemsInUse", itemsInUse);
    fields("matchStatus", AsNumber(matchStatus));
    fields("properties", properties);
    fields("index", index);
}

std::string PlayerMatchData::ToString() const {
    return fmt::format("[PlayerMatchData: {}, {}, Score={}]", EnumText(playerType),
                       EnumText(matchStatus), score);
}

void MatchStateData::Describe(Fields& fields) {
    fields("playersMatchData", playersMatchData);
    fields("levelMatchData", levelMatchData);
}

std::string MatchStateData::ToLogString() const {
    return fmt::format("MatchStateData: LevelData:{}, Players:{}", levelMatchData.ToString(),
                       ICollectionExtensions::ArrayString(playersMatchData));
}

void MatchStateModel::Inject(Injector& injector) {
    StateModel::Inject(injector);
    injector(matchStartSignal);
    injector(matchEndSignal);
    injector(matchScoreUpdateSignal);
    injector(progressStateModel);
    injector(currencyStateModel);
    injector(inventoryStateModel);
    injector(socialStateModel);
    injector(levelStateModel);
    injector(analyticsService);
    injector(syncService);
}

void MatchStateModel::StartMatchInLevel(int levelConfigId) {
    StartMatchInLevel(std::to_string(levelConfigId));
}

void MatchStateModel::StartMatchInLevelWithSeed(int seed, const std::string& levelConfigId) {
    if (!IsLoaded()) {
        Console::Error(
            "Cannot Start Match - Match data is empty, this means serialisation failed. Check the "
            "data in the DB");
        return;
    }
    // Only reported: the start goes on and the running match is overwritten without being ended.
    if (MatchStatus() == MatchStatus::Playing)
        Console::Error(
            "MatchStateModel: Starting a match when the current match status is Playing, "
            "StartMatch was called multiple times without calling EndMatch");
    PlayerMatchData player;
    player.playerProfile = socialStateModel->GetState();
    player.itemsInUse = inventoryStateModel->GetItemsInUse();
    player.matchStatus = MatchStatus::Playing;
    // The whole list is replaced, so no player of an earlier match stays in it.
    _data.playersMatchData = {std::move(player)};
    // NoLevel becomes an empty id, by which EndMatch knows that there is no level result to store.
    _data.levelMatchData = {levelConfigId == NoLevel ? "" : levelConfigId};
    // -1 asks for a random seed and so can't be used as a seed itself.
    SetMatchSeed(seed == -1 ? Random::Range(0, std::numeric_limits<int>::max()) : seed);
    // Last, so that listeners get the match with its level and seed set.
    matchStartSignal->Dispatch(_data);
}

// Works only from Playing or Pause; once the status is Won, a second call changes nothing and the
// rewards aren't added twice.
void MatchStateModel::EndMatch(game::MatchStatus matchStatus) {
    if (MatchStatus() != MatchStatus::Playing && MatchStatus() != MatchStatus::Pause) {
        Console::Error(
            "Tried to end a match when status isnt Playing or Paused, make sure a match has been "
            "started.");
        return;
    }
    // The steps below read the status from the player, so it has to be set first.
    Player().matchStatus = matchStatus;
    // Must come before the next two steps: it compares with the highest level and the stored score
    // as they were before this match.
    ReportLevel();
    AddToProgress();
    if (!GetLevel().empty()) StoreLevelResult();
    matchEndSignal->Dispatch();
    // What is sent is what has been saved.
    Save();
    if (_syncDataOnMatchEnd) syncService->SyncData();
}

void MatchStateModel::ReportLevel() {
    const bool won = MatchStatus() == MatchStatus::Won;
    // With a highest level of 11, level "12" is further and "11" is not. An id that isn't a number
    // counts as 0.
    const bool isFurther = ParseInt(GetLevel()).value_or(0) > progressStateModel->GetMaxLevel();
    analyticsService->LevelReport(GetLevel(), won, levelStateModel->GetLevel(GetLevel()).score == 0,
                                  won && isFurther, Player().score);
}

// Score, experience and counters are added after a lost match too; only the level itself needs a
// win and a numeric id.
void MatchStateModel::AddToProgress() {
    const PlayerMatchData player = Player();
    const std::optional<int> level = ParseInt(GetLevel());
    if (level && player.matchStatus == MatchStatus::Won) progressStateModel->ReportLevel(*level);
    progressStateModel->ReportScore(player.score, true);
    progressStateModel->IncreaseXp(player.xpGained);
    for (const GameElementData& counter : player.progress)
        progressStateModel->IncreaseProgress(counter);
}

// The leading counter decides and the score breaks a tie. With 2 and 900 points stored, 3 with 100
// points wins, 1 with 5000 loses, and 2 with 900 wins, as equal is enough. Without a leading
// counter only the scores are compared.
bool MatchStateModel::BeatsStoredResult(const LevelStateData& stored) {
    const bool isScoreReached = Player().score >= stored.score;
    if (!_leadingProgressType) return isScoreReached;
    const int reached = GetProgress(*_leadingProgressType).value;
    const int best = levelStateModel->GetLevelProgress(stored.id, *_leadingProgressType).value;
    return reached > best || (reached == best && isScoreReached);
}

void MatchStateModel::StoreLevelResult() {
    LevelStateData result = levelStateModel->GetLevel(GetLevel());
    if (!BeatsStoredResult(result)) return;
    const PlayerMatchData& player = Player();
    // The values are taken together from this match, not the best of each, so a higher leading
    // counter can bring a lower score with it.
    result.score = player.score;
    result.xpGained = player.xpGained;
    result.itemsInUse = player.itemsInUse;
    result.status = player.matchStatus;
    result.progress = player.progress;
    result.properties = player.properties;
    result.currenciesEarned = player.currenciesEarned;
    levelStateModel->SetLevel(result);
}

// Adds a record when there is no local player, so there is always something to refer to. Adding
// may move the list's records, which makes earlier references and pointers from Find invalid.
PlayerMatchData& MatchStateModel::Player() {
    std::vector<PlayerMatchData>& players = _data.playersMatchData;
    const auto local = std::ranges::find(players, PlayerType::Local, &PlayerMatchData::playerType);
    return local == players.end() ? players.emplace_back() : *local;
}

GameElementData MatchStateModel::GetProgress(const EnumKey& key) {
    for (const GameElementData& counter : Player().progress)
        if (counter.key == key.name) return counter;
    // A counter that was never set reads as 0 and is not added to the list by asking.
    return GameElementData::CreateState(key.name, 0);
}

// With setOnlyIfHigher and 5 stored, 4 is refused with false, while 5 and 6 are written. A missing
// counter is added whatever the value.
bool MatchStateModel::SetProgress(const EnumKey& key, int value, bool setOnlyIfHigher) {
    std::vector<GameElementData>& counters = Player().progress;
    const auto counter = std::ranges::find(counters, key.name, &GameElementData::key);
    if (counter == counters.end())
        counters.push_back(GameElementData::CreateState(key.name, value));
    else if (setOnlyIfHigher && value < counter->value)
        return false;
    else
        *counter = GameElementData::CreateState(key.name, value);
    return true;
}

bool MatchStateModel::IncreaseProgress(const EnumKey& key, int value) {
    // Passes false, so a negative value can lower the counter.
    return SetProgress(key, Saturate(std::int64_t{value} + GetProgress(key).value), false);
}

bool MatchStateModel::SetScore(int score) {
    // Sent before the assignment and with the old score; an unchanged score sends nothing.
    if (score != Player().score) matchScoreUpdateSignal->Dispatch(Player().score);
    Player().score = score;
    return true;
}

bool MatchStateModel::IncreaseScore(int score) {
    return SetScore(Saturate(std::int64_t{score} + Player().score));
}

int MatchStateModel::GetScore(const std::string& profileId) {
    // An empty id means the local player. Others are only looked up, so an unknown id adds no
    // record.
    return profileId.empty() ? Player().score : MemberOf(Find(profileId), &PlayerMatchData::score);
}

bool MatchStateModel::IncreaseXp(int deltaXp) {
    Player().xpGained = Saturate(std::int64_t{deltaXp} + Player().xpGained);
    return true;
}

// The currency is the player's at once; the match merely notes what was earned, and EndMatch
// doesn't pay it out again.
bool MatchStateModel::IncreaseCurrencyEarned(const EnumKey& key, int value) {
    const GameElementData earned = GameElementData::CreateCurrency(key, value);
    currencyStateModel->IncreaseCurrency(earned);
    GameElementListExtensions::Increase(Player().currenciesEarned, earned);
    return true;
}

// The pointer leads into the list and holds only until players are added or replaced.
const PlayerMatchData* MatchStateModel::Find(const std::string& profileId) const {
    for (const PlayerMatchData& player : _data.playersMatchData)
        if (player.playerProfile.playerId == profileId) return &player;
    return nullptr;
}

std::optional<PlayerMatchData> MatchStateModel::GetPlayer(const std::string& profileId) const {
    return CopyOf(Find(profileId));
}

bool MatchStateModel::SetPlayer(const PlayerMatchData& player) {
    return std::ranges::any_of(_data.playersMatchData,
                               [&](const PlayerMatchData& one) { return &one == &player; });
}

// Seed and generator change together, so the same seed gives the same run of values. A call during
// a match starts the run again.
bool MatchStateModel::SetMatchSeed(int seed) {
    _data.levelMatchData.seed = seed;
    _randGenerator = SeededRandom(seed);
    return true;
}

// This and the two below each take one number from the generator, so the order of calls matters
// for repeating a match.
float MatchStateModel::GetRandValue() {
    return static_cast<float>(_randGenerator.NextDouble());
}

int MatchStateModel::GetRandValue(int min, int max) {
    // The range is computed in double, as max - min could overflow an int. From 1 to 4, a draw of
    // 0.5 gives 2.5 and so 2; from -3 to 0 it gives -1.5 and so -2.
    const double value = min + (static_cast<double>(max) - min) * _randGenerator.NextDouble();
    // As a float, 2147483647 becomes 2147483648, which no longer fits an int; hence the 64 bits
    // and Saturate.
    return Saturate(static_cast<std::int64_t>(std::floor(static_cast<float>(value))));
}

float MatchStateModel::GetRandValue(float min, float max) {
    // In double, since the difference of two large floats could exceed the float range.
    return static_cast<float>(min + (static_cast<double>(max) - min) * _randGenerator.NextDouble());
}

}  // namespace game
