/*
 * Spends one mystery box from the inventory on a random draw. The box's item names the reward by
 * its itemTypeKey; RewardService draws, hands out and notes the claim, and the result goes out in
 * a signal. The checks come first, so a wrong item ends the command with an error in the log,
 * without a draw or a signal.
 */
#include "social/rewards/CollectMysteryBoxCommand.h"

#include "engine/ioc/Injector.h"

namespace game {

void CollectMysteryBoxCommand::Inject(Injector& injector) {
    GameCommand::Inject(injector);
    injector(mysteryBoxItem);
    injector(rewardService);
    injector(rewardConfigModel);
    injector(inventoryStateModel);
    injector(mysteryBoxOpenedSignal);
}

void CollectMysteryBoxCommand::Execute() {
    Log("Execute");
    if (!SetupAndValidateRewardData()) return;
    const RewardData drawn = rewardService->CollectRandomReward(
        _rewardConfigId, rewardService->ItemIds(_rewardConfigId), true);
    // A box that gave nothing, because it isn't due yet, stays closed.
    if (!drawn.rewardItemId.empty()) inventoryStateModel->DecreaseQuantity(mysteryBoxItem.id, 1);
    // Goes out even if the draw gave nothing; both parts are empty then.
    mysteryBoxOpenedSignal->Dispatch({drawn.rewards, drawn.rewardItemId});
}

// The order of the branches matters: the lookup must be tested before rewardType is read through
// it.
bool CollectMysteryBoxCommand::SetupAndValidateRewardData() {
    _rewardConfigId = mysteryBoxItem.itemTypeKey;
    _rewardConfigData = rewardConfigModel->GetById(_rewardConfigId);
    if (mysteryBoxItem.itemType != ItemType::Reward)
        logger->LogError(
            Tag(), "CollectMysteryBox - input item is not of reward type : " + mysteryBoxItem.id);
    else if (!_rewardConfigData)
        logger->LogError(Tag(), "Cannot find reward with id : " + _rewardConfigId);
    else if (_rewardConfigData->rewardType != RewardType::MysteryBox)
        logger->LogError(Tag(),
                         "Attempted to collect mystery box using a reward of a different "
                         "type. Reward Id: " +
                             _rewardConfigId);
    else
        return true;
    return false;
}

}  // namespace game
