#pragma once

#include <string>
#include <utility>
#include <vector>

#include "core/Namespace.h"

namespace game {

// Names with texts, in order.
using DravoTexts = std::vector<std::pair<std::string, std::string>>;

}  // namespace game
