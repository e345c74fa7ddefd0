#pragma once

#include <fmt/format.h>

#include <string>
#include <string_view>
#include <type_traits>

#include "core/Namespace.h"
#include "engine/object/Enums.h"

namespace game {

// A value as log text: a text itself, a number, the name of an enum value, or what the object says
// of itself. What is missing gives an empty text.
template <class T>
std::string TextOf(const T& value) {
    if constexpr (std::is_same_v<T, bool>)
        return value ? "True" : "False";
    else if constexpr (std::is_convertible_v<const T&, std::string_view>)
        return std::string(std::string_view(value));
    else if constexpr (std::is_enum_v<T>)
        return EnumText(value);
    else if constexpr (std::is_arithmetic_v<T>)
        return fmt::format("{}", value);
    else if constexpr (requires { value.ToString(); })
        return value.ToString();
    else if constexpr (requires { value.ToLogString(); })
        return value.ToLogString();
    else
        return value ? TextOf(*value) : std::string();
}

}  // namespace game
