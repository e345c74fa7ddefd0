#pragma once

#include <string>
#include <utility>
#include <vector>

#include "game/data/GameData.h"

namespace game {

// What every character wears, in the order in which they were dressed, and its form in the game's
// record.
class DressSave {
public:
    using Items = std::vector<FNDressItemData>;

    // Null for a character that has no outfit.
    Items* Find(GameCharacterID id);
    void Set(GameCharacterID id, Items items);
    bool IsEmpty() const { return m_outfits.empty(); }

    // Adds the outfits of the text. What can't be read is left out with a message; the rest counts.
    void Read(const std::string& json);
    std::string Write() const;

private:
    std::vector<std::pair<GameCharacterID, Items>> m_outfits;
};

}  // namespace game
