/*
 * Describes a piece of clothing by catalogue, category, item and colour, and derives from these
 * the resource paths, icon names and text form used elsewhere. The words in the paths come from
 * two tables indexed by the enums' values, while the text form uses the enums' own names. Parse
 * reads what ToString writes, so the two have to change together. Numbers in resource names are
 * padded to three digits, and item 0 gets a special name where an icon or item name is asked for.
 */
#include "game/data/FNDressItemData.h"

#include <fmt/format.h>

#include <array>

#include "core/document/NumberText.h"
#include "engine/object/Enums.h"
#include "game/utilities/FNTool.h"

namespace game {
namespace {

constexpr std::array<const char*, 4> TypeWords = {"bridge", "bridegroom", "flowergirl",
                                                  "gowndesign"};
// Indexed by the value of DressCategory, so the order is fixed. Some words differ from the enum's
// names: Stocking is "stockings" and Acessory is "acessories".
constexpr std::array<const char*, 26> CategoryWords = {
    "none",       "dress",    "top",      "bottom",   "shoes",       "stockings", "glasses",
    "necklace",   "swimwear", "bracelet", "earrings", "gloves",      "belt",      "tattoo",
    "acessories", "hair",     "crown",    "jewelry",  "sleeve",      "veil",      "tie",
    "suit",       "body",     "corsage",  "bouquets", "playerdesign"};

// Always returns at least one part, and keeps empty ones: "a||b" gives "a", "" and "b". The parts
// are views into the text and mustn't outlive it.
std::vector<std::string_view> Split(std::string_view text, char separator) {
    std::vector<std::string_view> parts;
    while (true) {
        const std::size_t place = text.find(separator);
        parts.push_back(text.substr(0, place));
        if (place == std::string_view::npos) return parts;
        text.remove_prefix(place + 1);
    }
}

}  // namespace

std::string DressCategoryTypeExtensions::GetWord(DressType type) {
    // A value outside the enum makes at() throw instead of reading past the table.
    return TypeWords.at(static_cast<std::size_t>(type));
}

std::string DressCategoryTypeExtensions::GetWord(DressCategory category) {
    return CategoryWords.at(static_cast<std::size_t>(category));
}

std::vector<DressCategory> DressCategoryTypeExtensions::GetSlotList(DressCategory category) {
    using enum DressCategory;
    // The lists aren't symmetrical. A dress takes off a belt, sleeves or a corsage, but those fall
    // to the default and replace only their own kind, so they can be put on over a dress.
    switch (category) {
        case Dress:
            return {Dress, Top, Bottom, Corsage, Belt, Sleeve, Swimwear};
        case Top:
            return {Top, Dress, Swimwear};
        case Bottom:
            return {Bottom, Dress, Swimwear};
        case Stocking:
            return {Stocking, Swimwear};
        case Swimwear:
            return {Swimwear, Dress, Top, Bottom, Stocking};
        default:
            return {category};
    }
}

bool FNDressItemData::Parse(const std::string& text, FNDressItemData& item) {
    const auto fields = Split(text, '|');
    if (fields.size() < 4) return false;
    const auto scene = ParseEnum<DressType>(fields[0]);
    const auto category = ParseEnum<DressCategory>(fields[1]);
    const auto color = ParseInt(fields[2]);
    const auto number = ParseInt(fields[3]);
    // The item is written only after all four fields have been read, which keeps it unchanged on
    // failure.
    if (!scene || !category || !color || !number) return false;
    // The text has the colour before the item, the constructor the item before the colour, hence
    // the swapped order.
    item = FNDressItemData(*scene, *category, *number, *color);
    // Only hair reads a dye, from the fifth field. Other categories keep the default colour of the
    // item just built, made opaque.
    item.hairColor = *category == DressCategory::Hair
                         ? FNTool::StringToColor(fields.size() > 4 ? fields[4] : "")
                         : item.hairColor.WithAlpha(1);
    return true;
}

void FNDressItemData::Init(DressCategory newCategory, int newItem, int newColor) {
    category = newCategory;
    itemIndex = newItem;
    colorIndex = newColor;
}

std::string FNDressItemData::GetTemplatesPath() const {
    using Words = DressCategoryTypeExtensions;
    // Item 5 in colour 2 of the bridge's dresses gives "bridge/dress/bridge_dress_005_color_002".
    return fmt::format("{0}/{1}/{0}_{1}_{2:03}_color_{3:03}", Words::GetWord(scene),
                       Words::GetWord(category), itemIndex, colorIndex);
}

std::string FNDressItemData::GetTemplatesPath(int texIndex, int color) const {
    using Words = DressCategoryTypeExtensions;
    // Here texIndex stands where the other form has the item's colour, and the colour follows as a
    // third number; colorIndex isn't used.
    return fmt::format("{0}/{1}/{0}_{1}_{2:03}_color_{3:03}_{4:03}", Words::GetWord(scene),
                       Words::GetWord(category), itemIndex, texIndex, color);
}

std::string FNDressItemData::GetDressIconPath() const {
    using Words = DressCategoryTypeExtensions;
    if (itemIndex == 0) return "dressup_uiatlas_none";
    return fmt::format("UI/{0}/{1}/DUICON_{0}_{1}_{2:03}_color_{3:03}", Words::GetWord(scene),
                       Words::GetWord(category), itemIndex, colorIndex);
}

std::string FNDressItemData::GetDressItemName() const {
    using Words = DressCategoryTypeExtensions;
    if (itemIndex == 0) return Words::GetWord(category) + "_none";
    return fmt::format("{0}_{1}_{2:03}_color_{3:03}", Words::GetWord(scene),
                       Words::GetWord(category), itemIndex, colorIndex);
}

std::string FNDressItemData::GetFlurryKey() const {
    return fmt::format("{}|{}|{}|{}", EnumName(scene), EnumName(category), colorIndex, itemIndex);
}

std::string FNDressItemData::ToString() const {
    // The closing bar stays for each category, so a text without a dye ends in an empty fifth
    // field.
    std::string text = GetFlurryKey() + "|";
    if (category == DressCategory::Hair)
        text += fmt::format("RGBA({:.3f}, {:.3f}, {:.3f}, {:.3f})", hairColor.r, hairColor.g,
                            hairColor.b, hairColor.a);
    return text;
}

// True for dress 3 against dress 4 of one catalogue, or the same dress in another colour. An
// identical item gives false, and so does one of another category or catalogue.
bool FNDressItemData::IsDiffType(const FNDressItemData& other) const {
    return scene == other.scene && category == other.category &&
           (itemIndex != other.itemIndex || colorIndex != other.colorIndex);
}

}  // namespace game
