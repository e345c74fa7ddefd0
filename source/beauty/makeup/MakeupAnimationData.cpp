#include "beauty/makeup/MakeupAnimationData.h"

#include "game/data/GameData.h"
#include "game/utilities/FNRandom.h"

namespace game {

AnimationPtr MakeupAnimationData::GetNextAnimData() {
    const GameData& data = GameData::Instance();
    if (_skip_pos || random_count > 0) {
        --random_count;
        return data.CA_Makeup_face_standby;
    }
    random_count = FNRandom::Range(1, 3);
    const AnimationPtr poses[] = {data.CA_Makeup_face_hi, data.CA_Makeup_face_look,
                                  data.CA_Makeup_face_happysee};
    return poses[FNRandom::Range(0, static_cast<int>(std::size(poses)))];
}

}  // namespace game
