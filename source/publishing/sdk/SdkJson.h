#pragma once

#include <nlohmann/json.hpp>

#include <optional>
#include <string>
#include <string_view>

#include "core/Namespace.h"

// Only for .cpp files: the JSON library is heavy.
namespace game {

using SdkJson = nlohmann::ordered_json;

// The JSON object that the SDK sent; none, with a message, for anything else.
std::optional<SdkJson> ReadSdkObject(std::string_view text);
// The document with the values of keys, secrets and tokens made unreadable, for the console.
std::string MaskSecrets(std::string_view json);

}  // namespace game
