/*
 * Gives the upload level its configuration tables and the sync service, once GameView has its own,
 * so that UploadConfigModel can send their rows.
 */
#include "online/sync/UploadConfig.h"

#include "engine/ioc/Injector.h"

namespace game {

void UploadConfig::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(itemConfigModel);
    injector(achievementsConfigModel);
    injector(leaderboardConfigModel);
    injector(generalParametersConfigModel);
    injector(categoryConfigModel);
    injector(textConfigModel);
    injector(rankConfigModel);
    injector(modelSyncService);
}

}  // namespace game
