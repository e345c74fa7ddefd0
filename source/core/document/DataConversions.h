#pragma once

#include <fmt/format.h>

#include <concepts>
#include <optional>
#include <ranges>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>

#include "core/document/DataElement.h"
#include "core/document/NumberText.h"
#include "engine/object/Types.h"

// Between documents and the types of C++.
namespace game {

// What is missing reads as 0 or as the type's own idea of nothing.
template <class T>
T MissingValue() {
    if constexpr (std::is_same_v<T, Date>)
        return EarliestDate;
    else if constexpr (std::is_same_v<T, TimeSpan>)
        return TimeSpan::min();
    else if constexpr (std::is_same_v<T, Address>)
        return DataElement::ErrorUri();
    else
        return T();
}

// A document's value as a number of any size, or as one of the types of DataValues.h. Numbers are
// converted by value, rounded where that is asked for, and read out of texts; everything else must
// be of that very type. Raises DataError for what doesn't fit.
template <class T>
T ValueOf(const DataElement& element) {
    const DataElement::Scalar* value = element.Value();
    if (!value) return MissingValue<T>();
    if constexpr (std::is_arithmetic_v<T>) {
        std::string text = element.ToString();
        if (const bool* truth = std::get_if<bool>(value)) text = *truth ? "1" : "0";
        if constexpr (std::is_integral_v<T>) {
            if (const auto* real = std::get_if<float>(value)) text = fmt::format("{:.0f}", *real);
            if (const auto* real = std::get_if<double>(value)) text = fmt::format("{:.0f}", *real);
        }
        if (const std::optional<T> number = ParseNumber<T>(text)) return *number;
    } else if (const T* same = std::get_if<T>(value)) {
        return *same;
    }
    throw DataError(fmt::format("\"{}\" is no {}.", element.ToString(), NameOf<T>()));
}

// A single value; Null() for what no document can hold.
template <class T>
DataElement ToDataPrimitive(const T& value) {
    if constexpr (std::convertible_to<const T&, std::string_view>)
        return std::string(std::string_view(value));
    else if constexpr (std::constructible_from<DataElement, const T&>)
        return DataElement(value);
    else
        return DataElement::Null();
}

// A document of plain values, nested as one likes: lists become arrays, and lists or maps of pairs
// whose first part is a text become objects. An optional without a value gives the empty element.
template <class T>
DataElement ToDataElement(const T& value) {
    if constexpr (std::convertible_to<const T&, std::string_view>) {
        return ToDataPrimitive(value);
    } else if constexpr (requires { value.has_value(); }) {
        return value ? ToDataElement(*value) : DataElement();
    } else if constexpr (std::ranges::range<const T>) {
        using Entry = std::ranges::range_value_t<const T>;
        if constexpr (requires(const Entry& entry) { std::string(entry.first); }) {
            DataElement object = DataElement::Object();
            for (const auto& [key, entry] : value)
                object.Set(std::string(key), ToDataElement(entry));
            return object;
        } else {
            DataElement array = DataElement::Array();
            for (const auto& entry : value) array.Add(ToDataElement(entry));
            return array;
        }
    } else {
        return ToDataPrimitive(value);
    }
}

}  // namespace game
