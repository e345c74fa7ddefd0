#pragma once

#include "game/utilities/FNEnum.h"

namespace game {

// What the player decorates the venue with.
enum class VenueCategory {
    None = 0,
    a_Arches = 1,
    b_AislePetals = 2,
    c_AisleDecors = 3,
    d_Musics = 4,
};
template <>
inline constexpr auto EnumDescs<VenueCategory> = std::array{
    EnumDesc<VenueCategory>{VenueCategory::None, {"None"}},
    EnumDesc<VenueCategory>{VenueCategory::a_Arches, {"Arches"}},
    EnumDesc<VenueCategory>{VenueCategory::b_AislePetals, {"AislePetals"}},
    EnumDesc<VenueCategory>{VenueCategory::c_AisleDecors, {"AisleDecors"}},
    EnumDesc<VenueCategory>{VenueCategory::d_Musics, {"Musics"}},
};

// Its items count from 1. Names of a category that has none are empty, with a message.
class VenueCategoryExtensions {
public:
    static std::string GetName(VenueCategory category) { return FNEnum::Get(category); }
    static int Count(VenueCategory category);
    static bool IsDefaultSelect(VenueCategory category) {
        return category == VenueCategory::a_Arches;
    }
    static std::string ModelPerfabPrefix(VenueCategory category);
    static std::string ModelPerfabPath(VenueCategory category, int index);
    // What sparkles while that item appears.
    static std::string EffectPerfabPath(VenueCategory category, int index);
    // What hides it at first.
    static std::string MaskPerfabPath(VenueCategory category, int index);
    static std::string UISpritePrefix(VenueCategory category);
    static std::string UISpritePath(VenueCategory category, int index);
    // Of the object that its chosen item stands under.
    static std::string ParentTag(VenueCategory category);
};

struct VenueItemButtonData {
    VenueCategory category = VenueCategory::None;
    int index = 0;
};

}  // namespace game
