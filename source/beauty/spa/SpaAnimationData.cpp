#include "beauty/spa/SpaAnimationData.h"

#include "game/data/GameData.h"
#include "game/utilities/FNRandom.h"

namespace game {

AnimationPtr SpaAnimationData::GetNextAnimData() {
    const GameData& data = GameData::Instance();
    const AnimationPtr clips[] = {data.CA_Spa_Standby, data.CA_Face_Happysee, data.CA_Face_Hi,
                                  data.CA_Face_Look};
    return clips[FNRandom::Range(0, 4)];
}

AnimationPtr SpaAnimationData::GetTouchData(CharacterPart) {
    return GameData::Instance().CA_Spa_Standby;
}

}  // namespace game
