#pragma once

#include <functional>
#include <stdexcept>
#include <string>

#include "core/Namespace.h"
#include "engine/object/Fields.h"

namespace game {

// A text that is no JSON object, where one is expected.
class JsonTextError : public std::runtime_error {
    using std::runtime_error::runtime_error;
};

std::string WriteJson(const std::function<void(Fields& fields)>& describe);
std::string ReadJson(const std::string& text, const std::function<void(Fields& fields)>& describe);

// The JSON object of a described value, with one member for each that Describe names.
template <Described T>
std::string ToJson(const T& value) {
    // Describe serves both ways and so isn't const; writing changes nothing.
    return WriteJson([&](Fields& fields) { const_cast<T&>(value).Describe(fields); });
}

// Reads a described value from a JSON object. Members that the text lacks or leaves null keep what
// they had, and members that nobody knows are passed over. The result says what doesn't fit; it is
// empty when all does. Raises JsonTextError when the text is no JSON object.
template <Described T>
[[nodiscard]] std::string FromJson(const std::string& text, T& value) {
    return ReadJson(text, [&](Fields& fields) { value.Describe(fields); });
}

}  // namespace game
