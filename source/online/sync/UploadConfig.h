#pragma once

#include <memory>
#include <utility>

#include "data/economy/CategoryConfigModel.h"
#include "data/economy/ItemConfigModel.h"
#include "data/economy/RankConfigModel.h"
#include "data/models/GeneralParameterConfigModel.h"
#include "data/models/TextConfigModel.h"
#include "online/AchievementsConfigModel.h"
#include "online/LeaderboardConfigModel.h"
#include "online/sync/ModelSyncService.h"
#include "presentation/views/GameView.h"

namespace game {

// For the developers' upload level: sends configuration tables to the game server. A tool adds the
// calls that it wants: upload->UploadConfigModel(*upload->itemConfigModel).
class UploadConfig : public GameView {
public:
    void Inject(Injector& injector) override;

    // All rows of the table at once, none waiting for another.
    template <class T>
    void UploadConfigModel(const ConfigModel<T>& model) {
        for (T& row : model.GetAllConfigs())
            StartRoutine(modelSyncService->UploadConfig(std::make_shared<T>(std::move(row))));
    }

    Ref<ItemConfigModel> itemConfigModel;
    Ref<AchievementsConfigModel> achievementsConfigModel;
    Ref<LeaderboardConfigModel> leaderboardConfigModel;
    Ref<GeneralParameterConfigModel> generalParametersConfigModel;
    Ref<CategoryConfigModel> categoryConfigModel;
    Ref<TextConfigModel> textConfigModel;
    Ref<RankConfigModel> rankConfigModel;

private:
    Ref<ModelSyncService> modelSyncService;
};

}  // namespace game
