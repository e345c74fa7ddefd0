#pragma once

#include <array>
#include <bit>
#include <compare>
#include <cstddef>
#include <cstdint>
#include <functional>
#include <span>
#include <string>
#include <tuple>
#include <type_traits>
#include <utility>

#include "core/utilities/TextOf.h"

namespace game {

template <class... T>
class Tuple;

namespace detail {
template <class T>
inline constexpr bool IsTuple = false;
template <class... T>
inline constexpr bool IsTuple<Tuple<T...>> = true;

// Mixes the items' hashes two by two.
constexpr std::int32_t MixHashes(std::span<const std::int32_t> hashes) {
    if (hashes.size() == 1) return hashes[0];
    const std::size_t half = std::bit_floor(hashes.size() - 1);
    const auto first = static_cast<std::uint32_t>(MixHashes(hashes.first(half)));
    const auto second = static_cast<std::uint32_t>(MixHashes(hashes.subspan(half)));
    return static_cast<std::int32_t>(first * 33 ^ second);
}
}  // namespace detail

// One to eight values that belong together and don't change. They are compared, ordered and hashed
// item by item. The eighth is the rest, a tuple itself. An item that may be missing is an optional.
template <class... T>
class Tuple {
    using Items = std::tuple<T...>;
    static constexpr std::size_t Size = sizeof...(T);
    static_assert(Size >= 1 && Size <= 8);

public:
    explicit Tuple(T... items) : m_items(std::move(items)...) {
        if constexpr (Size == 8)
            static_assert(detail::IsTuple<std::tuple_element_t<7, Items>>,
                          "The last element of an eight element tuple must be a Tuple.");
    }

    const auto& Item1() const { return std::get<0>(m_items); }
    const auto& Item2() const { return std::get<1>(m_items); }
    const auto& Item3() const { return std::get<2>(m_items); }
    const auto& Item4() const { return std::get<3>(m_items); }
    const auto& Item5() const { return std::get<4>(m_items); }
    const auto& Item6() const { return std::get<5>(m_items); }
    const auto& Item7() const { return std::get<6>(m_items); }
    const auto& Rest() const { return std::get<7>(m_items); }

    friend bool operator==(const Tuple&, const Tuple&) = default;
    friend auto operator<=>(const Tuple&, const Tuple&) = default;

    // The same by somebody else's rules, for items of any type: comparer(a, b) tells whether they
    // are equal, or gives a number below, at or above 0; comparer(a) gives a hash.
    template <class F>
    bool Equals(const Tuple& other, F comparer) const {
        return CompareTo(other, [&](const auto& a, const auto& b) { return !comparer(a, b); }) == 0;
    }
    template <class F>
    int CompareTo(const Tuple& other, F comparer) const {
        return [&]<std::size_t... I>(std::index_sequence<I...>) {
            int order = 0;
            // The first item that differs decides.
            (void)((order = comparer(std::get<I>(m_items), std::get<I>(other.m_items)),
                    order == 0) &&
                   ...);
            return order;
        }
        (std::index_sequence_for<T...>());
    }
    template <class F>
    std::int32_t GetHashCode(F comparer) const {
        return std::apply(
            [&](const T&... item) {
                return detail::MixHashes(std::array{static_cast<std::int32_t>(comparer(item))...});
            },
            m_items);
    }
    std::int32_t GetHashCode() const {
        return GetHashCode([](const auto& item) { return HashOf(item); });
    }

    // "(1, a)"; the rest's items are listed with the others.
    std::string ToString() const { return "(" + ItemsText() + ")"; }
    std::string ItemsText() const {
        return [&]<std::size_t... I>(std::index_sequence<I...>) {
            return (((I == 0 ? "" : ", ") + ItemText<I>()) + ...);
        }
        (std::index_sequence_for<T...>());
    }

private:
    template <class I>
    static std::size_t HashOf(const I& item) {
        if constexpr (detail::IsTuple<I>)
            return static_cast<std::size_t>(item.GetHashCode());
        else if constexpr (requires { item.has_value(); })
            return item ? HashOf(*item) : 0;
        else
            return std::hash<I>()(item);
    }
    template <std::size_t I>
    std::string ItemText() const {
        if constexpr (I == 7)
            return std::get<I>(m_items).ItemsText();
        else
            return TextOf(std::get<I>(m_items));
    }

    Items m_items;
};

// The tuple of the given items; an eighth becomes the rest.
template <class... T>
auto CreateTuple(T... items) {
    return Tuple<T...>(std::move(items)...);
}
template <class T1, class T2, class T3, class T4, class T5, class T6, class T7, class T8>
auto CreateTuple(T1 item1, T2 item2, T3 item3, T4 item4, T5 item5, T6 item6, T7 item7, T8 item8) {
    return Tuple<T1, T2, T3, T4, T5, T6, T7, Tuple<T8>>(
        std::move(item1), std::move(item2), std::move(item3), std::move(item4), std::move(item5),
        std::move(item6), std::move(item7), Tuple<T8>(std::move(item8)));
}

}  // namespace game
