/*
 * Finds the template and body names of a character in fixed rows. An id without a row of its own
 * gets the fallback, which shares its model with Bridge but has an empty body.
 */
#include "characters/GameCharacterIDExtensions.h"

namespace game {
namespace {

struct Row {
    const char* model;
    const char* body;
};

const Row& RowOf(GameCharacterID id) {
    // The rows are static because a reference to one is returned and must outlive the call.
    static constexpr Row none = {"player_templates", ""};
    static constexpr Row bride = {"player_templates", "bridge_001"};
    static constexpr Row groom = {"groom_templates", ""};
    static constexpr Row girl = {"flowergirl_templates", ""};
    switch (id) {
        case GameCharacterID::Bridge:
            return bride;
        case GameCharacterID::Bridgroom:
            return groom;
        case GameCharacterID::Flowergirl:
            return girl;
        default:
            return none;
    }
}

}  // namespace

std::string GameCharacterIDExtensions::GetTemplatesName(GameCharacterID id) {
    return RowOf(id).model;
}

std::string GameCharacterIDExtensions::GetBodyName(GameCharacterID id) {
    return RowOf(id).body;
}

std::string GameCharacterIDExtensions::GetCharterName(GameCharacterID id) {
    // None gets its text here and does not reach FNEnum.
    return id == GameCharacterID::None ? "none" : FNEnum::Get(id);
}

}  // namespace game
