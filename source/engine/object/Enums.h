#pragma once

#include <algorithm>
#include <array>
#include <charconv>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>

// Names of enum values as text, to the letter as in the code, without a table of their own.
namespace engine {

// The values that are looked at, from the first to the last of each range. An enum with others says
// so beside its declaration:
// template <> inline constexpr auto engine::EnumRanges<GameItemID> =
//     std::array{engine::EnumRange{0, 0}, engine::EnumRange{301, 305}};
struct EnumRange {
    int first, last;
};
template <class E>
inline constexpr auto EnumRanges = std::array{EnumRange{-1, 127}};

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

template <class E>
constexpr std::size_t CountValues() {
    std::size_t count = 0;
    for (const EnumRange& range : EnumRanges<E>)
        count += static_cast<std::size_t>(range.last - range.first + 1);
    return count;
}

// All numbers that are looked at, in order.
template <class E>
inline constexpr auto Numbers = [] {
    std::array<int, CountValues<E>()> numbers{};
    std::size_t next = 0;
    for (const EnumRange& range : EnumRanges<E>)
        for (int number = range.first; number <= range.last; ++number) numbers[next++] = number;
    return numbers;
}();

template <class E, std::size_t... I>
constexpr auto NamesFrom(std::index_sequence<I...>) {
    return std::array<std::string_view, sizeof...(I)>{
        ValueName<static_cast<E>(Numbers<E>[I])>()...};
}

template <class E>
inline constexpr auto Names = NamesFrom<E>(std::make_index_sequence<CountValues<E>()>());

}  // namespace detail

// The value's name; empty for a value that has none.
template <class E>
constexpr std::string_view EnumName(E value) {
    const auto number = static_cast<std::int64_t>(value);
    std::size_t before = 0;
    for (const EnumRange& range : EnumRanges<E>) {
        if (number >= range.first && number <= range.last)
            return detail::Names<E>[before + static_cast<std::size_t>(number - range.first)];
        before += static_cast<std::size_t>(range.last - range.first + 1);
    }
    return {};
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
    return static_cast<E>(detail::Numbers<E>[static_cast<std::size_t>(found - names.begin())]);
}

// Reads what EnumText writes.
template <class E>
std::optional<E> ParseEnumText(std::string_view text) {
    if (const auto named = ParseEnum<E>(text)) return named;
    std::underlying_type_t<E> number{};
    const char* end = text.data() + text.size();
    const auto [rest, problem] = std::from_chars(text.data(), end, number);
    if (problem != std::errc() || rest != end || text.empty()) return std::nullopt;
    return static_cast<E>(number);
}

// Calls visit(value, name) for every named value, in the order of their numbers.
template <class E, class F>
void EachEnumValue(F&& visit) {
    for (std::size_t i = 0; i < detail::Names<E>.size(); ++i)
        if (!detail::Names<E>[i].empty())
            visit(static_cast<E>(detail::Numbers<E>[i]), detail::Names<E>[i]);
}

}  // namespace engine
