/*
 * Builds the names for pictures and records, and keeps the choices both in a map and in the game's
 * record. Reading a choice prefers the record and writes the result back to both, because the
 * selection marks are drawn from the map alone.
 */
#include "wardrobe/facemorph/FaceMorphType.h"

#include <map>

#include "game/data/GameData.h"
#include "game/record/GameRecordStateModel.h"

namespace game {
namespace {

constexpr int DefaultOption = 3;

std::map<FaceMorphType, int>& Choices() {
    static std::map<FaceMorphType, int> choices;
    return choices;
}

}  // namespace

std::string MorphTypeExtensions::CategorySpritePath(FaceMorphType type, bool selected) {
    return fmt::format("facemorph_icon_{}{}", FNEnum::Get(type), selected ? "_xz" : "");
}

// The option is padded to three digits, so option 3 ends the name with 003.
std::string MorphTypeExtensions::ItemSpritePath(FaceMorphType type, int option) {
    return fmt::format("facemorph_{}_{:03}", FNEnum::Get(type), option);
}

// The prefix is put in capitals as well. Stored choices are found by this key, so changing its
// form would lose them.
std::string MorphTypeExtensions::CategoryRecordKey(FaceMorphType type) {
    std::string key = "FaceMorphType_" + FNEnum::Get(type);
    for (char& letter : key)
        if (letter >= 'a' && letter <= 'z') letter = static_cast<char>(letter - 'a' + 'A');
    return key;
}

void MorphTypeExtensions::SetCategoryRecord(FaceMorphType type, int option) {
    Choices()[type] = option;
    if (const auto& record = GameData::Instance().recordStateModel)
        record->SetData(CategoryRecordKey(type), option);
}

int MorphTypeExtensions::GetCategoryRecord(FaceMorphType type) {
    // A sync may have brought another choice since, or another player's.
    const auto& record = GameData::Instance().recordStateModel;
    int option = record ? record->GetInt(CategoryRecordKey(type)) : Choices()[type];
    // 0 means that nothing was chosen; the map also yields 0 for a missing entry.
    if (option == 0) option = DefaultOption;
    SetCategoryRecord(type, option);
    return option;
}

// Looks without adding an entry, and says no for a category whose choice hasn't been read or set
// yet.
bool MorphTypeExtensions::GetItemSelectStatus(FaceMorphType type, int option) {
    const auto found = Choices().find(type);
    return found != Choices().end() && found->second == option;
}

// Clears the memory only; the record keeps its values.
void MorphTypeExtensions::Reset() {
    Choices().clear();
}

}  // namespace game
