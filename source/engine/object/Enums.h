#pragma once

#include <algorithm>
#include <array>
#include <cctype>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>

// Names of enum values as text, to the letter as in the code, without a table of their own.
namespace engine {

// The values that are looked at. An enum with others says so beside its declaration:
// template <> inline constexpr int engine::EnumLast<GameButtonID> = 900;
template <class E>
inline constexpr int EnumFirst = -1;
template <class E>
inline constexpr int EnumLast = 127;

namespace detail {

template <auto Value>
constexpr std::string_view ValueName() {
    std::string_view text = __PRETTY_FUNCTION__;
    // "... [with auto Value = ns::Type::Name; ...]"; a value without a name reads "(ns::Type)5".
    text.remove_prefix(text.find("Value = ") + 8);
    text = text.substr(0, text.find_first_of(";]"));
    if (text.front() == '(' || text.front() == '-' || (text.front() >= '0' && text.front() <= '9'))
        return {};
    const auto colon = text.rfind(':');
    return colon == std::string_view::npos ? text : text.substr(colon + 1);
}

template <class E, int... I>
constexpr auto NamesFrom(std::integer_sequence<int, I...>) {
    return std::array<std::string_view, sizeof...(I)>{
        ValueName<static_cast<E>(EnumFirst<E> + I)>()...};
}

template <class E>
inline constexpr auto Names =
    NamesFrom<E>(std::make_integer_sequence<int, EnumLast<E> - EnumFirst<E> + 1>());

}  // namespace detail

// The value's name; empty for a value that has none.
template <class E>
constexpr std::string_view EnumName(E value) {
    const auto index = static_cast<std::int64_t>(value) - EnumFirst<E>;
    if (index < 0 || index >= static_cast<std::int64_t>(detail::Names<E>.size())) return {};
    return detail::Names<E>[static_cast<std::size_t>(index)];
}

// The name, or the number where the value has no name.
template <class E>
std::string EnumText(E value) {
    const std::string_view name = EnumName(value);
    return name.empty() ? std::to_string(static_cast<std::int64_t>(value)) : std::string(name);
}

// The value of that exact name.
template <class E>
constexpr std::optional<E> ParseEnum(std::string_view name) {
    if (name.empty()) return std::nullopt;
    const auto& names = detail::Names<E>;
    const auto found = std::find(names.begin(), names.end(), name);
    if (found == names.end()) return std::nullopt;
    return static_cast<E>(EnumFirst<E> + static_cast<int>(found - names.begin()));
}

// Calls visit(value, name) for every named value, in the order of their numbers.
template <class E, class F>
void EachEnumValue(F&& visit) {
    for (std::size_t i = 0; i < detail::Names<E>.size(); ++i)
        if (!detail::Names<E>[i].empty())
            visit(static_cast<E>(EnumFirst<E> + static_cast<int>(i)), detail::Names<E>[i]);
}

}  // namespace engine
