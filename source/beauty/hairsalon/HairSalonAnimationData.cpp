#include "beauty/hairsalon/HairSalonAnimationData.h"

#include "game/data/GameData.h"
#include "game/utilities/FNRandom.h"

namespace game {

AnimationPtr HairSalonAnimationData::GetNextAnimData() {
    const GameData& data = GameData::Instance();
    if (!_skip_pos && random_count <= 0) {
        random_count = 1;
        return data.CA_Salon_Zhaojingzi;
    }
    if (!_skip_pos) --random_count;
    return FNRandom::Bool() ? data.CA_Salon_Zhayanjing : data.CA_Salon_Smile;
}

}  // namespace game
