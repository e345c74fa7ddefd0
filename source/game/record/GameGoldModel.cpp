/*
 * Writes the gold state as one log line, its name followed by its JSON.
 */
#include "game/record/GameGoldModel.h"

#include "core/document/JsonText.h"

namespace game {

std::string GameGoldData::ToLogString() const {
    return "data_gold: " + ToJson(*this);
}

}  // namespace game
