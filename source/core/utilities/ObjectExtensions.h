#pragma once

#include <optional>
#include <type_traits>

#include "core/Namespace.h"

namespace game {

class ObjectExtensions {
public:
    // True for integers and floating numbers, also in an optional; not for truth values, characters
    // and whatever else.
    template <class T>
    static constexpr bool IsNumber(const T&) {
        return std::is_arithmetic_v<T> && !std::is_same_v<T, bool> && !std::is_same_v<T, char> &&
               !std::is_same_v<T, wchar_t> && !std::is_same_v<T, char8_t> &&
               !std::is_same_v<T, char16_t> && !std::is_same_v<T, char32_t>;
    }
    template <class T>
    static constexpr bool IsNumber(const std::optional<T>& value) {
        return value && IsNumber(*value);
    }
};

}  // namespace game
