#pragma once

#include <string>
#include <vector>

#include "game/data/GameData.h"

namespace game {

class GameRecordStateModel;

// What a player's role wears, in the form in which the game's record keeps it.
class FenuCharacterRecordData {
public:
    FenuCharacterRecordData() = default;
    // What is missing in the text, or no text, reads as nobody who wears nothing.
    explicit FenuCharacterRecordData(const std::string& json);
    FenuCharacterRecordData(std::string typeName, const std::vector<std::string>& items);

    // That of the game's record. A new one is saved at once.
    static FenuCharacterRecordData GetCharacterRecordData(const GameRecordStateModel& record);
    static void SetCharacterRecord(GameRecordStateModel& record, GameCharacterTypes pType,
                                   const std::vector<std::string>& pClothList);

    std::string ToJsonString() const;
    std::vector<std::string> GetRecordClothesList() const;
    // None for a name that no role has.
    GameCharacterTypes GetRecordCharacterType() const;

    std::string characterType;
    std::string clothesContentString;  // each item after a ";"
};

}  // namespace game
