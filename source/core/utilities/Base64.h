#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "core/Namespace.h"

namespace game {

class Base64 {
public:
    static std::string Encode(std::string_view bytes);
    // None for what is no such text.
    static std::optional<std::string> Decode(std::string_view text);
};

}  // namespace game
