#pragma once

#include <optional>
#include <string>
#include <vector>

#include "data/models/StateModel.h"
#include "online/clock/ServerTime.h"
#include "social/rewards/RewardConfigModel.h"
#include "social/rewards/RewardItemConfigModel.h"

namespace game {

// One claim of a reward.
struct RewardItemData {
    std::string rewardItemConfigId;
    std::string rewardConfigId;
    std::string rewardDate;  // by the server's clock
    // Until a server has told the time, that clock may be late: the device's date, to find out by
    // how much, and whether it was in this run, which isn't stored.
    std::string deviceDate;
    bool isOfThisRun = false;

    void Describe(Fields& fields);
    std::string ToString() const;
};

// The player's claims, as stored, the oldest first.
struct RewardStateData : IStateData {
    std::vector<RewardItemData> rewards;

    void Describe(Fields& fields) override;
    std::string GetStateName() const override { return "rewardState"; }
    std::string ToLogString() const override;
};

// What the player has claimed of each reward, and which of its items comes next. Claims of items
// that a reward no longer has don't count.
class RewardStateModel : public StateModel<RewardStateData> {
public:
    // Stands for the date of the last claim while there is none.
    static constexpr const char* NeverRewarded = "2015-01-01T00:00:00Z";

    void Inject(Injector& injector) override;
    bool ValidateInit() override;

    RewardStateData GetData() const { return _data; }
    // These are in the order of the claims.
    std::vector<RewardItemData> GetRewardHistory(const std::string& rewardConfigId) const;
    std::vector<RewardItemConfigData> GetRewardItemHistory(const std::string& rewardConfigId) const;
    std::vector<int> GetRewardIndexHistory(const std::string& rewardConfigId) const;

    int GetLastRewardIndex(const std::string& id) const;
    std::optional<RewardItemConfigData> GetLastReward(const std::string& rewardConfigId) const;
    std::string GetLastRewardedDate(const std::string& rewardConfigId) const;

    // What the next claim gives; none of a reward without items.
    std::optional<RewardItemConfigData> NextReward(const std::string& rewardConfigId) const;
    // The wait before the next claim, in the reward's unit; none for a reward without delays.
    std::optional<int> NextDelay(const std::string& rewardConfigId) const;
    // How many places the sequence goes on with the next claim.
    int RewardSkip(const std::string& rewardConfigId) const;

    // Notes a claim at this moment. An item that comes round again starts a new history.
    bool ClaimReward(const std::string& rewardConfigId, const std::string& rewardItemConfigId);
    // Forgets the claims of a reward; the next save stores that.
    void ResetRewards(const std::string& rewardConfigId);

protected:
    void PerformAfterSync() override { MoveClaims({}); }

private:
    void MoveClaims(Date::duration jump);

    Ref<RewardConfigModel> rewardConfigModel;
    Ref<RewardItemConfigModel> rewardItemConfigModel;
    Ref<ServerTime> serverTime;
};

}  // namespace game
