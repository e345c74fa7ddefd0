/*
 * Turns a category and an item index into resource names, all from one table. Find picks the row;
 * Prefix reads one of its columns and logs an error if the row or the text is missing, while
 * effect, mask and parent tag come back empty without a message.
 */
#include "wedding/ceremony/VenueCategory.h"

namespace game {
namespace {

struct Row {
    VenueCategory category;
    int count;
    const char *model, *effect, *mask, *sprite, *parent;
};
// An empty text means that the category has no such resource. Effect and mask are format patterns,
// and one without a placeholder ignores the index.
constexpr Row Rows[] = {
    {VenueCategory::a_Arches, 7, "Venue/archway", "effect/men{:02}", "effect/mask_archway_{:03}",
     "wedding_venue_tools_arches", "wedding_venue_arches"},
    {VenueCategory::b_AislePetals, 6, "Venue/carpet", "effect/tantexiao", "effect/mask_carpet",
     "wedding_venue_tools_aislepetals", "wedding_venue_aislepetals"},
    {VenueCategory::c_AisleDecors, 6, "Venue/ornament", "effect/zhutexiao", "effect/mask_ornament",
     "wedding_venue_tools_aisledecors", "wedding_venue_aisledecors"},
    {VenueCategory::d_Musics, 4, "", "", "", "wedding_venue_tools_musics", ""},
};

const Row* Find(VenueCategory category) {
    for (const Row& row : Rows)
        if (row.category == category) return &row;
    return nullptr;
}

// The member pointer names the column, so model and sprite share the lookup and the message.
std::string Prefix(VenueCategory category, const char* Row::*prefix) {
    const Row* row = Find(category);
    if (row && *(row->*prefix)) return row->*prefix;
    Console::Error(fmt::format("can't switch {}", EnumText(category)));
    return {};
}

}  // namespace

int VenueCategoryExtensions::Count(VenueCategory category) {
    const Row* row = Find(category);
    // A category without a row, such as None, has no items.
    return row ? row->count : 0;
}

std::string VenueCategoryExtensions::ModelPerfabPrefix(VenueCategory category) {
    return Prefix(category, &Row::model);
}

std::string VenueCategoryExtensions::ModelPerfabPath(VenueCategory category, int index) {
    const std::string prefix = ModelPerfabPrefix(category);
    // Arch 3 gives "Venue/archway_003".
    return prefix.empty() ? "" : fmt::format("{}_{:03}", prefix, index);
}

std::string VenueCategoryExtensions::EffectPerfabPath(VenueCategory category, int index) {
    const Row* row = Find(category);
    // Arch 3 gives "effect/men03", while every carpet gives "effect/tantexiao".
    return row ? fmt::format(fmt::runtime(row->effect), index) : "";
}

std::string VenueCategoryExtensions::MaskPerfabPath(VenueCategory category, int index) {
    const Row* row = Find(category);
    return row ? fmt::format(fmt::runtime(row->mask), index) : "";
}

std::string VenueCategoryExtensions::UISpritePrefix(VenueCategory category) {
    return Prefix(category, &Row::sprite);
}

std::string VenueCategoryExtensions::UISpritePath(VenueCategory category, int index) {
    const std::string prefix = UISpritePrefix(category);
    // No underscore is added here: arch 3 gives "wedding_venue_tools_arches003".
    return prefix.empty() ? "" : fmt::format("{}{:03}", prefix, index);
}

std::string VenueCategoryExtensions::ParentTag(VenueCategory category) {
    const Row* row = Find(category);
    return row ? row->parent : "";
}

}  // namespace game
