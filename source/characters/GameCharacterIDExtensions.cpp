#include "characters/GameCharacterIDExtensions.h"

namespace game {
namespace {

struct Row {
    const char* model;
    const char* body;
    const char* name;
};

const Row& RowOf(GameCharacterID id) {
    static constexpr Row none = {"player_templates", "", "none"};
    static constexpr Row bride = {"player_templates", "bridge_001", "Jack"};
    static constexpr Row groom = {"groom_templates", "", "Cooper"};
    static constexpr Row girl = {"flowergirl_templates", "", "Lucy"};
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
    return RowOf(id).name;
}

}  // namespace game
