/*
 * Answers which colour an item of clothing shows in a slot of the colour bar, and which sprite
 * stands for a colour. A category word is turned into a table key, the item number picks a row and
 * the slot picks a code in it, which is cast straight to FNColorType. Words, items and slots
 * outside the table give None, which has a sprite name too, so the two lookups can be chained
 * without a check between them.
 */
#include "game/data/DressColors.h"

#include <array>
#include <map>
#include <vector>

namespace game {
namespace {

using Codes = std::array<int, 5>;

// The colour of each of an item's five slots; the first is always the item's own.
const std::map<std::string, std::vector<Codes>> mDressColorConfig = {
    {"dress_",
     {{0, 2, 6, 8, 5},
      {0, 6, 2, 3, 1},
      {0, 1, 2, 3, 6},
      {0, 6, 1, 3, 5},
      {0, 6, 2, 7, 8},
      {0, 5, 4, 7, 2},
      {0, 1, 5, 8, 6},
      {0, 1, 5, 3, 2},
      {0, 1, 6, 8, 7},
      {0, 1, 3, 6, 8},
      {0, 7, 5, 6, 8},
      {0, 3, 4, 5, 7}}},
    {"top_",
     {{0, 1, 5, 2, 6},
      {0, 5, 1, 2, 8},
      {0, 1, 5, 7, 2},
      {0, 7, 5, 2, 6},
      {0, 1, 3, 5, 6},
      {0, 1, 5, 2, 8},
      {0, 1, 3, 5, 7},
      {0, 6, 5, 7, 1}}},
    {"bottom_",
     {{0, 1, 4, 6, 7},
      {0, 1, 6, 5, 3},
      {0, 1, 2, 3, 8},
      {0, 2, 5, 4, 8},
      {0, 5, 1, 3, 8},
      {0, 6, 2, 3, 8},
      {0, 5, 7, 4, 2},
      {0, 1, 5, 6, 8}}},
    {"shoes_",
     {{0, 6, 7, 5, 3},
      {0, 1, 6, 2, 7},
      {0, 5, 3, 2, 4},
      {0, 6, 5, 2, 7},
      {0, 1, 5, 7, 4},
      {0, 5, 3, 4, 8},
      {0, 1, 6, 3, 8},
      {0, 1, 6, 5, 7},
      {0, 1, 2, 7, 8},
      {0, 6, 3, 7, 2},
      {0, 6, 5, 7, 8},
      {0, 6, 2, 7, 4}}},
    {"glass_",
     {{0, 2, 8, 4, 7},
      {0, 6, 8, 7, 4},
      {0, 1, 2, 7, 6},
      {0, 1, 5, 4, 2},
      {0, 6, 5, 3, 4},
      {0, 1, 6, 2, 7},
      {0, 5, 3, 4, 6},
      {0, 1, 2, 3, 4},
      {0, 6, 2, 3, 4},
      {0, 2, 3, 4, 5},
      {0, 1, 7, 6, 2},
      {0, 5, 3, 1, 2}}},
    {"choker_",
     {{0, 1, 2, 5, 6},
      {0, 6, 1, 2, 7},
      {0, 5, 2, 3, 4},
      {0, 1, 5, 6, 7},
      {0, 5, 2, 7, 4},
      {0, 6, 5, 3, 7},
      {0, 6, 8, 5, 7},
      {0, 2, 5, 7, 4},
      {0, 6, 2, 7, 8},
      {0, 5, 7, 2, 4},
      {0, 3, 5, 8, 2},
      {0, 6, 5, 7, 4}}},
    {"headdress_",
     {{0, 1, 5, 7, 2},
      {0, 1, 6, 2, 3},
      {0, 1, 5, 7, 2},
      {0, 6, 2, 7, 4},
      {0, 2, 6, 7, 4},
      {0, 1, 6, 5, 4},
      {0, 6, 5, 2, 8},
      {0, 1, 6, 5, 2},
      {0, 1, 6, 2, 3},
      {0, 5, 8, 1, 2},
      {0, 8, 6, 2, 5},
      {0, 4, 6, 5, 7}}},
};

// Three categories have rows under an older word.
std::string RowOf(const std::string& word) {
    if (word == "glasses") return "glass_";
    if (word == "necklace") return "choker_";
    if (word == "crown") return "headdress_";
    // The keys in the table end in an underscore, so "dress" becomes "dress_". A word without a
    // row simply isn't found later.
    return word + "_";
}

}  // namespace

// For "top", item 2 and slot 1, the second row of "top_" is {0, 5, 1, 2, 8}, and its code 5 is
// Purple.
FNColorType DressColors::Get(const std::string& categoryWord, int itemIndex, int slot) {
    const auto found = mDressColorConfig.find(RowOf(categoryWord));
    // Items count from 1 and slots from 0. The lower bounds have to be checked before the casts
    // below, which would turn a negative number into a huge index.
    if (found == mDressColorConfig.end() || itemIndex < 1 || slot < 0 || slot > 4)
        return FNColorType::None;
    const std::vector<Codes>& items = found->second;
    // Categories have different numbers of rows: item 9 exists for "dress_", but "top_" ends at 8.
    if (itemIndex > static_cast<int>(items.size())) return FNColorType::None;
    return static_cast<FNColorType>(
        items[static_cast<std::size_t>(itemIndex - 1)][static_cast<std::size_t>(slot)]);
}

std::string DressColors::GetSpriteName(FNColorType color) {
    // The order follows the values of FNColorType, so a new colour needs its name at the same
    // place.
    constexpr std::array<const char*, 9> Names = {"none",   "red",    "blue",  "green",   "yellow",
                                                  "purple", "powder", "young", "naturals"};
    const auto index = static_cast<std::size_t>(color);
    // A value outside the names, including a negative one that the cast made huge, falls back to
    // "none".
    return std::string("dressup_color_") + (index < Names.size() ? Names[index] : Names[0]);
}

}  // namespace game
