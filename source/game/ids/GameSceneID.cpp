/*
 * Translates between scene IDs, level names and analytics names by searching one constant table.
 * Unknown input gives the text "null" or GameSceneID::None, not an error.
 */
#include "game/ids/GameSceneID.h"

namespace game {
namespace {

// A row without a third value gets the text "null" as its analytics name, not a null pointer, so
// it can be turned into a std::string.
struct Row {
    GameSceneID id;
    const char* level;
    const char* analytics = "null";
};

// By ascending number: the first level of a name is the one that is found.
constexpr Row Rows[] = {
    {GameSceneID::Map, "Map", "Map"},
    {GameSceneID::Dress, "Dress"},
    {GameSceneID::Spa, "Spa", "spa"},
    {GameSceneID::CoverPage, "CoverPage", "Cover"},
    {GameSceneID::Clinic, "Clinic"},
    {GameSceneID::Singroom, "Sing"},
    {GameSceneID::Feed, "Feed"},
    {GameSceneID::HomePlay, "HomePlay"},
    {GameSceneID::Party, "Party"},
    {GameSceneID::CoverShoot, "CoverShoot", "cover_shoot"},
    {GameSceneID::MakeUp, "MakeUp", "make_up"},
    {GameSceneID::HairSalon, "HairSalon", "hair_salon"},
    {GameSceneID::PersonalShopper, "PersonalShopper"},
    {GameSceneID::Dress_Summer, "Dress_Summer"},
    {GameSceneID::Dress_Leisure_A, "Dress_Leisure_A"},
    {GameSceneID::Dress_Leisure_B, "Dress_Leisure_B"},
    {GameSceneID::Dress_Nightclub, "Dress_Nightclub"},
    {GameSceneID::Dress_Designer, "Dress_Designer"},
    {GameSceneID::Dress_Sports, "Dress_Sports"},
    {GameSceneID::WeddingCeremony, "WeddingCeremony", "wedding_ceremony"},
    {GameSceneID::GownDesign, "GownDesign", "gown_design"},
    {GameSceneID::Cakedesign, "CakeDesign", "cake_design"},
    {GameSceneID::Dress_Groom, "Dress_Bridegroom", "groom_dressup"},
    {GameSceneID::Dress_Bride, "Dress_Bride", "dress_up"},
    {GameSceneID::FaceMorph, "FaceMorph", "home"},
};

// Returns null for an ID without a row, such as Bedroom, Photo or Dress_Default. The rows are
// constants, so the pointer stays valid.
const Row* Find(GameSceneID id) {
    for (const Row& row : Rows)
        if (row.id == id) return &row;
    return nullptr;
}

}  // namespace

std::string GameSceneIDExtensions::GetSceneName(GameSceneID id) {
    const Row* row = Find(id);
    return row ? row->level : "null";
}

std::string GameSceneIDExtensions::GetFlurrySceneName(GameSceneID id) {
    const Row* row = Find(id);
    return row ? row->analytics : "null";
}

// The comparison is exact, including case, and level names can differ from enumerators:
// "CakeDesign" gives Cakedesign, and "Dress_Bridegroom" gives Dress_Groom. The "null" from
// GetSceneName leads back to None.
GameSceneID GameSceneIDExtensions::GetSceneID(const std::string& levelName) {
    for (const Row& row : Rows)
        if (levelName == row.level) return row.id;
    return GameSceneID::None;
}

}  // namespace game
