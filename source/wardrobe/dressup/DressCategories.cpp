/*
 * Answers questions about a category from fixed tables, without any state of its own. What a table
 * doesn't list gets a default: 4 colours, a rate of 0, the picture "null" or the general layout.
 * The counts of colours reach furthest, since both the item lists of DressData and the colour bar
 * are built on them.
 */
#include "wardrobe/dressup/DressCategories.h"

#include <map>
#include <utility>

namespace game {

using enum DressCategory;

// DressData::GetSortList lists an item once for each of these colours, and DressColorButton hides
// when its number is above the count. In GownDesign a Belt gives 5, a Top 1 and a Corsage 4.
int DressCategories::GetColorCount(DressType scene, DressCategory category) {
    switch (scene) {
        case DressType::GownDesign:
            if (category == Belt) return 5;
            return category == Top || category == Bottom || category == Sleeve ? 1 : 4;
        case DressType::Bridgeroom:
            return category == Body || category == Tie ? 1 : 4;
        case DressType::Bridge:
        case DressType::Flowergirl:
            if (category == Dress) return 5;
            return category == Jewelry || category == Bouquets ? 1 : 4;
    }
    return 4;
}

// Jewelry is not among them, so of the bride's categories only Gloves count as one.
bool DressCategories::IsAcessory(DressCategory category) {
    return category == Glasses || category == Necklace || category == Bracelet ||
           category == Earrings || category == Gloves;
}

float DressCategories::GetRate(DressCategory category) {
    switch (category) {
        case Dress:
            return 0.08f;
        case Top:
        case Bottom:
        case Shoes:
        case Stocking:
        case Swimwear:
            return 0.04f;
        default:
            return 0;
    }
}

std::string DressCategories::GetSpriteName_Normal(DressCategory category, DressType scene) {
    // The scene is part of the key because Shoes have a picture of their own for bride and groom.
    // Flowergirl and GownDesign have no entries, so every category there gives "null".
    static const std::map<std::pair<DressType, DressCategory>, const char*> names = {
        {{DressType::Bridge, Dress}, "bride_category/dressup_icon_girl_predesigned"},
        {{DressType::Bridge, PlayerDesign}, "bride_category/dressup_icon_girl_playerdesigned"},
        {{DressType::Bridge, Veil}, "bride_category/dressup_icon_girl_veil"},
        {{DressType::Bridge, Shoes}, "bride_category/dressup_icon_girl_shoes"},
        {{DressType::Bridge, Jewelry}, "bride_category/dressup_icon_girl_jewelry"},
        {{DressType::Bridge, Gloves}, "bride_category/dressup_icon_girl_glove"},
        {{DressType::Bridge, Bouquets}, "bride_category/dressup_icon_girl_bouquets"},
        {{DressType::Bridgeroom, Hair}, "bridgeroom_category/dressup_icon_boy_hairs"},
        {{DressType::Bridgeroom, Body}, "bridgeroom_category/dressup_icon_boy_skins"},
        {{DressType::Bridgeroom, Suit}, "bridgeroom_category/dressup_icon_boy_suits"},
        {{DressType::Bridgeroom, Tie}, "bridgeroom_category/dressup_icon_boy_tie"},
        {{DressType::Bridgeroom, Shoes}, "bridgeroom_category/dressup_icon_boy_shoses"},
    };
    const auto found = names.find({scene, category});
    return found == names.end() ? "null" : found->second;
}

std::string DressCategories::GetSpriteName_Selected(DressCategory category, DressType scene) {
    const std::string name = GetSpriteName_Normal(category, scene);
    // "null" is passed on without the suffix, so that callers can still recognise it. A bride's
    // Veil gives "bride_category/dressup_icon_girl_veil_xz".
    return name == "null" ? name : name + "_xz";
}

GridInfo DressCategories::GetGridInfo(DressCategory category) {
    // Shared by every entry and by the default below.
    constexpr float Width = 174;
    static const std::map<DressCategory, GridInfo> lists = {
        {Dress, {{0, 0, 10, 10}, {Width, 150}, {0, 20}}},
        {Shoes, {{0, 0, 10, 10}, {Width, 172}, {0, -10}}},
        {Gloves, {{0, 0, 20, 20}, {Width, 160}, {0, 0}}},
        {Hair, {{0, 0, 20, 20}, {Width, 165}, {0, 0}}},
        {Jewelry, {{0, 0, 10, 10}, {Width, 165}, {0, 0}}},
        {Veil, {{0, 0, 20, 20}, {Width, 190}, {0, 20}}},
        {Tie, {{0, 0, 20, 20}, {Width, 162}, {0, 0}}},
        {Bouquets, {{0, 0, 20, 20}, {Width, 162}, {0, 0}}},
        {Suit, {{0, 0, 25, 30}, {Width, 188}, {0, 20}}},
        {Body, {{0, 0, 30, 30}, {Width, 170}, {0, 0}}},
    };
    // The scene plays no part here: Shoes look the same for bride and groom. Top, for one, has no
    // entry and gets the default.
    const auto found = lists.find(category);
    return found == lists.end() ? GridInfo{{0, 0, 25, 0}, {Width, 172}, {0, 0}} : found->second;
}

}  // namespace game
