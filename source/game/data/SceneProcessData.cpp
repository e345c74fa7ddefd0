/*
 * Counts the completions of each scene in the game's record, under a key made from the scene's
 * name.
 */
#include "game/data/SceneProcessData.h"

#include "game/record/GameRecordStateModel.h"
#include "game/utilities/GameServices.h"

namespace game {

std::string SceneCountData::GetKey(GameSceneID id) {
    return EnumText(id) + "_Finish_Status";
}

int SceneCountData::Get(GameSceneID id) {
    const auto record = FindGameService<GameRecordStateModel>();
    return record ? record->GetInt(GetKey(id)) : 0;
}

void SceneCountData::Add(GameSceneID id) {
    // Without a record nothing is counted, and Get gives 0.
    if (const auto record = FindGameService<GameRecordStateModel>())
        record->SetData(GetKey(id), record->GetInt(GetKey(id)) + 1);
}

}  // namespace game
