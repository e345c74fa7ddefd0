/*
 * Keeps the list of claims and works out from it what a reward gives next and how long the wait
 * is. The place in a sequence isn't stored: it follows from the last claim whose item still
 * belongs to the reward, so the list must stay in the order of claiming. Dates come from
 * ServerTime, which can be wrong until a server has answered; MoveClaims corrects them on start,
 * after a sync and when the clock jumps. ClaimReward saves what it changes, ResetRewards doesn't.
 */
#include "social/rewards/RewardStateModel.h"

#include <algorithm>

#include "core/utilities/ICollectionExtensions.h"
#include "engine/object/DateText.h"

namespace game {
namespace {

// A clock that has never heard from a server stands in the year 1, and so do claims made by it.
bool IsEarly(Date date) {
    return date < ServerTime::ToLocal(RewardStateModel::NeverRewarded);
}

// When a claim of an earlier run was made, by a clock that is right now. The device's clock tells
// how long ago that was, but never more than the other one allows.
Date FindDate(const RewardItemData& claim, Date date, Date now) {
    // With now at 12:00 and a device date 3 hours back, the claim moves to 9:00; but if its old
    // date was 10:00, 2 hours are the limit and it stays there. A device clock that was turned
    // back behind the claim, or a text that can't be read, counts as no time passed and gives now.
    // The inner max keeps the upper bound from falling below the lower one, which std::clamp
    // doesn't allow.
    const auto then = ParseDate(claim.deviceDate);
    const auto passed = then ? Clock::Now() - *then : Date::duration(0);
    return ServerTime::TruncateMillisecs(
        now - std::clamp(passed, Date::duration(0), std::max(now - date, Date::duration(0))));
}

}  // namespace

void RewardItemData::Describe(Fields& fields) {
    fields("rewardItemConfigId", rewardItemConfigId);
    fields("rewardConfigId", rewardConfigId);
    fields("rewardDate", rewardDate);
    // Left out when empty, as it is for claims made while the clock was set; reading asks for it
    // regardless.
    if (fields.IsReading() || !deviceDate.empty()) fields("deviceDate", deviceDate);
}

std::string RewardItemData::ToString() const {
    return fmt::format("[RewardItemData: {} of {}, {}]", rewardItemConfigId, rewardConfigId,
                       rewardDate);
}

void RewardStateData::Describe(Fields& fields) {
    fields("rewards", rewards);
}

std::string RewardStateData::ToLogString() const {
    return fmt::format("[RewardStateData: rewards={}]",
                       ICollectionExtensions::ArrayString(rewards));
}

void RewardStateModel::Inject(Injector& injector) {
    StateModel::Inject(injector);
    injector(rewardConfigModel);
    injector(rewardItemConfigModel);
    injector(serverTime);
}

bool RewardStateModel::ValidateInit() {
    // Later jumps arrive here with their size. The call below is for the stored claims: they have
    // no jump to follow and are dated through their device dates.
    serverTime->HasMoved().Add(this,
                               [this](Date before, Date after) { MoveClaims(after - before); });
    MoveClaims({});
    return true;
}

// The clock doesn't count the time for which the game was closed, and in the first run it lacks
// 2000 years. When a server puts that right, claims must follow, or they are due again at once.
void RewardStateModel::MoveClaims(Date::duration jump) {
    const Date now = serverTime->GetLocalTime();
    bool hasMoved = false;
    for (RewardItemData& claim : _data.rewards) {
        const Date date = ServerTime::ToLocal(claim.rewardDate);
        Date moved = date;
        // A claim of this run was made by the same clock that has just jumped, so a jump of 3
        // hours takes it from 00:10 to 03:10. One of an earlier run is dated anew once the clock
        // is set, if it has a device date; before that, just if it lies before NeverRewarded and
        // the clock no longer does.
        if (claim.isOfThisRun)
            moved += jump;
        else if (serverTime->IsSet() ? !claim.deviceDate.empty() : IsEarly(date) && !IsEarly(now))
            moved = FindDate(claim, date, now);
        // With the clock set, the claim loses its two marks, and later jumps don't carry it along,
        // though it can still be pulled back to now. Until then the marks stay, so that it can be
        // corrected again.
        if (serverTime->IsSet()) {
            // A clock that was turned back doesn't hold rewards up.
            moved = std::min(moved, now);
            claim.isOfThisRun = false;
            claim.deviceDate.clear();
        }
        if (moved == date) continue;
        claim.rewardDate = ServerTime::ToServerString(moved);
        hasMoved = true;
    }
    // They were claimed when they were: what another device has claimed since then is newer.
    if (hasMoved) SaveCorrection();
}

// An item may be gone or belong to another reward since it was claimed, so the claim has to agree
// with the item's present reward too.
std::vector<RewardItemData> RewardStateModel::GetRewardHistory(
    const std::string& rewardConfigId) const {
    std::vector<RewardItemData> claims = _data.rewards;
    std::erase_if(claims, [&](const RewardItemData& claim) {
        const auto item = rewardItemConfigModel->GetItemById(claim.rewardItemConfigId);
        return claim.rewardConfigId != rewardConfigId || !item ||
               item->rewardConfigId != rewardConfigId;
    });
    return claims;
}

std::vector<RewardItemConfigData> RewardStateModel::GetRewardItemHistory(
    const std::string& rewardConfigId) const {
    return ICollectionExtensions::Select(
        GetRewardHistory(rewardConfigId), [this](const RewardItemData& claim) {
            // Can be dereferenced because GetRewardHistory has dropped the claims whose item isn't
            // found.
            return *rewardItemConfigModel->GetItemById(claim.rewardItemConfigId);
        });
}

std::vector<int> RewardStateModel::GetRewardIndexHistory(const std::string& rewardConfigId) const {
    return ICollectionExtensions::Select(GetRewardItemHistory(rewardConfigId),
                                         [](const auto& item) { return item.index; });
}

int RewardStateModel::GetLastRewardIndex(const std::string& id) const {
    // Gives 0 without a claim, the same as for a last item whose index is 0; GetLastReward tells
    // the two apart.
    return GetLastReward(id).value_or(RewardItemConfigData()).index;
}

std::optional<RewardItemConfigData> RewardStateModel::GetLastReward(
    const std::string& rewardConfigId) const {
    const auto items = GetRewardItemHistory(rewardConfigId);
    // ClaimReward appends, so the last entry is the newest.
    return items.empty() ? std::nullopt : std::optional(items.back());
}

std::string RewardStateModel::GetLastRewardedDate(const std::string& rewardConfigId) const {
    const auto claims = GetRewardHistory(rewardConfigId);
    return claims.empty() ? NeverRewarded : claims.back().rewardDate;
}

std::optional<RewardItemConfigData> RewardStateModel::NextReward(
    const std::string& rewardConfigId) const {
    const auto items = rewardItemConfigModel->GetRewards(rewardConfigId);
    if (items.empty()) return std::nullopt;
    const auto last = GetLastReward(rewardConfigId);
    if (!last) return items.front();
    // With 7 items, a last place of 4 and a skip of 5, next is 9: a calendar begins again at the
    // first item instead of going to 9 % 7 = 2. The other types skip 1, so past the end they come
    // to the first as well. Adding as size_t keeps a very large skip from overflowing an int.
    const auto place = std::ranges::find(items, last->id, &RewardItemConfigData::id);
    const std::size_t next = static_cast<std::size_t>(place - items.begin()) +
                             static_cast<std::size_t>(RewardSkip(rewardConfigId));
    if (next < items.size()) return items[next];
    const bool isCalendar = rewardConfigModel->GetRewardType(rewardConfigId) == RewardType::Advent;
    return items[isCalendar ? 0 : next % items.size()];
}

std::optional<int> RewardStateModel::NextDelay(const std::string& rewardConfigId) const {
    const std::vector<int> delays = rewardConfigModel->GetDelays(rewardConfigId);
    const auto next = NextReward(rewardConfigId);
    if (delays.empty() || !next) return std::nullopt;
    // Goes by the item's index, not its place in the list, and a negative one counts as 0. With
    // delays of 4 and 8, index 3 gives 3 % 2 = 1 and so 8. The check for empty delays must come
    // first, or this would divide by zero.
    return delays[static_cast<std::size_t>(std::max(next->index, 0)) % delays.size()];
}

int RewardStateModel::RewardSkip(const std::string& rewardConfigId) const {
    using namespace std::chrono;
    if (rewardConfigModel->GetRewardType(rewardConfigId) != RewardType::Advent) return 1;
    const std::vector<int> delays = rewardConfigModel->GetDelays(rewardConfigId);
    if (delays.size() != 1) {
        Console::Error("RewardConfigId " + rewardConfigId +
                       " is Advent but has more than one delay or none at all, set to only have "
                       "one delay value");
        // The calendar stands still: NextReward offers the last item again.
        return 0;
    }
    const bool isDaily = rewardConfigModel->GetDelayType(rewardConfigId) == DelayType::Days;
    const Date now = serverTime->GetLocalTime();
    const duration<double> passed = (isDaily ? ServerTime::GetDateStart(now) : now) -
                                    ServerTime::ToLocal(GetLastRewardedDate(rewardConfigId));
    const duration<double> span = isDaily ? days(delays[0]) : hours(delays[0]);
    // With a delay of 24 hours and a claim 50 hours ago, 50 / 24 is cut to 2, so one item is
    // passed over. The lower bound of 1 makes a claim move on even if less than a span has passed.
    // A delay of 0 or less can't serve as divisor and gives 1.
    return span.count() > 0 ? Saturate(static_cast<std::int64_t>(std::max(passed / span, 1.0))) : 1;
}

bool RewardStateModel::ClaimReward(const std::string& rewardConfigId,
                                   const std::string& rewardItemConfigId) {
    // Looks before the new claim is added, which would otherwise match itself. After A, B and C,
    // claiming A again leaves a history of just A; a draw that repeats an item does the same.
    const bool isRepeated = std::ranges::any_of(_data.rewards, [&](const RewardItemData& claim) {
        return claim.rewardConfigId == rewardConfigId &&
               claim.rewardItemConfigId == rewardItemConfigId;
    });
    if (isRepeated) ResetRewards(rewardConfigId);
    RewardItemData claim{rewardItemConfigId, rewardConfigId, serverTime->GetAsServerString()};
    // Both marks are what MoveClaims needs to correct the date later.
    if (!serverTime->IsSet()) {
        claim.deviceDate = DateText(Clock::Now());
        claim.isOfThisRun = true;
    }
    _data.rewards.push_back(std::move(claim));
    return Save();
}

// Also drops the claims that GetRewardHistory leaves out, and keeps the order of the others.
// Without a history the wait falls away and the next item is the first.
void RewardStateModel::ResetRewards(const std::string& rewardConfigId) {
    std::erase_if(_data.rewards, [&](const RewardItemData& claim) {
        return claim.rewardConfigId == rewardConfigId;
    });
}

}  // namespace game
