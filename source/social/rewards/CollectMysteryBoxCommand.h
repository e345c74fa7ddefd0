#pragma once

#include "kernel/ioc/GameCommand.h"
#include "social/rewards/RewardService.h"

namespace game {

// With what came out of a box.
class MysteryBoxOpenedSignal : public Signal<MysteryBoxData> {};

// Opens a mystery box: an item that names a reward of that kind. One of the reward's items is drawn
// and given, and the box is gone.
class CollectMysteryBoxCommand : public GameCommand {
public:
    void Inject(Injector& injector) override;
    void Execute() override;

private:
    bool SetupAndValidateRewardData();

    ItemConfigData mysteryBoxItem;
    Ref<RewardService> rewardService;
    Ref<RewardConfigModel> rewardConfigModel;
    Ref<InventoryStateModel> inventoryStateModel;
    Ref<MysteryBoxOpenedSignal> mysteryBoxOpenedSignal;
    std::string _rewardConfigId;
    std::optional<RewardConfigData> _rewardConfigData;
};

}  // namespace game
