#pragma once

#include <string>
#include <string_view>

#include "core/Namespace.h"

namespace game {

// The text without what tells who the player is: names, mail addresses, pictures, ids and tokens
// read "***". It knows their keys in JSON texts (also in texts inside these), in addresses, and in
// what rows and documents say of themselves. Every line that may hold such a thing goes through it
// before it is cut or written.
std::string Masked(std::string_view text);

}  // namespace game
