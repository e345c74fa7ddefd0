/*
 * Numbers the asset categories in blocks, one block for each area, and tells the engine's enum
 * support which numbers are in use. The first name of a block sets its start and the following
 * ones count up from there, so a name inserted in the middle shifts those after it. The ranges at
 * the end repeat the block limits and have to change together with the names.
 */
#pragma once

#include <array>

#include "core/Namespace.h"
#include "engine/object/Enums.h"

namespace game {

// The categories of the catalogue's assets, by area; rows name them in text.
enum class AssetCategoryType {
    None = 0,
    Basic_Body = 1,
    Basic_Head = 2,

    Dressup_Dress = 110,
    Dressup_Hair,
    Dressup_Bottoms,
    Dressup_Shoes,
    Dressup_Socks,
    Dressup_Tops,
    Dressup_Earring,
    Dressup_Glasses,
    Dressup_Necklace,
    Dressup_Gloves,

    // Same order of slots as in Dressup, 20 higher: Dressup_Shoes is 113, Haute_Shoes 133.
    Haute_Dress = 130,
    Haute_Hair,
    Haute_Bottoms,
    Haute_Shoes,
    Haute_Socks,
    Haute_Tops,
    Haute_Earring,
    Haute_Glasses,
    Haute_Necklace,
    Haute_Gloves,

    Mall_Dress = 150,
    Mall_Hair,
    Mall_Bottoms,
    Mall_Shoes,
    Mall_Socks,
    Mall_Tops,
    Mall_Earring,
    Mall_Glasses,
    Mall_Necklace,
    Mall_Gloves,

    Makeup_Eyebrow = 210,
    Makeup_Eyecolor,
    Makeup_Eyelash,
    Makeup_Eyeline,
    Makeup_EyeShadow,
    Makeup_Lipstick,
    Makeup_Lipgloss,
    Makeup_Cheek,
    Makeup_Painting,

    Photo_BgTxture = 310,
    Photo_AlbumImage,

    Spa_Cleanser = 410,
    Spa_Mask,
    Spa_Pimple,
    Spa_Nosestrip,
    Spa_Steam,
    Spa_Pouch,
    Spa_Concealer,
    Spa_Perfume,
    Spa_Towel = Spa_Perfume,  // one number, so values of both go by the first name
    // Counting goes on from the shared 417, so this is 418, the end of the last range.
    Spa_PimpleSwab,
};

}  // namespace game

// Both ends are included: Dressup_Gloves is 119 and closes {110, 119}. One more name after it
// would be 120 and need a wider range.
template <>
inline constexpr auto engine::EnumRanges<game::AssetCategoryType> = std::array{
    engine::EnumRange{0, 2},     engine::EnumRange{110, 119}, engine::EnumRange{130, 139},
    engine::EnumRange{150, 159}, engine::EnumRange{210, 218}, engine::EnumRange{310, 311},
    engine::EnumRange{410, 418}};
