#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "data/economy/EnumKey.h"
#include "engine/object/Fields.h"

namespace game {

// What a game element's key names: a currency, an item of the catalogue or a progress counter.
enum class GameElementType { Currency = 0, Item = 1, State = 2 };

// The framework's currencies; the names are their keys.
enum class CurrenciesType { energy = 0, hard = 1, soft = 2 };

// Amounts stop at the ends of their range: Saturate(std::int64_t{a} + b).
int Saturate(std::int64_t amount);

// The unit of all that a player can earn, spend or be required to have: a cost, a reward, a
// restriction, a balance, a counter.
struct GameElementData {
    static GameElementData CreateCurrency(const EnumKey& key, int value);
    static GameElementData CreateItem(const std::string& key, int value);
    static GameElementData CreateState(const std::string& key, int value);

    GameElementType type = GameElementType::Currency;
    std::string key;
    int value = 0;

    void Describe(Fields& fields);
    std::string ToString() const;

    // Whether both are of one kind, whatever their values are.
    bool operator==(const GameElementData& other) const {
        return type == other.type && key == other.key;
    }
    // Both refuse an element of another type or with a negative value, and the second also one that
    // is greater than this; that is logged, and nothing changes. The keys don't matter.
    GameElementData& operator+=(const GameElementData& other);
    GameElementData& operator-=(const GameElementData& other);

private:
    bool CanTake(const GameElementData& other) const;
};

// Merges elements into lists.
class GameElementListExtensions {
public:
    using List = std::vector<GameElementData>;

    // Add to the value of the entry of the same kind, or set it; without such an entry they append
    // one. Negative amounts are added as well.
    static void Increase(List& list, const GameElementData& amount);
    static void Set(List& list, const GameElementData& amount);
    // The place of the first entry with that key, of any type; -1 without one.
    static int GetIndex(const List& list, const GameElementData& element);
    static int GetIndex(const List& list, const std::string& key);
};

}  // namespace game
