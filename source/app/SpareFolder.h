#pragma once

#include <filesystem>
#include <optional>

namespace game {

// A folder among the temporary ones, for a game that can't write in the user's own. It holds what a
// child has made, so it goes when the program ends; what a killed one has left goes with the next.
class SpareFolder {
public:
    // None when that can't be had either.
    static std::optional<std::filesystem::path> Make();
};

}  // namespace game
