/*
 * Fades the drops that belong to a spot, and ignores numbers outside the range and places left
 * empty.
 */
#include "beauty/hairsalon/HairSalonDyeWaterHideControl.h"

#include <fmt/format.h>

#include "engine/tween/Tween.h"

namespace game {

void HairSalonDyeWaterHideControl::Describe(Fields& fields) {
    Component::Describe(fields);
    // The fields are called s16 to s25: spot 1 is s16, and spot 3 is s18.
    for (std::size_t i = 0; i < dic.size(); ++i) fields(fmt::format("s{}", 16 + i), dic[i]);
}

void HairSalonDyeWaterHideControl::hideByIndex(int index) {
    if (index < 1 || index > static_cast<int>(dic.size())) return;
    if (const auto& drops = dic[static_cast<std::size_t>(index - 1)])
        Tweens::Color(drops->GetObject(), Color(1, 1, 1, 0), 1);
}

}  // namespace game
