#pragma once

#include <map>
#include <string>
#include <vector>

#include "data/economy/RestrictionVerifier.h"
#include "social/rewards/RewardStateModel.h"

namespace game {

// What a draw gave; both are empty when there was none.
struct RewardData {
    std::vector<GameElementData> rewards;
    std::string rewardItemId;
};

// Gives the player rewards: when their time has come, the next of a sequence, or one drawn by
// weight. A claim that isn't due gives nothing and changes nothing.
class RewardService : public Object {
public:
    using Elements = std::vector<GameElementData>;

    void Inject(Injector& injector) override;

    bool EligbleForReward(const std::string& rewardConfigId);
    // The wait is measured by the server's clock. The first claim of all needs none.
    bool VerifyDelayPassed(const std::string& rewardConfigId) const;
    bool VerifyRestrictions(const std::string& rewardConfigId);

    // Whether a day of a streak was missed, so that the next claim starts it over.
    bool TimeForConsecutiveRewardPassed(const std::string& rewardConfigId) const;
    void UpdateConsecutiveStatus(const std::string& rewardConfigId);

    // The next item of the sequence.
    Elements CollectReward(const std::string& rewardConfigId);
    // One drawn from all items, from so many that are picked blindly, or from those named.
    Elements CollectRandomReward(const std::string& rewardConfigId);
    RewardData CollectRandomReward(const std::string& rewardConfigId, int subsetSize);
    RewardData CollectRandomReward(const std::string& rewardConfigId,
                                   const std::vector<std::string>& subset, bool checkIfEligible);
    // The same from all items, whether or not it is due.
    Elements CollectImmediateRandomReward(const std::string& rewardConfigId);
    // Gives what one item holds, raised by the factors that count at this moment, without noting a
    // claim.
    Elements ClaimItemConfigId(const std::string& rewardItemConfigId);

    // By which weights are multiplied so that they make 1 together.
    static float WeightNormalizingFactor(const std::vector<RewardItemConfigData>& rewards);
    std::vector<RewardItemConfigData> RewardsList(const std::string& rewardConfigId) const {
        return rewardItemConfigModel->GetRewards(rewardConfigId);
    }
    std::vector<std::string> ItemIds(const std::string& rewardConfigId) const;
    void ResetState(const std::string& rewardConfigId) {
        rewardStateModel->ResetRewards(rewardConfigId);
    }

    // The social bonus counts for all rewards until the game ends, a watched video for the next
    // claim of one reward.
    void ActivateSocialFactor(const std::string&) { socialFactor = true; }
    void ActivateRVFactor(const std::string& rewardConfigId) { rvFactors[rewardConfigId] = true; }

private:
    Ref<RewardStateModel> rewardStateModel;
    Ref<RewardConfigModel> rewardConfigModel;
    Ref<RewardItemConfigModel> rewardItemConfigModel;
    Ref<ServerTime> serverTime;
    Ref<RestrictionVerifier> restrictionVerifier;
    Ref<CollectGameElementsSignal> collectGameElementsSignal;
    std::map<std::string, bool> rvFactors;
    bool socialFactor = false;
};

}  // namespace game
