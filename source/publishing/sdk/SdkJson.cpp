/*
 * Reads JSON from the SDK and prepares such JSON for the console. A text that doesn't parse gives
 * a discarded value, not an exception, and both functions rest on that.
 */
#include "publishing/sdk/SdkJson.h"

#include <algorithm>

#include "core/utilities/StringExtensions.h"
#include "engine/device/Console.h"
#include "engine/object/JsonFields.h"

namespace game {
namespace {

// Looks for the words anywhere in the name and in any case: "apiKey" matches, but so does
// "Keyboard".
bool IsSecret(const std::string& anyName) {
    const std::string name = StringExtensions::ToLower(anyName);
    constexpr std::string_view Words[] = {"key", "secret", "token", "password"};
    return std::any_of(std::begin(Words), std::end(Words),
                       [&](std::string_view word) { return name.find(word) != std::string::npos; });
}

// A secret name covers all that lies below it, so {"tokens": ["a", 5]} becomes {"tokens": ["***",
// "***"]}. Null and booleans stay readable.
void Mask(SdkJson& value, bool isSecret) {
    if (value.is_object())
        for (const auto& [name, member] : value.items()) Mask(member, isSecret || IsSecret(name));
    else if (value.is_array())
        for (SdkJson& item : value) Mask(item, isSecret);
    else if (isSecret && !value.is_null() && !value.is_boolean())
        value = "***";
}

}  // namespace

std::optional<SdkJson> ReadSdkObject(std::string_view text) {
    SdkJson json = ParseJson(text);
    if (json.is_object()) return json;
    Console::Error(fmt::format("Didn't manage to convert from json string {}", text));
    return std::nullopt;
}

std::string MaskSecrets(std::string_view text) {
    SdkJson json = ParseJson(text);
    if (json.is_discarded()) return fmt::format("no JSON, {} bytes", text.size());
    Mask(json, false);
    // Without "replace", dump would throw on bytes that aren't UTF-8.
    return json.dump(-1, ' ', false, SdkJson::error_handler_t::replace);
}

}  // namespace game
