#include "publishing/sdk/DravoLocalConfig.h"

#include "engine/device/Console.h"
#include "engine/object/JsonFields.h"
#include "publishing/sdk/SdkJson.h"

namespace game {

DravoLocalConfig::DravoLocalConfig(std::string_view configJson) {
    SdkJson json = ParseJson(configJson);
    if (json.is_object())
        _dravoConfig = std::make_shared<const SdkJson>(std::move(json));
    else
        Console::Error("failed to parse local config json.");
}

const SdkJson* DravoLocalConfig::Get(Path path) const {
    const SdkJson* value = _dravoConfig.get();
    for (const std::string_view key : path) {
        if (!value || !value->is_object()) return nullptr;
        const auto found = value->find(std::string(key));
        value = found == value->end() ? nullptr : &*found;
    }
    return value;
}

std::string DravoLocalConfig::GetString(Path path, const std::string& fallback) const {
    const SdkJson* value = Get(path);
    return value && value->is_string() ? value->get<std::string>() : fallback;
}

std::int64_t DravoLocalConfig::GetLong(Path path, std::int64_t fallback) const {
    const SdkJson* value = Get(path);
    return value && value->is_number_integer() ? value->get<std::int64_t>() : fallback;
}

bool DravoLocalConfig::GetBool(Path path, bool fallback) const {
    const SdkJson* value = Get(path);
    return value && value->is_boolean() ? value->get<bool>() : fallback;
}

const SdkJson* DravoLocalConfig::GetArray(Path path) const {
    const SdkJson* value = Get(path);
    return value && value->is_array() ? value : nullptr;
}

}  // namespace game
