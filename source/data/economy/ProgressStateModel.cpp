/*
 * Keeps the player's level, experience, score, rank and named counters in the one state _data, and
 * changes them there before saving. Level and score only rise through their Report methods, and
 * experience pulls the rank up with it. Each Reset method touches its own value alone. Signals for
 * a first win, a new top score and a higher rank go out after the value has been set.
 * VerifyRestriction compares the same state with what something requires.
 */
#include "data/economy/ProgressStateModel.h"

#include "core/utilities/ICollectionExtensions.h"

namespace game {

void ProgressStateData::Describe(Fields& fields) {
    fields("maxLevel", maxLevel);
    fields("xp", xp);
    fields("topScore", topScore);
    fields("rankIndex", rankIndex);
    fields("progress", progress);
}

std::string ProgressStateData::ToLogString() const {
    return fmt::format("ProgressStateData: Progress:{}, maxLevel:{}, rank:{}, xp:{}, topScore:{}",
                       ICollectionExtensions::ArrayString(progress), maxLevel, rankIndex, xp,
                       topScore);
}

void ProgressStateModel::Inject(Injector& injector) {
    StateModel::Inject(injector);
    injector(rankConfigModel);
    injector(rankUpSignal);
    injector(topScoreSignal);
    injector(firstWinInLevelSignal);
    injector(socialProgressUpdatedSignal);
}

bool ProgressStateModel::ReportLevel(int level) {
    // A repeated win stops here: with maxLevel 5, level 5 gives false, and only 6 or more is
    // stored and announced.
    if (level <= _data.maxLevel) return false;
    _data.maxLevel = level;
    // Listeners run before the save, but already read the new maxLevel.
    firstWinInLevelSignal->Dispatch(level);
    return Save();
}

bool ProgressStateModel::ReportScore(int score, bool notifyOnTopScore) {
    if (score <= _data.topScore) return false;
    _data.topScore = score;
    // Saved before the signal goes out; the answer tells of the score, not of the save.
    Save();
    if (notifyOnTopScore) topScoreSignal->Dispatch(score);
    return true;
}

bool ProgressStateModel::IncreaseXp(int deltaXp) {
    // The sum is made in 64 bits because it may not fit an int, as with 2147483647 + 1; Saturate
    // brings it back to one.
    _data.xp = Saturate(std::int64_t{_data.xp} + deltaXp);
    UpdateRank();
    return Save();
}

// Looks up the rank for the present xp and moves only upwards. From rankIndex 1, xp that reaches
// the rank with index 3 sends one signal with 3 and none for the rank between.
void ProgressStateModel::UpdateRank() {
    const std::optional<RankConfigData> rank = rankConfigModel->GetRankForXp(_data.xp);
    if (!rank || rank->index <= _data.rankIndex) return;
    _data.rankIndex = rank->index;
    rankUpSignal->Dispatch(rank->index);
    Save();
}

bool ProgressStateModel::ResetMaxLevel() {
    _data.maxLevel = 0;
    return Save();
}

bool ProgressStateModel::ResetXp() {
    // The rank stays as it is, and UpdateRank sends nothing until xp leads to a higher index than
    // the one kept.
    _data.xp = 0;
    return Save();
}

bool ProgressStateModel::ResetTopScore() {
    _data.topScore = 0;
    return Save();
}

bool ProgressStateModel::ResetRank() {
    // When no rank is reached with 0 xp the old index stays, and the state is saved all the same.
    if (const auto rank = rankConfigModel->GetRankForXp(0)) _data.rankIndex = rank->index;
    return Save();
}

std::optional<GameElementData> ProgressStateModel::GetProgress(const std::string& key) const {
    const int index = GameElementListExtensions::GetIndex(_data.progress, key);
    return index < 0 ? std::nullopt : std::optional(_data.progress[index]);
}

int ProgressStateModel::GetProgressValue(const std::string& key) const {
    return GetProgress(key).value_or(GameElementData()).value;
}

// The pointer goes into _data.progress, so it must not be kept across a push_back, which may move
// the elements.
GameElementData* ProgressStateModel::FindProgress(const std::string& key) {
    const int index = GameElementListExtensions::GetIndex(_data.progress, key);
    return index < 0 ? nullptr : &_data.progress[index];
}

bool ProgressStateModel::IncreaseProgress(const GameElementData& progress) {
    GameElementListExtensions::Increase(_data.progress, progress);
    return Save();
}

bool ProgressStateModel::IncreaseProgress(const std::string& key, int value) {
    return IncreaseProgress(GameElementData::CreateState(key, value));
}

void ProgressStateModel::SetProgress(const std::string& key, int value, GameElementType type) {
    const GameElementData* existing = FindProgress(key);
    SetProgress({existing ? existing->type : type, key, value});
}

void ProgressStateModel::SetProgress(const GameElementData& element) {
    // Replacing in place avoids a second element with the same key. The type is overwritten too,
    // which is why the overload above passes on the existing one.
    if (GameElementData* existing = FindProgress(element.key))
        *existing = element;
    else
        _data.progress.push_back(element);
    Save();
}

bool ProgressStateModel::ResetProgress(const std::string& key, int value) {
    GameElementData* existing = FindProgress(key);
    // Unlike SetProgress, this adds no counter.
    if (!existing) return false;
    *existing = GameElementData::CreateState(key, value);
    return Save();
}

bool ProgressStateModel::VerifyRestriction(const GameElementData& restriction) const {
    if (restriction.type != GameElementType::State) return false;
    const std::pair<ProgressType, int> ownValues[] = {{ProgressType::maxLevel, _data.maxLevel},
                                                      {ProgressType::rank, _data.rankIndex},
                                                      {ProgressType::xp, _data.xp},
                                                      {ProgressType::topScore, _data.topScore}};
    // These four keys come before the counters, so a counter with one of these names is not
    // consulted. A restriction to rank 3 is met from rankIndex 3 on.
    for (const auto& [type, value] : ownValues)
        if (restriction.key == EnumName(type)) return value >= restriction.value;
    const std::optional<GameElementData> counter = GetProgress(restriction.key);
    // A missing counter fails even when the required value is 0.
    return counter && counter->value >= restriction.value;
}

void ProgressStateModel::PerformAfterSync() {
    socialProgressUpdatedSignal->Dispatch();
}

}  // namespace game
